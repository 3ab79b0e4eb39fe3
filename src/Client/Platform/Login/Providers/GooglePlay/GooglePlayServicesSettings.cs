using MORV.Client;

namespace Platform.Login;

/// <summary>
/// The game's ids for the games service, from <c>content/settings/GooglePlayServicesSettings.txt</c>. Each line has the form "name=value".
/// </summary>
public sealed class GooglePlayServicesSettings : IAppSettings
{
    private Dictionary<string, string> m_settings = new() { ["AppID"] = "", ["ClientID"] = "" };

    public static string Prefix => "proj.google";

    public string GroupName => "Google";

    public bool IsValid { get; private set; }

    public string this[string key] => m_settings.GetValueOrDefault(key, "");

    public void Load() => Load(Content.Load<string>($"settings/{nameof(GooglePlayServicesSettings)}"));

    /// <param name="text">If null or empty, the values aren't changed.</param>
    public void Load(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            m_settings = SettingLines.Read(text, Prefix);
        Validate();
    }

    public void Validate() => IsValid = true;

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        foreach (var (name, value) in m_settings)
            table[$"{Prefix}.{name}"] = value;
    }
}
