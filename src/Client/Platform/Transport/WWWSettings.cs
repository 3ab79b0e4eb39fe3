using System.Globalization;
using System.Text.RegularExpressions;
using MORV.Client;

namespace Platform.Networking;

public enum PreferredNetwork { Any, WiFiOnly, UseDefault }

/// <summary>
/// The settings in <c>content/settings/www.txt</c>, one in each line: time-out, network, always offline, queue depth, and whether that is a
/// hard limit.
/// </summary>
public sealed partial class WWWSettings : IMutableAppSettings
{
    public const string TIMEOUT = "Timeout", NETWORK = "Network", ALWAYS_OFFLINE = "AlwaysOffline";
    public const string QUEUE_DEPTH = "QueueDepth", QUEUE_HARD_LIMITED = "QueueHardLimited";

    private const string SETTINGS_FILE = "settings/www";

    private string m_requestTimeout = "20.0";
    private PreferredNetwork m_preferredNetwork;
    private int m_queueDepth = 20;
    private bool m_queueHardLimited;
    private bool m_alwaysOffline;

    public static string Prefix => "WWW";

    /// <summary>For developers: whether all requests fail without being sent.</summary>
    public static bool IsAlwaysOffline => Get<bool>(ALWAYS_OFFLINE);

    public string GroupName => Prefix;

    public bool IsValid => Number().IsMatch(m_requestTimeout);

    public string this[string key]
    {
        get => key switch
        {
            TIMEOUT => m_requestTimeout,
            NETWORK => $"{m_preferredNetwork}",
            ALWAYS_OFFLINE => $"{m_alwaysOffline}",
            QUEUE_DEPTH => m_queueDepth.ToString(CultureInfo.InvariantCulture),
            QUEUE_HARD_LIMITED => $"{m_queueHardLimited}",
            _ => "",
        };
        set
        {
            Take(key, value);
            WWWManager.Instance.RefreshSettings();
        }
    }

    public static T? Get<T>(string key) => ApplicationSettings.Instance is { } settings ? settings.GetValue<T>(Prefix, key) : default;

    public void Load()
    {
        string[] keys = [TIMEOUT, NETWORK, ALWAYS_OFFLINE, QUEUE_DEPTH, QUEUE_HARD_LIMITED];
        var lines = Content.Load<string>(SETTINGS_FILE)?.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        foreach (var (key, line) in keys.Zip(lines ?? []))
            Take(key, line);
    }

    public void PopulateDictionary(IDictionary<string, string> table)
    {
    }

    [GeneratedRegex(@"^-?[0-9]*(?:\.[0-9]*)?$")]
    private static partial Regex Number();

    private void Take(string key, string text)
    {
        if (key == TIMEOUT)
            m_requestTimeout = text;
        else if (key == NETWORK)
            m_preferredNetwork = Enum.Parse<PreferredNetwork>(text);
        else if (key == ALWAYS_OFFLINE)
            m_alwaysOffline = bool.Parse(text);
        else if (key == QUEUE_DEPTH)
            m_queueDepth = int.Parse(text, CultureInfo.InvariantCulture);
        else if (key == QUEUE_HARD_LIMITED)
            m_queueHardLimited = bool.Parse(text);
    }
}
