using Newtonsoft.Json;

/// <summary>Reads and writes a list of rules as a separate file. For tools.</summary>
[PublicAPI]
public static class PolymorphicListHelpers
{
    public static void SerializeToFile(string filename, PolymorphicList list) =>
        File.WriteAllText(filename, SerializerBridge.ToJson(new SerializerBridge.TypeTaggedObject(list), Formatting.Indented));

    /// <summary>Reads a list, or returns null if the file contains something else.</summary>
    /// <param name="templates">Only needed if the rules contain templates.</param>
    public static T? DeserializeFromFile<T>(string filename, ITemplateSource? templates = null) where T : class =>
        SerializerBridge.FromJson(File.ReadAllText(filename), templates) as T;

    /// <param name="textAsset">The contents of the file.</param>
    /// <param name="templates">Only needed if the rules contain templates.</param>
    public static T? DeserializeFromAsset<T>(byte[]? textAsset, ITemplateSource? templates = null) where T : class =>
        SerializerBridge.Load(textAsset, templates) as T;
}
