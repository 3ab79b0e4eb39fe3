using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>The JSON of messages and saves. If an object's class isn't the declared one, it is stored as <c>"$type"</c>.</summary>
public static class SerializerBridge
{
    private static readonly JsonSerializer sm_serializer = CreateSerializer(null);

    public static LogSubSystem SubSys { get; } = LogSubSystem.Create(nameof(SerializerBridge));

    /// <summary>Whether the game's classes run in the game, and not in an editor. There is no editor that runs them.</summary>
    [PublicAPI]
    public static bool IsPlaying() => true;

    /// <summary>Converts a value to JSON. The value's own class is included as well, if it is a listed one.</summary>
    public static string ToJson(object? value, Formatting format = Formatting.None) => AppendJson(new(), value, format).ToString();

    /// <summary>Like <see cref="ToJson"/>, but with a reusable buffer. For frequent writing.</summary>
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

    /// <param name="templates">Only needed if the data contains templates.</param>
    /// <exception cref="JsonException">The text is damaged, describes another class, or names a class that isn't listed.</exception>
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

    /// <summary>Parses text from outside, where errors are to be expected.</summary>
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

    /// <summary>Parses a value whose class is named in the text, or in a <see cref="TypeTaggedObject"/>. Null for any error.</summary>
    /// <param name="templates">Only needed if the data contains templates.</param>
    public static object? FromJson(string jsonText, ITemplateSource? templates = null)
    {
        if (!TryFromJson(jsonText, out object? value, templates) || value is not JObject)
            return value;
        return TryFromJson(jsonText, out TypeTaggedObject? wrapper, templates) ? wrapper.Obj : null;
    }

    /// <summary>
    /// Like <see cref="FromJson(string, ITemplateSource)"/>, but for arbitrary text. Anything that doesn't begin with a brace is ignored.
    /// </summary>
    public static object? Load(string? data, ITemplateSource? templates = null) => data is ['{', ..] ? FromJson(data, templates) : null;

    /// <inheritdoc cref="Load(string, ITemplateSource)"/>
    public static object? Load(byte[]? data, ITemplateSource? templates = null) => Load(Encoding.UTF8.GetString(data ?? []), templates);

    /// <summary>Returns a copy as the recipient of a message would get it.</summary>
    public static T Copy<T>(T value) where T : notnull => (T)FromJson(ToJson(value), value.GetType())!;

    /// <summary>Converts all exceptions to JSON exceptions, because some damaged texts make the reader fail in other ways.</summary>
    internal static T Guarded<T>(Type type, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception fault) when (fault is not JsonException)
        {
            throw new JsonSerializationException($"the text can't be read as {type.Name}", fault);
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

    /// <summary>A wrapper for values whose class the reader can't know.</summary>
    public sealed record TypeTaggedObject(object? Obj);
}
