namespace MORV.Client;

/// <summary>The settings group for text-editing tools. It is empty in the game itself.</summary>
public sealed class LocalizationSettings : IAppSettings
{
    public const string SETTINGS_FOLDER = "Editor Default Resources";
    public const string SETTINGS_FILE = "LocalizationSettings.json";

    [PublicAPI] public static string Prefix => "localization";

    public string GroupName => "Localization";

    public bool IsValid => true;

    public string this[string key] => "";

    /// <summary>Returns where tools store their <see cref="LocalizationSettingsData"/>.</summary>
    [PublicAPI]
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

        /// <summary>Resets everything except the material.</summary>
        [PublicAPI]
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
