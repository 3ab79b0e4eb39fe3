using Newtonsoft.Json.Linq;
using Platform.Mailbox;

namespace MORV.Client;

/// <summary>Makes of each downloaded message what it is to the game, and writes those that the game sends.</summary>
public abstract class MailFactory
{
    public const string ACTION_PN = "PNContent";

    /// <summary>Each is asked in turn. The first that knows the message decides.</summary>
    protected virtual IEnumerable<Func<Message, MessageData?>> ExtractionMethods => [ExtractGuildMessageData];

    /// <summary>What a guild's gift says that it brings.</summary>
    protected abstract string GuildGiftMemberRewardsName { get; }

    /// <summary>Only the first attachment counts.</summary>
    /// <returns>Null: no kind of message that this game knows.</returns>
    public MessageData? ExtractMessageData(Message message)
    {
        var known = ExtractionMethods.Select(extract => extract(message)).FirstOrDefault(data => data is not null);
        if (known is not null)
            return known;
        var action = message.Attachments?.FirstOrDefault()?.Action;
        if (message.Attachments is not { Count: > 0 } || GiftAttachmentAdapter.IsGift(action))
            return new CustomerSupportMessage(message);
        return action == ACTION_PN ? new PNMessage(message) : null;
    }

    public MessageData? ExtractGuildMessageData(Message message) =>
        message.Attachments is [{ Action: GuildGift.ACTION }, ..] ? new GuildGiftMessage(message) : null;

    /// <param name="fields">What the action needs.</param>
    /// <returns>Null: the player has no name yet.</returns>
    public Message? CreateMessage(string? subject, string? body, string? action, params JProperty[] fields) => LocalPlayerHandle.Current is not { } own
        ? null
        : new()
        {
            Sender = own.ID,
            Subject = string.IsNullOrEmpty(subject) ? null : subject,
            Body = string.IsNullOrEmpty(body) ? null : body,
            Attachments = string.IsNullOrEmpty(action) ? null : [new(action, [new JObject(fields)])],
        };

    /// <summary>A letter with gifts. The service takes one only from a developer.</summary>
    public Message? CreateCustomerSupportNotice(string? subject, string? body, params MailboxGift[] gifts) => CreateMessage(
        string.IsNullOrEmpty(subject) && gifts.Length > 0 ? MailboxManager.Instance.MsgTextGift.SectionKey : subject, body,
        GiftAttachmentAdapter.ACTION_GIFT, [.. gifts.Select(gift => new JProperty(gift.SKU, gift.Quantity))]);

    /// <param name="replacements">What fills the gaps of the notice; the last value of a gap counts.</param>
    public Message? CreatePNMessage(string content, params (string Key, string Value)[] replacements)
    {
        var message = CreateMessage(null, null, ACTION_PN);
        message?.PushNotificationContent = PNContentTable.GetContentCopy(content);
        foreach (var (key, value) in replacements)
            message?.PushNotificationContent?.ContentReplacements[key] = value;
        return message;
    }

    public Message? CreateGuildGiftMessage()
    {
        var message = CreateMessage(null, null, null);
        message?.Attachments = [GuildGift.Wrap(GuildGiftMemberRewardsName)];
        return message;
    }

    /// <summary>Carries out all that needs no player.</summary>
    public void CollectAutomaticMessages()
    {
        foreach (var message in MailboxManager.Instance.Mail.OfType<AutomaticMessage>().ToList())
            MailboxManager.Instance.CollectMessage(message.Key, silent: true);
    }
}
