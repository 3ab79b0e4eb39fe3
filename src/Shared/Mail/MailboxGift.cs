using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>A gift attached to a message.</summary>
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
    public const string FIELD_GIFT_ITEMS_TEMPLATEID = "templateId";
    public const string FIELD_GIFT_ITEMS_QUANTITY = "quantity";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GiftAttachmentAdapter));

    public static bool IsGift(string? action) => action is ACTION_GIFT or ACTION_GIFT_CURRENCY or ACTION_GIFT_ITEMS;

    /// <summary>Creates an attachment that contains the gifts.</summary>
    public static Attachment Wrap(IEnumerable<MORV.Shared.SKUAmount> gifts) => new(ACTION_GIFT,
        [new JObject(gifts.GroupBy(gift => gift.ID).Select(same => new JProperty(same.Key, same.Sum(gift => gift.Amount))))]);

    /// <summary>Gifts that can't be read are skipped.</summary>
    public static IEnumerable<MailboxGift> GetAttachedGifts(Message? message) => GetAttachedGifts(message, (sku, quantity) => new MailboxGift(sku, quantity));

    /// <inheritdoc cref="GetAttachedGifts(Message?)"/>
    /// <param name="createGift">Returns null to skip a gift.</param>
    public static IEnumerable<T> GetAttachedGifts<T>(Message? message, Func<string?, int, T?> createGift) where T : MORV.Shared.Gift
    {
        foreach (var attachment in message?.Attachments ?? [])
        {
            foreach (var data in attachment.JSON ?? [])
            {
                var gifts = attachment.Action switch
                {
                    ACTION_GIFT or ACTION_GIFT_CURRENCY => data.Properties().Select(gift =>
                        Read("currency", gift, () => createGift(gift.Name, gift.Value.ToObject<int>()))),
                    ACTION_GIFT_ITEMS => [Read("items", data, () =>
                        createGift((string?)data[FIELD_GIFT_ITEMS_TEMPLATEID], (data[FIELD_GIFT_ITEMS_QUANTITY] ?? 0).ToObject<int>()))],
                    _ => [],
                };
                foreach (var gift in gifts.OfType<T>())
                    yield return gift;
            }
        }
    }

    private static T? Read<T>(string kind, JToken written, Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception fault) when (fault is JsonException or FormatException or OverflowException or ArgumentException or InvalidCastException)
        {
            sm_log.Critical($"Invalid {kind} Format: [{written.ToString(Formatting.None)}]");
            return null;
        }
    }
}
