using System.Globalization;
using MORV.Client;

namespace Platform.Privacy;

/// <summary>
/// Knows which countries require the player's consent, and which version of the policy the player has accepted. The countries are listed in
/// <c>content/settings/PrivacyPolicySettings.txt</c>. Currently there are none, because no data leaves the computer.
/// </summary>
public class PrivacyPolicy : Singleton<PrivacyPolicy>, IPrivacyConsent
{
    public const string OPT_IN_KEY = "PrivacyPolicyOptIn";
    public const string LOCALE_PATTERN = "{LOCALE}";

    private const string SETTINGS_FILE = "settings/PrivacyPolicySettings";
    private const char ENTRY_SEPARATOR = ';', VERSION_SEPARATOR = '=';
    private const int NONE = -1;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PrivacyPolicy));

    private readonly Dictionary<string, int> m_requiredRegionsInfo = [];
    private string m_URLTemplate = "", m_optOutURL = "";
    private bool m_initialized;

    /// <summary>Whether the settings are loaded. Before that, it isn't known whether consent is required.</summary>
    public bool IsInitialized => m_initialized;

    /// <summary>The required version of the policy for each country.</summary>
    public IReadOnlyDictionary<string, int> GetRequiredRegionsInfo => m_requiredRegionsInfo;

    public string GetURLTemplate => m_URLTemplate;

    public string GetOptOutURL => m_optOutURL;

    bool IPrivacyConsent.IsLoaded => m_initialized;

    bool IPrivacyConsent.IsUpdateRequired
    {
        get
        {
            HasOptedIn(out var isUpdateRequired);
            return isUpdateRequired;
        }
    }

    private static PrivacyPolicy Loaded =>
        Instance is { m_initialized: true } policy ? policy : throw new InvalidOperationException("Privacy policy settings not yet loaded!");

    private static string Country => OS.GetCountryCodeFromSettings();

    /// <summary>Returns the address of the policy in the player's language. Empty if there is none.</summary>
    public static string GetPrivacyPolicyURL() => Loaded.m_URLTemplate.Replace(LOCALE_PATTERN, Locale.Instance.IsoCode);

    /// <summary>Whether the player has ever accepted the policy in their current country.</summary>
    /// <param name="isUpdateRequired">Whether consent is required, and the player hasn't accepted the current version.</param>
    public static bool HasOptedIn(out bool isUpdateRequired)
    {
        var accepted = AcceptedVersion(Entries(), out _);
        isUpdateRequired = Loaded.m_requiredRegionsInfo.TryGetValue(Country, out var required) && accepted < required;
        return accepted != NONE;
    }

    /// <returns>False if there was nothing to accept.</returns>
    public static bool OptIn()
    {
        var required = Loaded.m_requiredRegionsInfo.GetValueOrDefault(Country);
        var entries = Entries();
        if (required <= 0 || AcceptedVersion(entries, out var index) >= required)
            return false;

        var entry = Country + VERSION_SEPARATOR + required.ToString(CultureInfo.InvariantCulture);
        if (index < 0)
            entries.Add(entry);
        else
            entries[index] = entry;
        Preferences.SetText(OPT_IN_KEY, string.Join(ENTRY_SEPARATOR, entries));
        Preferences.Flush();
        return true;
    }

    /// <returns>Whether the player had given consent before.</returns>
    public static bool OptOut()
    {
        var hadOptedIn = Preferences.Has(OPT_IN_KEY);
        if (Instance.m_optOutURL.Length > 0)
            Runnable.Run(SendOptOutEvent(Instance.m_optOutURL, hadOptedIn), "PrivacyPolicySendOptOut");
        if (hadOptedIn)
            ResetOptIn();
        return hadOptedIn;
    }

    public static void ResetOptIn()
    {
        Preferences.Delete(OPT_IN_KEY);
        Preferences.Flush();
    }

    void IPrivacyConsent.ResetOptIn() => ResetOptIn();

    public virtual void Load() => Runnable.Run(LoadCR(), "PrivacyPolicyLoad");

    /// <summary>Loads the settings synchronously.</summary>
    [PublicAPI]
    public void LoadLocal()
    {
        using var steps = (IDisposable)LoadCR();
        while (((IEnumerator)steps).MoveNext())
        {
        }
    }

    public IEnumerator LoadCR()
    {
        m_initialized = false;
        m_URLTemplate = "";
        m_optOutURL = "";
        m_requiredRegionsInfo.Clear();
        if (Content.Load<string>(SETTINGS_FILE) is not { } text)
        {
            sm_log.Error($"{SETTINGS_FILE} can't be read, so it's unknown whether the player must be asked for consent.");
            MessageBox.Custom("START_PRIVACY_UNREADABLE", new ButtonConfig("UI_RETRY", Load), new ButtonConfig("SAVE_QUIT", App.Current.Quit));
            yield break;
        }
        Read(text);
    }

    /// <param name="settings">The address of the policy, the address for withdrawing consent, and a line "Country:Version" for each country.</param>
    internal void Read(string settings)
    {
        var lines = settings.SplitToLines().ToList();
        m_URLTemplate = lines.ElementAtOrDefault(0) ?? "";
        m_optOutURL = lines.ElementAtOrDefault(1) ?? "";
        m_requiredRegionsInfo.Clear();
        foreach (var line in lines.Skip(2))
        {
            if (line.Split(':') is [var country, var number] && int.TryParse(number, CultureInfo.InvariantCulture, out var version))
                m_requiredRegionsInfo[country] = version;
        }
        m_initialized = true;
    }

    protected override void OnCreateInstance() => Load();

    private static List<string> Entries() =>
        [.. Preferences.GetText(OPT_IN_KEY).Split(ENTRY_SEPARATOR, StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>Returns the accepted version. 0 if the entry has no number.</summary>
    private static int AcceptedVersion(List<string> entries, out int index)
    {
        var country = Country;
        index = entries.FindIndex(entry => entry.Split(VERSION_SEPARATOR)[0] == country);
        return index < 0 ? NONE
            : int.TryParse(entries[index].Split(VERSION_SEPARATOR)[^1], CultureInfo.InvariantCulture, out var version) ? version : 0;
    }

    private static IEnumerator SendOptOutEvent(string address, bool hadOptedIn)
    {
        string[] values = [ClientConfig.Instance.Get(ClientConfig.APP_ID), OS.GetStoreName(), Country, Locale.Instance.IsoCode];
        var appID = Escaped(0);
        var store = Escaped(1);
        var region = Escaped(2);
        var locale = Escaped(3);
        using var request = WWWManager.RequestContents(
            $"{address}?appId={appID}&storeName={store}&region={region}&locale={locale}&hadOptedIn={(hadOptedIn ? "true" : "false")}");
        yield return request;

        string Escaped(int index) => Uri.EscapeDataString(values[index]);
    }
}
