using MORV.Client;

namespace Platform.Login;

/// <summary>The game's ids with the games service: the lines "name=value" of <c>content/settings/GooglePlayServicesSettings.txt</c>.</summary>
public sealed class GooglePlayServicesSettings : IAppSettings
{
    private Dictionary<string, string> m_settings = new() { ["AppID"] = "", ["ClientID"] = "" };

    public static string Prefix => "proj.google";

    public string GroupName => "Google";

    public bool IsValid { get; private set; }

    public string this[string key] => m_settings.GetValueOrDefault(key, "");

    public void Load() => Load(Content.Load<string>($"settings/{nameof(GooglePlayServicesSettings)}"));

    /// <param name="text">Without any, the values stay.</param>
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
