using Newtonsoft.Json.Linq;

namespace MORV.Shared;

/// <summary>How much of one kind of gift the player has received and sent today. A limit of 0 means no limit.</summary>
public readonly record struct SocialGiftStats(
    int MaxQuantityReceived, int MaxQuantitySent, int NumReceived, int NumSent, int QuantityReceived, int QuantitySent)
{
    public static SocialGiftStats CreateFromJSON(JObject record)
    {
        return new(
            Read("maxReceivedQuantity"), Read("maxSentQuantity"), Read("receivedCount"), Read("sentCount"), Read("receivedQuantity"),
            Read("sentQuantity"));

        int Read(string key) => int.TryParse($"{record[key]}", out var number) ? number : 0;
    }

    public static SocialGiftStats ModifyQuantityReceived(SocialGiftStats stats, int amount) => stats with
    {
        QuantityReceived = Math.Clamp(stats.QuantityReceived + amount, 0, stats.MaxQuantityReceived > 0 ? stats.MaxQuantityReceived : int.MaxValue),
    };

    [PublicAPI]
    public static SocialGiftStats ModifyNumSent(SocialGiftStats stats, int amount) => stats with { NumSent = Math.Max(stats.NumSent + amount, 0) };

    public JObject ToJSON(string giftName) => new()
    {
        ["giftName"] = giftName,
        ["maxReceivedQuantity"] = MaxQuantityReceived,
        ["maxSentQuantity"] = MaxQuantitySent,
        ["receivedCount"] = NumReceived,
        ["sentCount"] = NumSent,
        ["receivedQuantity"] = QuantityReceived,
        ["sentQuantity"] = QuantitySent,
    };
}
