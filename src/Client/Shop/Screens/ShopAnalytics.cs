using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>What the shop tells the analytics, if there are any.</summary>
internal static class ShopAnalytics
{
    private static IAnalyticsService? Analytics => CoreManagers.FindManager<IAnalyticsService>();

    /// <param name="showHide">The player has begun to wait, or may go on.</param>
    /// <param name="method">What for.</param>
    public static void SubmitStoreLoad(bool showHide, string method) => Analytics?.LogEvent("STORE_LOAD", showHide ? 1 : 0, method);

    /// <param name="level">The VIP level that the player has used.</param>
    public static void SubmitVipInvestment(int level, string action) =>
        Analytics?.LogEvent("VIP_INVESTMENT", -1, level, -1, -1, action, $"{new JObject()}");

    public static void SubmitStorePopulated(int storeTID, PopulateShopResponse response)
    {
        var slots = response.Slots ?? [];
        int filled = slots.Count(slot => slot is not null);
        Analytics?.LogEvent("STORE_POPULATED", storeTID, response.Status, (int)response.ErrorCode, response.StatusMessage,
            slots.Count, slots.Count - filled, filled, $"{new JObject { ["m_slots"] = new JArray(slots) }}");
    }
}
