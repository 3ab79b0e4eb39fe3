using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>JSON in which no class is named: the answers of platform services, and files that only this device reads.</summary>
public static class PlainJson
{
    /// <exception cref="JsonException">It is damaged, or something else.</exception>
    public static T? Read<T>(string json, JsonSerializerSettings? settings = null) =>
        SerializerBridge.Guarded(typeof(T), () => JsonConvert.DeserializeObject<T>(json, settings));

    /// <inheritdoc cref="Read{T}(string, JsonSerializerSettings)"/>
    public static T? Read<T>(JToken json) => SerializerBridge.Guarded(typeof(T), json.ToObject<T>);
}
