namespace TextResourceEditorHelpers;

/// <summary>The texts of one string table.</summary>
public sealed class LocDocSection : ILocDocCollectionItem
{
    public LocDocSection(LocDocFieldCollection? fields, string? name)
    {
        Fields = fields ?? throw LocDoc.CreateException("Fields cannot be null");
        if (!ValidateName(name))
            throw LocDoc.CreateException("Name is empty or contains invalid characters");
        Name = name!;
        Attributes = new(fields);
        Keys = new(this);
    }

    public LocDocFieldCollection Fields { get; }

    public string Name { get; }

    public LocDocAttributeCollection Attributes { get; }

    public LocDocKeyCollection Keys { get; }

    public static bool ValidateName(string? name) =>
        !string.IsNullOrEmpty(name) && name.All(letter => letter is >= ' ' and <= '~' and not ('#' or '/' or '_' or '|'));

    public void Reload(LocDocSection source)
    {
        Attributes.Reload(source.Attributes);
        Keys.Reload(source.Keys);
    }

    public override string ToString() => Name;
}

public sealed class LocDocSectionCollection(LocDocFieldCollection? fields) : LocDocCollection<LocDocSection>(fields?.Doc)
{
    /// <summary>Values for all sections together. They aren't written to the file.</summary>
    public LocDocAttributeCollection Attributes { get; } = new(fields);

    /// <summary>Returns the texts by section and key. Sections without keys are left out.</summary>
    [PublicAPI]
    public Dictionary<string, Dictionary<string, string>> ToNameDictionary() =>
        SortedItems.Where(section => section.Keys.Count > 0).ToDictionary(section => section.Name, section => section.Keys.ToNameDictionary());

    public void Reload(LocDocSectionCollection source)
    {
        Attributes.Reload(source.Attributes);
        Reload((LocDocCollection<LocDocSection>)source);
    }

    protected override LocDocSection Make(string name) => new(Attributes.Fields, name);

    protected override void Reload(LocDocSection item, LocDocSection source) => item.Reload(source);
}
