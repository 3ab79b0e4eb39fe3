using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Writes fixed-point numbers as hexadecimal raw values, separated by commas.</summary>
public abstract class FixedSerializer<T> : JsonConverter<T>
{
    public override void WriteJson(JsonWriter writer, T? value, JsonSerializer serializer) =>
        writer.WriteValue(string.Join(',', Split(value!).Select(part => part.m_rawValue.ToString("x"))));

    public override T ReadJson(JsonReader reader, Type objectType, T? existing, bool hasExisting, JsonSerializer serializer)
    {
        int[] raw = JToken.Load(reader) switch
        {
            JValue { Value: string text } =>
                [.. text.Split(',').Select(part => int.TryParse(part, NumberStyles.HexNumber, null, out var bits) ? bits : 0)],
            JObject one when one["m_rawValue"] is { } bits => [(int)bits],
            JObject several => [.. "xyz".Select(axis => (int?)several[$"{axis}"]?["m_rawValue"] ?? 0)],
            _ => throw new JsonSerializationException("a fixed-point number must be a string or an object"),
        };
        return Join(position => FixedValue.FromRawValue(raw.ElementAtOrDefault(position)));
    }

    protected abstract FixedValue[] Split(T value);

    protected abstract T Join(Func<int, FixedValue> part);
}

public sealed class FixedValueSerializer : FixedSerializer<FixedValue>
{
    protected override FixedValue[] Split(FixedValue value) => [value];

    protected override FixedValue Join(Func<int, FixedValue> part) => part(0);
}

public sealed class FixedVector2Serializer : FixedSerializer<FixedVector2>
{
    protected override FixedValue[] Split(FixedVector2 value) => [value.x, value.y];

    protected override FixedVector2 Join(Func<int, FixedValue> part) => new(part(0), part(1));
}

public sealed class FixedVector3Serializer : FixedSerializer<FixedVector3>
{
    protected override FixedValue[] Split(FixedVector3 value) => [value.x, value.y, value.z];

    protected override FixedVector3 Join(Func<int, FixedValue> part) => new(part(0), part(1), part(2));
}
