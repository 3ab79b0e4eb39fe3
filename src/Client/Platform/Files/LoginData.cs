using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Platform.Utility;

/// <summary>What the last login has reported about news, mail and pending data.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class LoginData
{
    public const string PREFIX = "LoginData_";

    public string Treatment { get; set; } = "";

    [JsonIgnore]
    public int DailyNewsUpdateTimeSecs { get; set; }

    [JsonProperty("unreadMail")]
    public int UnreadMailCount { get; set; }

    public bool PendingData { get; set; }

    /// <summary><see cref="DailyNewsUpdateTimeSecs"/> for the file, which stores it as text.</summary>
    [JsonProperty]
    private string DailyNewsUpdateTime
    {
        get => DailyNewsUpdateTimeSecs.ToString(CultureInfo.InvariantCulture);
        set => DailyNewsUpdateTimeSecs = int.TryParse(value, out var seconds) ? seconds : 0;
    }

    public static LoginData? GetFromCID(string cid) => JsonCache<LoginData>.GetFromCID(PREFIX, cid);

    public static LoginData FromResponse(JObject response) => new()
    {
        Treatment = response.Text("treatment"),
        DailyNewsUpdateTimeSecs = (int)(response.Number("dailyNewsUpdateTime") / 1000),
        UnreadMailCount = (int)response.Number("unreadMail"),
        PendingData = response.Flag("pendingData"),
    };

    public bool SaveToStorage(string cid) => JsonCache<LoginData>.SaveToStorage(this, PREFIX, cid);
}
