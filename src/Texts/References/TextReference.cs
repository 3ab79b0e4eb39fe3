namespace TextBrowserHelpers;

/// <summary>A text, and the files that refer to it.</summary>
public sealed partial class TextReference(string section, string key)
{
    private readonly List<string> m_references = [];

    public string Section => section;

    public string Key => key;

    /// <summary>In the order in which they were found. A file that refers to the text twice is listed twice.</summary>
    public IEnumerable<string> References => m_references;

    public int ReferenceCount => m_references.Count;

    /// <param name="references">The references by section and key, such as "UI/CANCEL".</param>
    public static void AddReference(string section, string key, string assetName, Dictionary<string, TextReference> references)
    {
        var name = $"{section}/{key}";
        if (!references.TryGetValue(name, out var reference))
            references[name] = reference = new(section, key);
        reference.AddReference(assetName);
    }

    [PublicAPI]
    public static string SpaceString(int count) => new(' ', Math.Max(0, count));

    public void AddReference(string assetName) => m_references.Add(assetName);
}
