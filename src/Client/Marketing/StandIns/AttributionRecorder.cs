using System.Text;
using Newtonsoft.Json;
using Platform.Marketing;

namespace MORV.Client;

/// <summary>For developers: records what would be reported to an attribution partner, and also writes it to a file in the data folder.</summary>
public sealed class AttributionRecorder : IAttributionSDK
{
    public const string FILE = "attribution.log";

    private readonly List<string> m_told = [];

    /// <summary>What was reported, one line for each call.</summary>
    public IReadOnlyList<string> ReportedCalls => m_told;

    public bool IsDebug { set => Tell("debug", value); }

    public bool AnonymizeUser { set => Tell("anonymous", value); }

    public string OneLinkID { set => Tell("one-link id", value); }

    public string CustomerUserID { set => Tell("user", value); }

    public string AttributionID => "recorder";

    /// <summary>Records whether there is a key, but not the key itself, which is secret.</summary>
    public void Start(string developerKey, InstallAttributionCallbacks receiver)
    {
        Tell("start", developerKey.Length > 0 ? "with a key" : "without a key");
        receiver.OnConversionData("""{ "af_status": "Organic", "is_first_launch": "true" }""");
    }

    public void SendEvent(string name, IReadOnlyDictionary<string, string> values) => Tell(name, values);

    public void GenerateUserInviteLink(IReadOnlyDictionary<string, string> parameters, InstallAttributionCallbacks receiver)
    {
        Tell("invite", parameters);
        var query = string.Join('&', parameters.Select(one => $"{Uri.EscapeDataString(one.Key)}={Uri.EscapeDataString(one.Value)}"));
        receiver.OnInviteLinkGenerated($"https://example.com/?{query}");
    }

    private void Tell(string what, object value)
    {
        m_told.Add($"{what} {JsonConvert.SerializeObject(value)}");
        SafeFile.Write(Path.Combine(OS.GetStableFilesDirectory(), FILE), Encoding.UTF8.GetBytes(string.Join('\n', m_told) + '\n'));
    }
}
