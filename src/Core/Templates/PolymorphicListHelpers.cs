using Newtonsoft.Json;

/// <summary>Reads and writes a list of rules as a separate file. For tools.</summary>
public static class PolymorphicListHelpers
{
    public static void SerializeToFile(string filename, PolymorphicList list) =>
        File.WriteAllText(filename, SerializerBridge.ToJson(new SerializerBridge.TypeTaggedObject(list), Formatting.Indented));

    /// <summary>Reads a list, or returns null if the file contains something else.</summary>
    public static T? DeserializeFromFile<T>(string filename) where T : class => SerializerBridge.FromJson(File.ReadAllText(filename)) as T;

    /// <param name="textAsset">The contents of the file.</param>
    public static T? DeserializeFromAsset<T>(byte[]? textAsset) where T : class => SerializerBridge.Load(textAsset) as T;
}
