using System.Text;
using Newtonsoft.Json;
using Platform.Marketing;

namespace MORV.Client;

/// <summary>For developers: records what would be reported to an attribution partner, and also writes it to a file in the data folder.</summary>
public sealed class AttributionRecorder : IAttributionSDK
{
    public const string FILE = "attribution.log";

    private readonly List<string> m_reportedCalls = [];

    /// <summary>What was reported, one line for each call.</summary>
    public IReadOnlyList<string> ReportedCalls => m_reportedCalls;

    public bool IsDebug { set => Record("debug", value); }

    public bool AnonymizeUser { set => Record("anonymous", value); }

    public string OneLinkID { set => Record("one-link id", value); }

    public string CustomerUserID { set => Record("user", value); }

    public string AttributionID => "recorder";

    /// <summary>Records whether there is a key, but not the key itself, which is secret.</summary>
    public void Start(string developerKey, InstallAttributionCallbacks receiver)
    {
        Record("start", developerKey.Length > 0 ? "with a key" : "without a key");
        receiver.OnConversionData("""{ "af_status": "Organic", "is_first_launch": "true" }""");
    }

    public void SendEvent(string name, IReadOnlyDictionary<string, string> values) => Record(name, values);

    public void GenerateUserInviteLink(IReadOnlyDictionary<string, string> parameters, InstallAttributionCallbacks receiver)
    {
        Record("invite", parameters);
        var query = string.Join('&', parameters.Select(one => $"{Uri.EscapeDataString(one.Key)}={Uri.EscapeDataString(one.Value)}"));
        receiver.OnInviteLinkGenerated($"https://example.com/?{query}");
    }

    private void Record(string what, object value)
    {
        m_reportedCalls.Add($"{what} {JsonConvert.SerializeObject(value)}");
        SafeFile.Write(Path.Combine(OS.GetStableFilesDirectory(), FILE), Encoding.UTF8.GetBytes(string.Join('\n', m_reportedCalls) + '\n'));
    }
}
