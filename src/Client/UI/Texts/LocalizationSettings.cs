namespace MORV.Client;

/// <summary>The settings group of the tools that edit texts. In the running game it holds nothing.</summary>
public sealed class LocalizationSettings : IAppSettings
{
    public const string SETTINGS_FOLDER = "Editor Default Resources";
    public const string SETTINGS_FILE = "LocalizationSettings.json";

    public static string Prefix => "localization";

    public string GroupName => "Localization";

    public bool IsValid => true;

    public string this[string key] => "";

    /// <summary>Where a tool keeps its <see cref="LocalizationSettingsData"/>.</summary>
    public static string GetSettingsPath() => Path.Combine(Device.DataFolder, SETTINGS_FOLDER, SETTINGS_FILE);

    public void Load()
    {
    }

    public void PopulateDictionary(IDictionary<string, string> table)
    {
    }

    public sealed class LocalizationSettingsData
    {
        public bool m_editorMultiLanguageSupport;
        public bool m_allowUnapprovedText;
        public string m_defaultMaterial = "";
        public List<ReplacementSet> m_replacements = [];

        /// <summary>The material stays.</summary>
        public void Clear()
        {
            m_editorMultiLanguageSupport = false;
            m_allowUnapprovedText = false;
            m_replacements.Clear();
        }
    }

    public sealed class ReplacementSet
    {
        public string m_searchValue = "";
        public string m_replaceWith = "";
    }
}
