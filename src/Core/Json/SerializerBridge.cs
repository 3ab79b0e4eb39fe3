using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>The JSON of messages and saves: an object whose class isn't the declared one carries its <c>"$type"</c>.</summary>
public static class SerializerBridge
{
    private static readonly JsonSerializer sm_serializer = CreateSerializer(null);

    /// <summary>The value itself is tagged too, where its class can be named.</summary>
    public static string ToJson(object? value, Formatting format = Formatting.None) => AppendJson(new(), value, format).ToString();

    /// <summary>For who writes much and keeps little.</summary>
    public static StringBuilder AppendJson(StringBuilder text, object? value, Formatting format = Formatting.None)
    {
        using (var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture)) { Formatting = format })
            Write(writer, value);
        return text;
    }

    public static JToken ToToken(object? value)
    {
        using var writer = new JTokenWriter();
        Write(writer, value);
        return writer.Token!;
    }

    /// <param name="templates">Needed only where the data holds templates themselves.</param>
    /// <exception cref="JsonException">It is damaged, of another class, or names one that isn't listed.</exception>
    public static T? FromJson<T>(string json, ITemplateSource? templates = null) => (T?)FromJson(json, typeof(T), templates);

    /// <inheritdoc cref="FromJson{T}"/>
    public static object? FromJson(string json, Type type, ITemplateSource? templates = null)
    {
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        return ObsoleteTypeConverter.AppliesTo(json)
            ? FromToken(JToken.Load(reader), type, templates)
            : Guarded(type, () => For(templates).Deserialize(reader, type));
    }

    /// <inheritdoc cref="FromJson{T}"/>
    public static T? FromToken<T>(JToken token, ITemplateSource? templates = null) => (T?)FromToken(token, typeof(T), templates);

    /// <inheritdoc cref="FromJson{T}"/>
    public static object? FromToken(JToken token, Type type, ITemplateSource? templates = null) =>
        Guarded(type, () => ObsoleteTypeConverter.Upgrade(token).ToObject(type, For(templates)));

    /// <summary>For text from outside, where a fault is an everyday answer.</summary>
    public static bool TryFromJson<T>(string? json, [NotNullWhen(true)] out T? value, ITemplateSource? templates = null)
    {
        try
        {
            value = json is null ? default : FromJson<T>(json, templates);
        }
        catch (JsonException)
        {
            value = default;
        }
        return value is not null;
    }

    /// <summary>A value that names its class, as <see cref="ToJson"/> writes it or in a <see cref="TypeTaggedObject"/>; null for any fault.</summary>
    public static object? FromJson(string jsonText)
    {
        if (!TryFromJson(jsonText, out object? value) || value is not JObject)
            return value;
        return TryFromJson(jsonText, out TypeTaggedObject? wrapper) ? wrapper.Obj : null;
    }

    /// <summary>The same for a text that may be anything: what doesn't begin with a brace isn't read.</summary>
    public static object? Load(string? data) => data is ['{', ..] ? FromJson(data) : null;

    public static object? Load(byte[]? data) => Load(Encoding.UTF8.GetString(data ?? []));

    /// <summary>What the other side of the wire would get.</summary>
    public static T Copy<T>(T value) where T : notnull => (T)FromJson(ToJson(value), value.GetType())!;

    /// <summary>The reader stumbles over some damage, such as an object in place of a "$type": that is a fault of the text, too.</summary>
    internal static T Guarded<T>(Type type, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception fault) when (fault is not JsonException)
        {
            throw new JsonSerializationException($"the text is no {type.Name}", fault);
        }
    }

    private static void Write(JsonWriter writer, object? value)
    {
        var isNamed = value is not null && TypeNames.Find(value.GetType().FullName!) is not null;
        sm_serializer.Serialize(writer, value, isNamed ? typeof(object) : null);
    }

    private static JsonSerializer For(ITemplateSource? templates) => templates is null ? sm_serializer : CreateSerializer(templates);

    private static JsonSerializer CreateSerializer(ITemplateSource? templates) => new()
    {
        ContractResolver = DataContracts.Instance,
        SerializationBinder = TypeNames.Binder,
        TypeNameHandling = TypeNameHandling.Auto,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        Converters = { new TemplateIDConverter(templates) },
    };

    /// <summary>Written around a value whose reader can't know its class.</summary>
    public sealed record TypeTaggedObject(object? Obj);
}
