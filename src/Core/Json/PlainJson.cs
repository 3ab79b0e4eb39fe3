using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

/// <summary>JSON in which no class is named: the answers of platform services, and files that only this device reads.</summary>
public static class PlainJson
{
    private static readonly JsonSerializerSettings sm_settings = new() { ContractResolver = new Contracts() };

    /// <summary>PERF: from now on no accessors are compiled for such records. That would take longer than a start ever saves by it.</summary>
    public static void ReadByReflection() => JsonConvert.DefaultSettings = () => sm_settings;

    /// <exception cref="JsonException">It is damaged, or something else.</exception>
    public static T? Read<T>(string json, JsonSerializerSettings? settings = null) =>
        SerializerBridge.Guarded(typeof(T), () => JsonConvert.DeserializeObject<T>(json, settings));

    /// <inheritdoc cref="Read{T}(string, JsonSerializerSettings)"/>
    public static T? Read<T>(JToken json) => SerializerBridge.Guarded(typeof(T), json.ToObject<T>);

    private sealed class Contracts : DefaultContractResolver
    {
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
    }
}
