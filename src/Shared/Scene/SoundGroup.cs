namespace MORV.Shared;

/// <summary>Refers to a sound in <c>content/sounds</c>. Content files only contain its name, and the client plays it.</summary>
[JsonConverter(typeof(SoundGroupConverter))]
public class SoundGroup(string groupName = "")
{
    [DataSheetField("soundGroup")] private readonly string m_soundGroup = groupName;

    /// <summary>Empty for no sound.</summary>
    public string GroupName => m_soundGroup;

    /// <summary>The bank from which the sound is loaded. If 0, it has to be in a bank that is already loaded.</summary>
    public virtual int BankID => tid.NULL;

    /// <summary>Creates a sound group of a certain type from the text in a content file.</summary>
    public static SoundGroup Parse(Type kind, string text) =>
        kind == typeof(SpecificSoundGroup) ? SpecificSoundGroup.Parse(text) : (SoundGroup)Activator.CreateInstance(kind, text)!;
}

/// <summary>A sound of the global bank.</summary>
public sealed class GlobalSoundGroup(string groupName = "") : SoundGroup(groupName);

/// <summary>A sound of any bank, for example to stop it.</summary>
public sealed class GenericSoundGroup(string groupName = "") : SoundGroup(groupName);

/// <summary>A sound and its bank, written as "battle/swing". For the global bank, the sound's name is enough, such as "hop".</summary>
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

/// <summary>Reads the short form that is used in content files. Copies are serialized with all of their fields.</summary>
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
