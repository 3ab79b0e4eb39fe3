namespace TextBrowserHelpers;

/// <summary>One text, and the files that name it.</summary>
public sealed partial class TextReference(string section, string key)
{
    private readonly List<string> m_references = [];

    public string Section => section;

    public string Key => key;

    /// <summary>As they were found: a file that names the text twice stands there twice.</summary>
    public IEnumerable<string> References => m_references;

    public int ReferenceCount => m_references.Count;

    /// <param name="references">By section and key, as "UI/CANCEL".</param>
    public static void AddReference(string section, string key, string assetName, Dictionary<string, TextReference> references)
    {
        var name = $"{section}/{key}";
        if (!references.TryGetValue(name, out var reference))
            references[name] = reference = new(section, key);
        reference.AddReference(assetName);
    }

    public static string SpaceString(int count) => new(' ', Math.Max(0, count));

    public void AddReference(string assetName) => m_references.Add(assetName);
}
