using Newtonsoft.Json.Linq;

namespace MORV.Shared;

/// <summary>A gift from a friend, or the sender's own reward for sending one.</summary>
public sealed record SocialGift : Gift
{
    public const string COLLECT_REASON_RECEIVE = "ReceiveSocialGift";
    public const string COLLECT_REASON_SEND = "SendSocialGift";

    public SocialGift(string? name, string? sku, int quantity) : base(sku, quantity) => Name = name ?? "";

    /// <summary>The name of its <see cref="FriendSettings.GiftType"/>.</summary>
    public string Name { get; }

    /// <returns>Null if the record has no name, SKU or quantity.</returns>
    public static SocialGift? CreateFromJSON(JObject record) =>
        int.TryParse($"{record["quantity"]}", out var quantity)
        && new SocialGift($"{record["giftName"]}", $"{record["sku"]}", quantity) is { Name.Length: > 0, SKU.Length: > 0, Quantity: > 0 } gift
            ? gift
            : null;

    public JObject ToJSON() => new() { ["giftName"] = Name, ["sku"] = SKU, ["quantity"] = Quantity };
}
