using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

/// <summary>Reads JSON that doesn't contain class names: answers of platform services, and files that only this device uses.</summary>
public static class PlainJson
{
    private static readonly JsonSerializerSettings sm_settings = new() { ContractResolver = new Contracts() };

    /// <summary>PERF: stops compiling accessors for such records, because that takes longer than it saves during the start.</summary>
    public static void ReadByReflection() => JsonConvert.DefaultSettings = () => sm_settings;

    /// <exception cref="JsonException">The text is damaged or contains something else.</exception>
    public static T? Read<T>(string json, JsonSerializerSettings? settings = null) =>
        SerializerBridge.Guarded(typeof(T), () => JsonConvert.DeserializeObject<T>(json, settings));

    /// <inheritdoc cref="Read{T}(string, JsonSerializerSettings)"/>
    public static T? Read<T>(JToken json) => SerializerBridge.Guarded(typeof(T), json.ToObject<T>);

    private sealed class Contracts : DefaultContractResolver
    {
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
    }
}
