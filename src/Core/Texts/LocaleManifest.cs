using System.Xml;
using System.Xml.Linq;

/// <summary>
/// Lists the files for which a language has its own version. That version is in the same folder as the original. Paths have no extension:
/// "Strings/UI" is mapped to "UI.de-DE".
/// </summary>
/// <param name="readFile">Returns the text of a content file, or null if it doesn't exist. The path includes the extension.</param>
public sealed partial class LocaleManifest(Func<string, string?> readFile, LocIsoCode locale)
{
    public const string MANIFEST_FILE_NAME = "LocaleManifest";
    public const string MANIFEST_FILE_LOCALE_SEP = ".";
    public const string MANIFEST_FILE_EXT = ".xml";
    public const string DEFAULT_LOCALE = "en-US";
    public const string PREFERRED_LOCALE_KEY = "PreferredLocale";

    private readonly Dictionary<string, string> m_assetByAp = [];

    public LocIsoCode IsoCode => locale;

    public int Count => m_assetByAp.Count;

    [PublicAPI] public bool IsEmpty => Count == 0;

    /// <summary>The path of the manifest's own file, such as "Strings/LocaleManifest.de-DE.xml".</summary>
    public string ManifestFile => ToLocale($"{StringTable.STRING_DIRECTORY}/{MANIFEST_FILE_NAME}{MANIFEST_FILE_EXT}");

    /// <summary>The name of the localised file, or null if there is none.</summary>
    public string? this[string assetPath] => m_assetByAp.GetValueOrDefault(assetPath);

    /// <summary>Adds or replaces an entry. Names that lead to another folder are ignored, because manifests may come with an update.</summary>
    public void Add(string? assetPath, string? localizedName)
    {
        if (string.IsNullOrEmpty(assetPath) || localizedName is null or "" or "." or "..")
            return;

        if (localizedName.IndexOfAny(['/', '\\', ':']) < 0)
            m_assetByAp[assetPath] = localizedName;
    }

    /// <summary>Adds all paths that end with the locale's culture code, each as the version of its original.</summary>
    public void AddByName(IEnumerable<string> assetPaths)
    {
        var ending = MANIFEST_FILE_LOCALE_SEP + locale.CultureIsoCode;
        foreach (var path in assetPaths.Where(path => path.EndsWith(ending, StringComparison.Ordinal)))
            Add(path[..^ending.Length], Path.GetFileName(path));
    }

    public void Clear() => m_assetByAp.Clear();

    public void Load() => Load(readFile(ManifestFile));

    /// <summary>Loads the manifest. If the document is missing or invalid, the manifest is empty, so that the original files are used.</summary>
    public void Load(string? document)
    {
        Clear();
        if (document is null || ReadRoot(document) is not { Name.LocalName: MANIFEST_FILE_NAME } root)
            return;

        foreach (var entry in root.Elements("list").Elements("items"))
            Add(entry.Element("ap")?.Value, entry.Element("nm")?.Value);
    }

    /// <summary>Returns the manifest as a document for <see cref="Load(string)"/>.</summary>
    public string ToDocument() =>
        new XElement(MANIFEST_FILE_NAME, new XElement("list", m_assetByAp.OrderBy(entry => entry.Key, StringComparer.Ordinal)
            .Select(entry => new XElement("items", new XElement("ap", entry.Key), new XElement("nm", entry.Value))))).ToString();

    public string? GetLocalizedAssetPath(string assetPath) =>
        this[assetPath] is { } name ? assetPath[..(assetPath.LastIndexOf('/') + 1)] + name : null;

    /// <summary>Adds the culture code: "UI/Logo.png" becomes "UI/Logo.de-DE.png".</summary>
    public string ToLocale(string assetPath) => BeforeExtension(assetPath, locale.CultureIsoCode);

    /// <summary>Adds the language code: "UI/Logo.png" becomes "UI/Logo.de.png".</summary>
    [PublicAPI]
    public string ToLanguage(string assetPath) => BeforeExtension(assetPath, locale.LanguageCode);

    private static string BeforeExtension(string path, string code) =>
        Path.ChangeExtension(path, null) + MANIFEST_FILE_LOCALE_SEP + code + Path.GetExtension(path);

    private static XElement? ReadRoot(string document)
    {
        try
        {
            var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };
            using var xml = XmlReader.Create(new StringReader(document), settings);
            return XElement.Load(xml);
        }
        catch (XmlException)
        {
            return null;
        }
    }
}
