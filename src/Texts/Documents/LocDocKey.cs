using System.Globalization;

namespace TextResourceEditorHelpers;

/// <summary>One text. Its hash code identifies the wording that the document and the string table last had in common.</summary>
public sealed class LocDocKey : ILocDocCollectionItem
{
    public const string NL = "\n";

    /// <summary>Not allowed in the name of a key, because menus would open a submenu there.</summary>
    public const char SUBMENU_FLYOUT = '/';

    public LocDocKey(LocDocSection? section, string? name, string? hashCode, DateTime update, string? text)
    {
        Section = section ?? throw LocDoc.CreateException("Section cannot be null");
        if (!ValidateName(name))
            throw LocDoc.CreateException("Name is empty or contains invalid characters");
        Name = name!;
        HashCode = hashCode ?? "";
        Update = update;
        Text = text ?? "";
        Attributes = new(section.Fields);
    }

    public LocDocKey(LocDocSection? section, string? name, string? text)
        : this(section, name, CalcHashCode(text ?? ""), DateTime.Now, text)
    {
    }

    public LocDocSection Section { get; }

    public string Name { get; }

    public string HashCode { get; private set; }

    /// <summary>When the text last changed, in local time.</summary>
    public DateTime Update { get; private set; }

    public string Text { get; private set; }

    public LocDocAttributeCollection Attributes { get; }

    /// <summary>Whether somebody has changed the text in the file.</summary>
    public bool IsOutOfDate => HashCode != CalcHashCode(Text);

    public static bool ValidateName(string? name) =>
        !string.IsNullOrEmpty(name) && name.All(letter => letter >= ' ' && letter is not (SUBMENU_FLYOUT or LocDoc.SEPARATOR));

    public static string CalcHashCode(string text) => HashAlgorithms.DJBHash(text).ToString(CultureInfo.InvariantCulture);

    /// <summary>Used while reading a file. Changes neither the hash code nor the time.</summary>
    public void AppendText(string line) => Text += NL + line;

    public void SetText(string text)
    {
        Text = text;
        SetHashCode(CalcHashCode(text));
        SetUpdate(DateTime.Now);
    }

    public void SetHashCode(string? hashCode)
    {
        HashCode = hashCode ?? "";
        Section.Fields.Doc.IsDirty = true;
    }

    public void SetUpdate(DateTime time)
    {
        Update = time;
        Section.Fields.Doc.IsDirty = true;
    }

    /// <summary>Returns the text's line in the file. If the text has several lines, the others follow below it.</summary>
    public string ToFormattedString() => string.Format(CultureInfo.InvariantCulture, LocDoc.KEY_LINE,
        LocDoc.SEPARATOR, LocDoc.START_DELIM, LocDoc.END_DELIM, Name, HashCode, Update.ToString(LocDoc.TIME, CultureInfo.InvariantCulture), Text);

    public void Reload(LocDocKey source)
    {
        if (HashCode != source.HashCode || Text != source.Text || Update != source.Update)
            Section.Fields.Doc.IsDirty = true;
        HashCode = source.HashCode;
        Text = source.Text;
        Update = source.Update;
        Attributes.Reload(source.Attributes);
    }

    public override string ToString() => Name;
}

public sealed class LocDocKeyCollection(LocDocSection? section) : LocDocCollection<LocDocKey>(section?.Fields.Doc)
{
    public LocDocSection Section { get; } = section!;

    public Dictionary<string, string> ToNameDictionary() => SortedItems.ToDictionary(key => key.Name, key => key.Text);

    protected override LocDocKey Make(string name) => new(Section, name, "");

    protected override void Reload(LocDocKey item, LocDocKey source) => item.Reload(source);
}
