using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>A reference to a localised text. It only contains the key; the text itself comes from the <see cref="StringTable"/>.</summary>
[JsonConverter(typeof(LocalizationTextConverter))]
public sealed record LocalizationText
{
    public const string NO_KEY = "??NO_LOCALIZATION_KEY??";
    public const string DEFAULT_SECTION = "Global";

    /// <summary>Creates an empty reference.</summary>
    public LocalizationText() : this(DEFAULT_SECTION, "")
    {
    }

    public LocalizationText(string section, string key) : this(new STKey(section, key).Name)
    {
    }

    public LocalizationText(string? sectionKey)
    {
        SectionKey = sectionKey ?? "";
        CachedSTKey = new STKey(sectionKey);
    }

    public string SectionKey { get; }

    public STKey CachedSTKey { get; }

    public string Section => CachedSTKey.Section;

    public string Key => CachedSTKey.Key;

    /// <summary>The text in the player's language, without filling its placeholders.</summary>
    public string Text => Key.Length == 0 ? NO_KEY : StringTable.Instance.GetString(CachedSTKey);

    /// <summary>Allows code to pass a key as text: <c>m_title.SetText("BOARD_ROLL")</c>.</summary>
    public static implicit operator LocalizationText(string sectionKey) => new(sectionKey);

    public string GetStringWithFormat(MadlibBlock? args) => StringTable.FormatString(Text, args);

    [PublicAPI]
    public string GetStringWithFormat(MadlibBlockList? args) => StringTable.FormatString(Text, args);

    public override string ToString() => Text;
}

public static class LocalizationText_Extension
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this LocalizationText? text) =>
        text is null || text.Section.Length == 0 || text.Key is "" or LocalizationText.NO_KEY;
}

/// <summary>Stores a text as its key in JSON. An object that contains only the key can be read, too.</summary>
internal sealed class LocalizationTextConverter : JsonConverter<LocalizationText>
{
    public override void WriteJson(JsonWriter writer, LocalizationText? value, JsonSerializer serializer) =>
        writer.WriteValue(value?.SectionKey);

    public override LocalizationText? ReadJson(
        JsonReader reader, Type objectType, LocalizationText? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.TokenType switch
        {
            JsonToken.Null => null,
            JsonToken.String => new LocalizationText((string?)reader.Value),
            JsonToken.StartObject when JObject.Load(reader) is { Count: 1 } text && text["m_sectionKey"] is JValue { Value: string key } =>
                new LocalizationText(key),
            _ => throw new JsonSerializationException($"{reader.Path}: write a text as its key, like \"BOARD_ROLL\""),
        };
}
