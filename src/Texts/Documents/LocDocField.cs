namespace TextResourceEditorHelpers;

/// <summary>Where a field may have a value.</summary>
[Flags]
public enum FieldLevel
{
    Unused = 0,
    Document = 1,
    Section = 2,
    Key = 4,
}

/// <summary>A kind of note on a text, such as who speaks it.</summary>
public sealed class LocDocField : ILocDocCollectionItem
{
    public LocDocField(LocDocFieldCollection? fields, string? name)
    {
        if (string.IsNullOrEmpty(name))
            throw LocDoc.CreateException("Name cannot be empty");
        Fields = fields;
        Name = name;
    }

    /// <summary>Creates a copy that belongs to no collection and has no tooltip.</summary>
    public LocDocField(LocDocField source) : this(null, source.Name) => CopyValues(source);

    public enum LocDocFieldType
    {
        Text,

        /// <summary>Yes or no, as <see cref="LocDocToggle"/> reads it.</summary>
        Toggle,

        /// <summary>One of the <see cref="FieldValues"/>.</summary>
        DropDown,
    }

    /// <summary>Null for a copy.</summary>
    public LocDocFieldCollection? Fields { get; }

    public string Name { get; }

    public string ToolTip { get; set; } = "";

    public FieldLevel Level { get; set; }

    public bool Required { get; set; }

    public LocDocFieldType FieldType { get; set; }

    public IReadOnlyList<string> FieldValues { get; set; } = [];

    /// <summary>The field's values as a single text, separated by commas.</summary>
    public string FieldValuesStr { get; set; } = "";

    public string? DefaultValue { get; set; }

    public static bool ValidateName(string? name) => !string.IsNullOrEmpty(name) && !name.Any(char.IsWhiteSpace);

    public void Reload(LocDocField source)
    {
        if (ToolTip != source.ToolTip || Level != source.Level || Required != source.Required || FieldType != source.FieldType
            || DefaultValue != source.DefaultValue)
        {
            Fields?.Doc.IsDirty = true;
        }
        ToolTip = source.ToolTip;
        CopyValues(source);
    }

    public override string ToString() => Name;

    private void CopyValues(LocDocField source)
    {
        Level = source.Level;
        Required = source.Required;
        FieldType = source.FieldType;
        FieldValues = source.FieldValues;
        FieldValuesStr = source.FieldValuesStr;
        DefaultValue = source.DefaultValue;
    }
}

public sealed class LocDocFieldCollection(LocDoc? doc) : LocDocCollection<LocDocField>(doc)
{
    protected override LocDocField Make(string name) => new(this, name);

    protected override void Reload(LocDocField item, LocDocField source) => item.Reload(source);
}
