using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Platform.Utility;

/// <summary>Whether the player has ever paid, and whether advertisements are shown.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class MonetizationData
{
    public const string PREFIX = "Monetization_";

    public bool PaidUser { get; set; }
    public bool ShowAds { get; set; } = true;
    public int AdInterval { get; set; } = 1;

    public static MonetizationData? GetFromCID(string cid) => JsonCache<MonetizationData>.GetFromCID(PREFIX, cid);

    public static MonetizationData? FromResponse(JObject response) => response["monetization"] is JObject told
        ? new()
        {
            PaidUser = told.Number("paidUser") != 0,
            ShowAds = told.Number("showAds") != 0,
            AdInterval = (int)told.Number("adInterval"),
        }
        : null;

    public bool SaveToStorage(string cid) => JsonCache<MonetizationData>.SaveToStorage(this, PREFIX, cid);
}
