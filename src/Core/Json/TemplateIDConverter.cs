using System.Globalization;
using Newtonsoft.Json;

/// <summary>Writes a template in a message as "TID:" and its id, without its fields.</summary>
internal sealed class TemplateIDConverter(ITemplateSource? templates) : JsonConverter<TemplateObject>
{
    public override void WriteJson(JsonWriter writer, TemplateObject? value, JsonSerializer serializer) =>
        writer.WriteValue(tid.PREFIX + (value?.TID ?? tid.NULL).ToString(CultureInfo.InvariantCulture));

    public override TemplateObject? ReadJson(
        JsonReader reader, Type objectType, TemplateObject? existing, bool hasExisting, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;
        if (reader.Value is not string text)
            throw new JsonSerializationException("Ref value must be a string.");
        if (!text.StartsWith(tid.PREFIX) || !int.TryParse(text.AsSpan(tid.PREFIX.Length), CultureInfo.InvariantCulture, out var id))
            throw new JsonSerializationException("Malformed TID string");
        if (id != tid.NULL && templates is null)
            throw new JsonSerializationException($"{text} refers to a template, but this reader has no templates");
        return templates?.Find<TemplateObject>(id);
    }
}
