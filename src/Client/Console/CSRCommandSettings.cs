using System.Xml;
using System.Xml.Linq;

namespace MORV.Client;

/// <summary>
/// The settings in the file "CSRConfig.xml": whether there is a console, which commands are disabled, and which templates the console
/// offers.
/// </summary>
public sealed class CSRCommandSettings : IAppSettings
{
    public const string CSR_CONFIG_FILE_NAME = "CSRConfig.xml";

    private const string ENABLED = "Enabled";

    private CSRConfig? m_config;
    private ILookup<string, CSRConfig.TemplateInfo>? m_typeToTemplateInfosDict;

    static CSRCommandSettings() => AppStatics.OnReset(() => Folder = null);

    public static string Prefix => "csr";

    /// <summary>The folder of the file. Null for players, who have no console, whatever a file says.</summary>
    public static string? Folder { get; set; }

    public static CSRCommandSettings? Current => ApplicationSettings.Instance.GetSettingInstance<CSRCommandSettings>(Prefix);

    public string GroupName => "CSRCommands";

    public bool IsValid => true;

    public bool CSRCommandsEnabled => m_config is { m_enabled: true };

    /// <summary>Null if there is no valid file.</summary>
    [PublicAPI] public IReadOnlyList<CSRConfig.TemplateInfo>? TemplateInfos => m_config?.m_templateInfos;

    public string this[string key] => key == ENABLED ? $"{CSRCommandsEnabled}" : "";

    public void Load()
    {
        m_config = null;
        m_typeToTemplateInfosDict = null;
        var text = Folder is null ? null : ReadFile(Path.Combine(Folder, CSR_CONFIG_FILE_NAME));
        m_config = string.IsNullOrEmpty(text) ? null : CSRConfig.Parse(text);
        CSR.SubSys.Status($"CSRConfig finished - CSRFileExists[{(string.IsNullOrEmpty(text) ? "No" : "Yes")}] CSREnabled[{CSRCommandsEnabled}]");
        foreach (var name in m_config?.m_disabledCommands.Where(name => name != name.ToLowerInvariant()) ?? [])
            CSR.SubSys.Warning($"{CSR_CONFIG_FILE_NAME}: {name} stays enabled, because its name isn't in lower case.");
    }

    public void PopulateDictionary(IDictionary<string, string> table) => table[$"{Prefix}.{ENABLED}"] = this[ENABLED];

    /// <param name="name">In lower case.</param>
    public bool IsCommandDisabled(string name) => m_config?.m_disabledCommands.Contains(name) == true;

    /// <summary>The templates that are listed for exactly this type, not for its base or derived classes. Null if there are none.</summary>
    public IReadOnlyList<CSRConfig.TemplateInfo>? TemplatesByType(Type? type)
    {
        m_typeToTemplateInfosDict ??= m_config?.m_templateInfos.ToLookup(info => info.Type);
        return type?.FullName is { } name && m_typeToTemplateInfosDict?[name].ToList() is { Count: > 0 } listed ? listed : null;
    }

    private static string? ReadFile(string file)
    {
        try
        {
            return File.Exists(file) ? File.ReadAllText(file) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>The contents of the file.</summary>
    public sealed class CSRConfig
    {
        public bool m_enabled;

        /// <summary>In lower case. Names with capital letters have no effect.</summary>
        public List<string> m_disabledCommands = [];

        public List<TemplateInfo> m_templateInfos = [];

        [PublicAPI] public bool IsValid => true;

        /// <returns>Null if the text can't be read.</returns>
        public static CSRConfig? Parse(string text)
        {
            try
            {
                using var reader = XmlReader.Create(new StringReader(text), new() { DtdProcessing = DtdProcessing.Prohibit });
                var root = XDocument.Load(reader).Element("Config");
                return root is null ? null : new()
                {
                    m_enabled = root.Element(ENABLED) is { } flag && XmlConvert.ToBoolean(flag.Value.Trim()),
                    m_disabledCommands = [.. root.Elements("DisabledCommand").Select(element => element.Value)],
                    m_templateInfos = [.. root.Elements("TemplateInfos").Select(TemplateInfo.Read)],
                };
            }
            catch (Exception fault) when (fault is XmlException or FormatException or OverflowException)
            {
                return null;
            }
        }

        public override string ToString() => new XDocument(new XElement("Config",
            new XElement(ENABLED, m_enabled),
            m_disabledCommands.Select(name => new XElement("DisabledCommand", name)),
            m_templateInfos.Select(info => info.Write()))).ToString();

        /// <summary>A template that the console offers for parameters of its type.</summary>
        /// <param name="Type">The full name, including the namespace.</param>
        /// <param name="Name">Only for people who read the file.</param>
        public readonly record struct TemplateInfo(int TID, string Type, string Name)
        {
            internal static TemplateInfo Read(XElement element) =>
                new((int?)element.Attribute(nameof(TID)) ?? 0, (string?)element.Attribute(nameof(Type)) ?? "", (string?)element.Attribute(nameof(Name)) ?? "");

            internal XElement Write() =>
                new("TemplateInfos", new XAttribute(nameof(TID), TID), new XAttribute(nameof(Type), Type), new XAttribute(nameof(Name), Name));
        }
    }
}
