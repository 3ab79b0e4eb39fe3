using Newtonsoft.Json.Linq;
using Platform.Marketing;

namespace MORV.Client;

/// <summary>The game's attribution settings, with a separate key for each platform.</summary>
public sealed class MORVInstallAttributionSettings : InstallAttributionSettings
{
    private string m_iOSSDKKey = "";

    public string iOSSDKKey => m_iOSSDKKey;

    protected override void LoadSettingsFromJson(JObject settings)
    {
        base.LoadSettingsFromJson(settings);
        m_iOSSDKKey = settings.Text(nameof(m_iOSSDKKey));
    }
}
