namespace MORV.Client;

/// <summary>Settings of the program itself. They are read from lines "name=value" in <c>content/settings/BaseAppSettings.txt</c>.</summary>
public class BaseSettings : IAppSettings
{
    /// <summary>Replaces the country that the operating system reports.</summary>
    public const string COUNTRY_CODE = "CountryCode";

    private const string SETTINGS_FILE = "BaseAppSettings";

    private readonly Dictionary<string, string> m_settings = [];

    public static string Prefix => "proj";

    public string GroupName => "Base";

    public bool IsValid { get; private set; }

    public string this[string key] => m_settings.GetValueOrDefault(key, "");

    public virtual void Load() => Load(Content.Load<string>($"settings/{SETTINGS_FILE}"));

    /// <param name="text">The lines, whose names may include the prefix. Null for the defaults.</param>
    public void Load(string? text)
    {
        Reset();
        foreach (var (name, value) in SettingLines.Read(text, Prefix))
            m_settings[name] = value;
        IsValid = true;
    }

    /// <summary>Restores the defaults.</summary>
    public void Reset()
    {
        m_settings.Clear();
        m_settings["iTunesID"] = "";
        m_settings["DeviceIDStrategy"] = nameof(DeviceIDStrategy.Hardened);
        m_settings["DeepLinkSchema"] = "";
        m_settings["AllowScreenTimeout"] = bool.FalseString;
        m_settings[COUNTRY_CODE] = "";
    }

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        foreach (var (name, value) in m_settings)
            table[$"{Prefix}.{name}"] = value;
    }
}

/// <summary>How the login creates the id of this device.</summary>
public enum DeviceIDStrategy { Legacy, Hardened, PerInstall }
