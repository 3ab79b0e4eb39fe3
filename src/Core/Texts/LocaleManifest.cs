using System.Xml;
using System.Xml.Linq;

/// <summary>
/// Which files one language has a version of its own for. That version lies in the folder of the original. Paths are those of
/// the content, without extension: "Strings/UI" leads to "UI.de-DE".
/// </summary>
/// <param name="readFile">Gives the text at a path of the content, with its extension; null: there is none.</param>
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

    public bool IsEmpty => Count == 0;

    /// <summary>Where its document lies, as "Strings/LocaleManifest.de-DE.xml".</summary>
    public string ManifestFile => ToLocale($"{StringTable.STRING_DIRECTORY}/{MANIFEST_FILE_NAME}{MANIFEST_FILE_EXT}");

    /// <summary>The name of the language's own file; null: it has none.</summary>
    public string? this[string assetPath] => m_assetByAp.GetValueOrDefault(assetPath);

    /// <summary>Replaces an earlier entry. Manifests may come with an update: a name that leads to another folder is ignored.</summary>
    public void Add(string? assetPath, string? localizedName)
    {
        if (string.IsNullOrEmpty(assetPath) || localizedName is null or "" or "." or "..")
            return;

        if (localizedName.IndexOfAny(['/', '\\', ':']) < 0)
            m_assetByAp[assetPath] = localizedName;
    }

    /// <summary>Adds those of these paths that end in the locale's culture code, each for its original.</summary>
    public void AddByName(IEnumerable<string> assetPaths)
    {
        var ending = MANIFEST_FILE_LOCALE_SEP + locale.CultureIsoCode;
        foreach (var path in assetPaths.Where(path => path.EndsWith(ending, StringComparison.Ordinal)))
            Add(path[..^ending.Length], Path.GetFileName(path));
    }

    public void Clear() => m_assetByAp.Clear();

    public void Load() => Load(readFile(ManifestFile));

    /// <summary>A document that is missing or can't be read leaves it empty: each file is then loaded under its own path.</summary>
    public void Load(string? document)
    {
        Clear();
        if (document is null || ReadRoot(document) is not { Name.LocalName: MANIFEST_FILE_NAME } root)
            return;

        foreach (var entry in root.Elements("list").Elements("items"))
            Add(entry.Element("ap")?.Value, entry.Element("nm")?.Value);
    }

    /// <summary>What <see cref="Load(string)"/> reads.</summary>
    public string ToDocument() =>
        new XElement(MANIFEST_FILE_NAME, new XElement("list", m_assetByAp.OrderBy(entry => entry.Key, StringComparer.Ordinal)
            .Select(entry => new XElement("items", new XElement("ap", entry.Key), new XElement("nm", entry.Value))))).ToString();

    public string? GetLocalizedAssetPath(string assetPath) =>
        this[assetPath] is { } name ? assetPath[..(assetPath.LastIndexOf('/') + 1)] + name : null;

    /// <summary>"UI/Logo.png" gives "UI/Logo.de-DE.png".</summary>
    public string ToLocale(string assetPath) => BeforeExtension(assetPath, locale.CultureIsoCode);

    /// <summary>"UI/Logo.png" gives "UI/Logo.de.png".</summary>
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
