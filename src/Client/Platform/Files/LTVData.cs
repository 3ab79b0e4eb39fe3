using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Platform.Utility;

/// <summary>The figures about a player's spending that decide the player's segments, as last sent by the service.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class LTVData
{
    public const string PREFIX = "LTVData_";

    public double DailySpendAverage30Days { get; set; }
    public double DailySpendAverageLifetime { get; set; }
    public double DailySpendMax30Days { get; set; }
    public double DailySpendMaxLifetime { get; set; }
    public double DailySpendMedian30Days { get; set; }
    public double DailySpendMedianLifetime { get; set; }
    public double SingleSpendAverage30Days { get; set; }
    public double SingleSpendAverageLifetime { get; set; }
    public double SingleSpendMax30Days { get; set; }
    public double SingleSpendMaxLifetime { get; set; }
    public double SingleSpendMedian30Days { get; set; }
    public double SingleSpendMedianLifetime { get; set; }
    public double SpendTotal30Days { get; set; }
    public double SpendTotalLifetime { get; set; }
    public int PurchasesTotal30Days { get; set; }
    public int PurchasesTotalLifetime { get; set; }
    public long AccountCreateTime { get; set; }
    public long LastLoginTime { get; set; }
    public long LastUpdateTime { get; set; }

    public static LTVData? GetFromCID(string cid) => JsonCache<LTVData>.GetFromCID(PREFIX, cid);

    public static bool DeleteForCID(string cid) => JsonCache<LTVData>.Delete(PREFIX, cid);

    /// <returns>Null if the response contains none, or none that can be read.</returns>
    public static LTVData? FromResponse(JObject? response)
    {
        try
        {
            return response?["segmentationData"] is JObject data ? PlainJson.Read<LTVData>(data) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public bool SaveToStorage(string cid) => JsonCache<LTVData>.SaveToStorage(this, PREFIX, cid);
}
