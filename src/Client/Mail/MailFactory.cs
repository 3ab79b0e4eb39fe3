using Newtonsoft.Json.Linq;
using Platform.Mailbox;

namespace MORV.Client;

/// <summary>Converts downloaded messages into the game's own classes, and creates the messages that the game sends.</summary>
public abstract class MailFactory
{
    public const string ACTION_PN = "PNContent";

    /// <summary>The methods that are tried in turn. The first that knows the message returns its data.</summary>
    public virtual IEnumerable<Func<Message, MessageData?>> ExtractionMethods => [ExtractGuildMessageData];

    /// <summary>The name of the reward that members receive from a guild gift.</summary>
    public abstract string GuildGiftMemberRewardsName { get; }

    /// <summary>Converts a message. Its first attachment decides which class is used.</summary>
    /// <returns>Null if the game doesn't know this type of message.</returns>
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

    /// <param name="fields">The parameters of the action.</param>
    /// <returns>Null if the player has no handle yet.</returns>
    public Message? CreateMessage(string? subject, string? body, string? action, params JProperty[] fields) => LocalPlayerHandle.Current is not { } own
        ? null
        : new()
        {
            Sender = own.ID,
            Subject = string.IsNullOrEmpty(subject) ? null : subject,
            Body = string.IsNullOrEmpty(body) ? null : body,
            Attachments = string.IsNullOrEmpty(action) ? null : [new(action, [new JObject(fields)])],
        };

    /// <inheritdoc cref="CreateMessage(string?, string?, string?, JProperty[])"/>
    public Message? CreateMessage(string? subject, string? action, params JProperty[] fields) => CreateMessage(subject, null, action, fields);

    /// <summary>Creates a message with gifts. The service accepts it only from developers.</summary>
    public Message? CreateCustomerSupportNotice(string? subject, string? body, params MailboxGift[] gifts)
    {
        var message = CreateMessage(
            string.IsNullOrEmpty(subject) && gifts.Length > 0 ? MailboxManager.Instance.MsgTextGift.SectionKey : subject, body, action: null);
        message?.Attachments = [GiftAttachmentAdapter.Wrap(gifts.Select(gift => new SKUAmount(gift.SKU, gift.Quantity)))];
        return message;
    }

    /// <param name="replacements">The values for the notification's placeholders. If a placeholder occurs twice, its last value is used.</param>
    public Message? CreatePNMessage(string content, params (string Key, string Value)[] replacements)
    {
        var message = CreateMessage(null, ACTION_PN);
        message?.PushNotificationContent = PNContentTable.GetContentCopy(content);
        foreach (var (key, value) in replacements)
            message?.PushNotificationContent?.ContentReplacements[key] = value;
        return message;
    }

    [PublicAPI]
    public Message? CreateGuildGiftMessage()
    {
        var message = CreateMessage(subject: null, body: null, action: null);
        message?.Attachments = [GuildGift.Wrap(GuildGiftMemberRewardsName)];
        return message;
    }

    /// <summary>Carries out all messages that don't need the player.</summary>
    public void CollectAutomaticMessages()
    {
        foreach (var message in MailboxManager.Instance.Mail.OfType<AutomaticMessage>().ToList())
            MailboxManager.Instance.CollectMessage(message.Key, silent: true);
    }
}
