using Newtonsoft.Json;

/// <summary>For tools: a list of rules as a file of its own.</summary>
public static class PolymorphicListHelpers
{
    public static void SerializeToFile(string filename, PolymorphicList list) =>
        File.WriteAllText(filename, SerializerBridge.ToJson(new SerializerBridge.TypeTaggedObject(list), Formatting.Indented));

    /// <summary>Null where the file holds something else.</summary>
    public static T? DeserializeFromFile<T>(string filename) where T : class => SerializerBridge.FromJson(File.ReadAllText(filename)) as T;

    /// <param name="textAsset">The bytes of such a file.</param>
    public static T? DeserializeFromAsset<T>(byte[]? textAsset) where T : class => SerializerBridge.Load(textAsset) as T;
}
