namespace TextResourceEditorHelpers;

/// <summary>
/// The game's string tables as a single file for authors and translators. It also holds notes that the tables have no place for, such as
/// who speaks a text and whether it is approved.
/// </summary>
public sealed partial class LocDoc
{
    public const string FIELD_DEV_ONLY = "DevOnly";
    public const string FIELD_SPEAKER = "Speaker";
    public const string FIELD_APPROVED = "ApprovedForRelease";

    public static readonly IReadOnlyList<string> EmptyList = [];

    private static readonly char[] sm_blanks = [' ', '\n', '\r'];

    public LocDoc()
    {
        Fields = new(this);
        Sections = new(Fields);
        Attributes = new(Fields);
    }

    public LocDocFieldCollection Fields { get; }

    public LocDocSectionCollection Sections { get; }

    /// <summary>The values that belong to the document as a whole.</summary>
    public LocDocAttributeCollection Attributes { get; }

    /// <summary>Whether the document has changed since it was read or written.</summary>
    public bool IsDirty { get; internal set; }

    /// <summary>Null if there is no such text. Setting "" removes the text, and its section if that was the last one.</summary>
    [PublicAPI]
    public string? this[string? section, string? key]
    {
        get => GetEntry(section, key)?.Text;
        set
        {
            if (string.IsNullOrEmpty(value))
                Remove(section!, key!);
            else
                Write(section!, key!, value);
        }
    }

    /// <summary>Creates an empty document with the same fields as another one, or without fields if that is null.</summary>
    [PublicAPI]
    public static LocDoc CreateFromLayout(LocDoc? source)
    {
        var doc = new LocDoc();
        if (source is not null)
        {
            doc.Fields.Reload(source.Fields);
            doc.AddDefaultFields();
        }
        doc.IsDirty = false;
        return doc;
    }

    public static LocDocException CreateException(string message) => new(message);

    /// <summary>Whether there is a letter outside of placeholders such as <c>$AMT$</c> and tags such as <c>&lt;b&gt;</c>.</summary>
    public static bool IsWord(string piece) => CutOut(CutOut(piece, '$', '$'), '<', '>').Any(char.IsAsciiLetter);

    /// <summary>Leaves existing fields of the same names as they are.</summary>
    public void AddDefaultFields()
    {
        AddField(FIELD_DEV_ONLY, "Specify 1 to not translate", FieldLevel.Section, LocDocField.LocDocFieldType.Toggle, "false");
        AddField(FIELD_SPEAKER, "Who is speaking", FieldLevel.Key, LocDocField.LocDocFieldType.Text, "UI");
        AddField(FIELD_APPROVED, "This line is approved by design for Release candidates", FieldLevel.Key,
            LocDocField.LocDocFieldType.Toggle, "false", isRequired: true);
    }

    public LocDocKey? GetEntry(string? section, string? key) => section is null || key is null ? null : Sections[section]?.Keys[key];

    [PublicAPI]
    public IReadOnlyList<string> GetSectionNames() => Sections.SortedNames;

    [PublicAPI]
    public IReadOnlyList<string> GetSectionKeyNames(string section) => Sections[section]?.Keys.SortedNames ?? EmptyList;

    public int GetStringCount() => Sections.Sum(section => section.Keys.Count);

    public int GetWordCount() => Sections.SelectMany(section => section.Keys)
        .Sum(key => key.Text.Split(sm_blanks, StringSplitOptions.RemoveEmptyEntries).Count(IsWord));

    /// <summary>Returns the texts that nobody has approved yet, in the document's order.</summary>
    public List<LocalizationText> GetUnapprovedStrings() =>
    [
        .. from section in Sections.SortedItems
           from key in section.Keys.SortedItems
           where !key.Attributes[FIELD_APPROVED]
           select new LocalizationText(section.Name, key.Name),
    ];

    /// <summary>Takes over the contents of another document, but keeps the objects that exist in both.</summary>
    [PublicAPI]
    public void Reload(LocDoc? source)
    {
        if (source is null)
            return;
        Fields.Reload(source.Fields);
        Sections.Reload(source.Sections);
        Attributes.Reload(source.Attributes);
    }

    public override string ToString() =>
        $"Sections={Sections.Count}, Strings={GetStringCount()}, Words={GetWordCount()}{(IsDirty ? " *IsDirty" : "")}";

    private static string CutOut(string piece, char first, char last)
    {
        while (piece.IndexOf(first) is >= 0 and var start && piece.IndexOf(last, start + 1) is > 0 and var end)
            piece = piece.Remove(start, end - start + 1);
        return piece;
    }

    private void AddField(
        string name, string toolTip, FieldLevel level, LocDocField.LocDocFieldType type, string defaultValue, bool isRequired = false)
    {
        if (Fields[name] is null)
        {
            Fields.Add(new(Fields, name)
            {
                ToolTip = toolTip,
                Level = level,
                FieldType = type,
                DefaultValue = defaultValue,
                Required = isRequired,
            });
        }
    }

    private void Remove(string sectionName, string key)
    {
        if (Sections[sectionName] is not { } section)
            return;
        section.Keys.Remove(key);
        if (section.Keys.Count == 0)
            Sections.Remove(section);
    }

    private void Write(string sectionName, string name, string? text)
    {
        var section = Sections[sectionName] ?? Sections.Add(new LocDocSection(Fields, sectionName))!;
        StringTable.ReplaceSpecialCharacters(ref text);
        if (section.Keys[name] is not { } key)
            section.Keys.Add(new LocDocKey(section, name, text));
        else if (key.Text != text)
            key.SetText(text!);
    }

    /// <summary>Thrown when a document rejects its input. The message says why.</summary>
    public sealed class LocDocException(string message) : Exception(message);
}
