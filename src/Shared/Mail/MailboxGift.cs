using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>A gift that lies in a letter.</summary>
public sealed record MailboxGift(string? GiftSKU, int Amount) : MORV.Shared.Gift(GiftSKU, Amount)
{
    public const string COLLECT_REASON = "MailboxGift";
}

/// <summary>Finds the gifts in a message.</summary>
public static class GiftAttachmentAdapter
{
    public const string ACTION_GIFT = "Gift";
    public const string ACTION_GIFT_CURRENCY = "currency";
    public const string ACTION_GIFT_ITEMS = "items";

    private const string FIELD_GIFT_ITEMS_TEMPLATEID = "templateId";
    private const string FIELD_GIFT_ITEMS_QUANTITY = "quantity";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GiftAttachmentAdapter));

    public static bool IsGift(string? action) => action is ACTION_GIFT or ACTION_GIFT_CURRENCY or ACTION_GIFT_ITEMS;

    /// <summary>What they are to lie in.</summary>
    public static Attachment Wrap(IEnumerable<MORV.Shared.SKUAmount> gifts) => new(ACTION_GIFT,
        [new JObject(gifts.GroupBy(gift => gift.ID).Select(same => new JProperty(same.Key, same.Sum(gift => gift.Amount))))]);

    /// <summary>Those that can't be read are left out.</summary>
    public static IEnumerable<MailboxGift> GetAttachedGifts(Message? message)
    {
        foreach (var attachment in message?.Attachments ?? [])
        {
            foreach (var data in attachment.JSON ?? [])
            {
                var gifts = attachment.Action switch
                {
                    ACTION_GIFT or ACTION_GIFT_CURRENCY => data.Properties().Select(gift => Read("currency", gift, () => (gift.Name, gift.Value))),
                    ACTION_GIFT_ITEMS => [Read("items", data, () =>
                        ((string?)data[FIELD_GIFT_ITEMS_TEMPLATEID], data[FIELD_GIFT_ITEMS_QUANTITY] ?? 0))],
                    _ => [],
                };
                foreach (var gift in gifts.OfType<MailboxGift>())
                    yield return gift;
            }
        }
    }

    private static MailboxGift? Read(string kind, JToken written, Func<(string? SKU, JToken Quantity)> read)
    {
        try
        {
            var (sku, quantity) = read();
            return new(sku, quantity.ToObject<int>());
        }
        catch (Exception fault) when (fault is JsonException or FormatException or OverflowException or ArgumentException or InvalidCastException)
        {
            sm_log.Critical($"Invalid {kind} Format: [{written.ToString(Formatting.None)}]");
            return null;
        }
    }
}
