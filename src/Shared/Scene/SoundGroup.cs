namespace MORV.Shared;

/// <summary>Names a sound of <c>content/sounds</c>. Content writes just the name; the client plays it.</summary>
[JsonConverter(typeof(SoundGroupConverter))]
public class SoundGroup(string groupName = "")
{
    [DataSheetField("soundGroup")] private readonly string m_soundGroup = groupName;

    /// <summary>Empty: no sound.</summary>
    public string GroupName => m_soundGroup;

    /// <summary>The bank to load it from; 0: it must be in one that is loaded.</summary>
    public virtual int BankID => tid.NULL;

    /// <summary>One of that kind, as content writes it.</summary>
    public static SoundGroup Parse(Type kind, string text) =>
        kind == typeof(SpecificSoundGroup) ? SpecificSoundGroup.Parse(text) : (SoundGroup)Activator.CreateInstance(kind, text)!;
}

/// <summary>A sound of the global bank.</summary>
public sealed class GlobalSoundGroup(string groupName = "") : SoundGroup(groupName);

/// <summary>A sound of any bank, as when one is to be stopped.</summary>
public sealed class GenericSoundGroup(string groupName = "") : SoundGroup(groupName);

/// <summary>A sound with the bank that holds it: "battle/swing", or for the global bank just "hop".</summary>
public sealed class SpecificSoundGroup(string groupName = "", int bankID = tid.NULL) : SoundGroup(groupName)
{
    public const string BANKS = "audio/banks/";

    [DataSheetField("soundBank"), TemplateIDField] private readonly int m_soundBank = bankID;

    public override int BankID => m_soundBank;

    public static SpecificSoundGroup Parse(string text) => text.Split('/', 2) switch
    {
        [var bank, var name] => new(name, tid.Of(BANKS + bank)),
        _ => text == "" ? new() : new(text, tid.Of(BANKS + "global")),
    };
}

/// <summary>Reads the short form that content writes; a copy is written and read field by field.</summary>
internal sealed class SoundGroupConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType.IsAssignableTo(typeof(SoundGroup));

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
            return reader.Value is null ? null : SoundGroup.Parse(objectType, (string)reader.Value);
        var group = SoundGroup.Parse(objectType, "");
        serializer.Populate(reader, group);
        return group;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
