using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Support;

/// <summary>The address and options of the support desk, read from <c>content/settings/CustomerSupportSettings.txt</c>.</summary>
public sealed class CustomerSupportSettings : IAppSettings
{
    /// <summary>Replaces the address if the game uses its own desk.</summary>
    [PublicAPI] public const string DEFAULT_URL = "local:";

    private const string SETTINGS_FILE = "CustomerSupportSettings";

    private bool m_enableAnswerBot;
    private string m_appID = "", m_clientID = "", m_userAuthMethodVerificationURL = "", m_zendeskURL = "";

    public static string Prefix => "proj.CS";

    public string GroupName => "CustomerSupport";

    /// <summary>An external desk needs all three. The game's own desk doesn't use them, but they must not be empty.</summary>
    public bool IsValid => AppID.Length > 0 && ClientID.Length > 0 && ZendeskURL.Length > 0;

    public bool EnableAnswerBot => m_enableAnswerBot;
    public string AppID => m_appID;
    public string ClientID => m_clientID;

    /// <summary>The address that says whether the desk identifies players by their profile. Empty if it doesn't.</summary>
    public string UserAuthMethodVerificationURL => m_userAuthMethodVerificationURL;

    public string ZendeskURL => m_zendeskURL;

    public string this[string key] => key switch
    {
        nameof(AppID) => AppID,
        nameof(ClientID) => ClientID,
        nameof(UserAuthMethodVerificationURL) => UserAuthMethodVerificationURL,
        nameof(ZendeskURL) => ZendeskURL,
        nameof(EnableAnswerBot) => $"{EnableAnswerBot}",
        _ => "",
    };

    public void Load() => Load(Content.Load<string>($"settings/{SETTINGS_FILE}"));

    /// <param name="text">If null, nothing changes.</param>
    public void Load(string? text)
    {
        if (text is null)
            return;
        var settings = JObject.Parse(text);
        m_enableAnswerBot = settings.Flag(nameof(m_enableAnswerBot));
        m_appID = settings.Text(nameof(m_appID));
        m_clientID = settings.Text(nameof(m_clientID));
        m_userAuthMethodVerificationURL = settings.Text(nameof(m_userAuthMethodVerificationURL));
        m_zendeskURL = settings.Text(nameof(m_zendeskURL));
    }

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        string[] keys = [nameof(AppID), nameof(ClientID), nameof(UserAuthMethodVerificationURL), nameof(ZendeskURL), nameof(EnableAnswerBot)];
        foreach (var key in keys)
            table[$"{Prefix}.{key}"] = this[key];
    }
}
