using TextResourceEditorHelpers;

namespace TextBrowserHelpers;

/// <summary>A document's sections to choose from, after an entry for all of them. Later changes to the document have no effect on the list.</summary>
public sealed class SectionList
{
    public SectionList() => Items = [new SectionListItem(0, null)];

    public SectionList(LocDocSectionCollection sections)
    {
        Items = [new SectionListItem(0, null), .. sections.SortedItems.Select((section, index) => new SectionListItem(index + 1, section))];
        Fields = new(sections.Doc);
        foreach (var field in sections.Doc.Fields.Where(field => field.Level.HasFlag(FieldLevel.Key)))
            Fields.Add(field);
    }

    public IReadOnlyList<SectionListItem> Items { get; }

    public IReadOnlyList<string> DisplayedOptions => [.. Items.Select(item => item.Name)];

    /// <summary>-1 after a choice that isn't on the list.</summary>
    public int SelectedIndex { get; private set; }

    /// <summary>Null until something is chosen.</summary>
    public SectionListItem? SelectedItem { get; private set; }

    /// <summary>The fields that a single text can have, or null without a document.</summary>
    public LocDocFieldCollection? Fields { get; }

    /// <summary>Ignores case.</summary>
    public SectionListItem? this[string name] => Items.FirstOrDefault(item => item.Name.Equals(name, StringComparison.CurrentCultureIgnoreCase));

    [PublicAPI]
    public void SetSelection(int position)
    {
        SelectedItem = Items.ElementAtOrDefault(position);
        SelectedIndex = SelectedItem?.Index ?? -1;
    }
}

/// <param name="section">Null for the entry that stands for all sections.</param>
public sealed class SectionListItem(int index, LocDocSection? section)
{
    public const string ALL_SECTIONS = "<All>";

    public int Index => index;

    public LocDocSection? Section => section;

    public bool IsAllSelection => section is null;

    public string Name => section?.Name ?? ALL_SECTIONS;

    public override string ToString() => Name;
}
