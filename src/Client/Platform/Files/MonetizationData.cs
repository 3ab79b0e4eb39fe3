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

    /// <returns>Null unless the response contains all values, so that a damaged one doesn't replace what is stored.</returns>
    public static MonetizationData? FromResponse(JObject response) => response["monetization"] is JObject told
        && told.TryNumber("paidUser", out var paidUser) && told.TryNumber("showAds", out var showAds)
        && told.TryNumber("adInterval", out var adInterval)
            ? new() { PaidUser = paidUser != 0, ShowAds = showAds != 0, AdInterval = (int)adInterval }
            : null;

    public bool SaveToStorage(string cid) => JsonCache<MonetizationData>.SaveToStorage(this, PREFIX, cid);
}
