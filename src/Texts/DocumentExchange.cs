using TextResourceEditorHelpers;

namespace MORV.Texts;

/// <summary>
/// Synchronises a document with the string tables. Each text's hash code identifies the wording that both had last, and so shows which side
/// has changed since.
/// </summary>
internal sealed class DocumentExchange
{
    public const string FIELD_LANGUAGE = "Language";
    public const string FIELD_ENGLISH = "English";

    private readonly LocDoc m_doc;
    private readonly GameTables m_tables;

    /// <summary>The English texts, from which the others are translated. Null for the English document.</summary>
    private readonly GameTables? m_english;

    public DocumentExchange(LocDoc doc, string contentFolder)
    {
        m_doc = doc;
        var language = doc.Attributes.TryGetValue(FIELD_LANGUAGE);
        m_tables = new(contentFolder, language.Length > 0 ? language : null);
        m_english = language.Length > 0 ? new(contentFolder) : null;
    }

    /// <param name="language">A language such as "de-DE", or null for English.</param>
    public static LocDoc CreateDocument(string? language)
    {
        var doc = new LocDoc();
        doc.AddDefaultFields();
        if (language is null)
            return doc;

        doc.Fields.Add(new(doc.Fields, FIELD_LANGUAGE) { ToolTip = "What the texts are translated into", Level = FieldLevel.Document });
        doc.Fields.Add(new(doc.Fields, FIELD_ENGLISH) { ToolTip = "What is to be translated", Level = FieldLevel.Key });
        doc.Attributes.SetValue(FIELD_LANGUAGE, language);
        return doc;
    }

    /// <summary>The texts that were changed in the document and aren't in the tables yet.</summary>
    public IEnumerable<LocDocKey> ChangedTexts => m_doc.Sections.SortedItems.SelectMany(section => section.Keys.SortedItems)
        .Where(key => key.IsOutOfDate);

    /// <summary>Copies the tables' texts into the document, except for those that were changed there.</summary>
    /// <returns>Notes for whoever is working on the document.</returns>
    public List<string> Refresh()
    {
        var notes = new List<string>();
        var known = new HashSet<LocDocKey>();
        foreach (var (sectionName, name, original) in (m_english ?? m_tables).Texts)
        {
            var section = m_doc.Sections[sectionName] ?? m_doc.Sections.Add(new LocDocSection(m_doc.Fields, sectionName))!;
            var text = m_tables[sectionName, name] ?? "";

            // Don't use the document's indexer here: it would replace typographic quotation marks by straight ones.
            var key = section.Keys[name] ?? section.Keys.Add(new LocDocKey(section, name, text))!;
            known.Add(key);
            UpdateText(text, key, notes);
            if (m_english is not null)
                UpdateEnglish(original, key, notes);
        }

        foreach (var key in m_doc.Sections.SelectMany(section => section.Keys).Where(key => !known.Contains(key) && !key.IsOutOfDate).ToList())
            key.Section.Keys.Remove(key);
        foreach (var section in m_doc.Sections.Where(section => section.Keys.Count == 0).ToList())
            m_doc.Sections.Remove(section);
        return notes;
    }

    /// <summary>Copies the document's texts into the tables.</summary>
    /// <returns>The reasons why that isn't possible. If there are any, no table has changed.</returns>
    public List<string> Export()
    {
        var changes = m_doc.Sections.SelectMany(section => section.Keys)
            .Where(key => key.Text != (m_tables[key.Section.Name, key.Name] ?? (m_english is null ? null : "")))
            .ToList();
        var faults = changes.Select(FindFault).OfType<string>().ToList();
        if (faults.Count > 0)
            return faults;

        foreach (var key in changes)
            m_tables[key.Section.Name, key.Name] = key.Text.Length > 0 ? key.Text : null;
        m_tables.Save();
        foreach (var key in ChangedTexts.ToList())
            key.SetText(key.Text);
        return [];
    }

    private static void UpdateText(string text, LocDocKey key, List<string> notes)
    {
        if (!key.IsOutOfDate)
        {
            if (key.Text != text)
                key.SetText(text);
        }
        else if (key.HashCode != LocDocKey.CalcHashCode(text))
        {
            if (key.Text != text)
                notes.Add($"{NameOf(key)}: changed both here and in the table, where it is now: {text}");
            key.SetHashCode(LocDocKey.CalcHashCode(text));
        }
    }

    private static void UpdateEnglish(string original, LocDocKey key, List<string> notes)
    {
        if (key.Text.Length > 0 && key.Attributes.TryGetValue(FIELD_ENGLISH) is { Length: > 0 } before && before != original)
            notes.Add($"{NameOf(key)}: the English text has changed to: {original}");
        key.Attributes.SetValue(FIELD_ENGLISH, original);
    }

    private static string NameOf(LocDocKey key) => STKey.GenerateSectionKeyString(key.Section.Name, key.Name);

    private string? FindFault(LocDocKey key)
    {
        var name = NameOf(key);
        if (GameTables.FindFault(new(name)) is { } fault)
            return fault;
        if (m_english is not null && m_english[key.Section.Name, key.Name] is null)
            return $"{name}: there is no such English text";
        if (m_english is null && key.Text.Length == 0)
            return $"{name}: the text is empty";
        return m_tables[key.Section.Name, key.Name] is { } text && LocDocKey.CalcHashCode(text) != key.HashCode
            ? $"{name}: the table has changed since then; 'write' updates the document"
            : null;
    }
}
