using Newtonsoft.Json;

namespace Platform.Utility;

/// <summary>Writes dates as milliseconds since 1970, for records that are sent to others.</summary>
public sealed class UnixEpochDateTimeExport : JsonConverter
{
    public override bool CanConvert(Type type) => type == typeof(DateTime) || type == typeof(DateTimeOffset);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        writer.WriteValue((value is DateTime time ? new(time.ToUniversalTime()) : (DateTimeOffset)value!).ToUnixTimeMilliseconds());

    public override object ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) =>
        throw new NotSupportedException("Unexpected use as a reader, only meant for export!");
}
