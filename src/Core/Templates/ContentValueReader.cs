using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Reads the short forms in content files: <c>"#FFCC00"</c>, <c>[0, 1, 0]</c>, a curve as <c>[[0, 0], [1, 2]]</c>.</summary>
internal static class ContentValueReader
{
    private static readonly Dictionary<Type, Func<JToken, object>> sm_readers = new()
    {
        [typeof(Color)] = token => Color.TryParse((string)token!, out var color) ? color : throw new FormatException("write #RRGGBB"),
        [typeof(Vector2)] = token => new Vector2(token.ToObject<float[]>()),
        [typeof(Vector3)] = token => new Vector3(token.ToObject<float[]>()),
        [typeof(IntVector2)] = token => token.ToObject<int[]>() is [var x, var y]
            ? new IntVector2(x, y)
            : throw new FormatException("write [x, y]"),
        [typeof(Curve)] = token => new Curve([.. token.Select(key => ((float)key[0]!, (float)key[1]!))]),
        [typeof(int)] = token => token.Type == JTokenType.Float ? throw new FormatException("write a whole number") : (int)token,
    };

    private static readonly JsonSerializer sm_serializer =
        new() { ContractResolver = DataContracts.Instance, DateTimeZoneHandling = DateTimeZoneHandling.Utc };

    public static bool CanRead(Type type) => sm_readers.ContainsKey(Nullable.GetUnderlyingType(type) ?? type);

    /// <summary>Whether the exception from <see cref="Read"/> means that the value doesn't match the type.</summary>
    public static bool IsMismatch(Exception fault) =>
        fault is JsonException or FormatException or ArgumentException or InvalidCastException or OverflowException;

    public static object? Read(JToken token, Type type, JsonConverter? converter)
    {
        if (converter is null && sm_readers.TryGetValue(Nullable.GetUnderlyingType(type) ?? type, out var read))
            return read(token);
        if (converter is null)
            return token.ToObject(type, sm_serializer);
        using var reader = token.CreateReader();
        reader.Read();
        return converter.ReadJson(reader, type, null, sm_serializer);
    }
}
