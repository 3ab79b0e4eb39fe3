using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Platform.Mailbox;

namespace MORV.Service;

/// <summary>Manages the player's mailbox. What is attached to a message is granted by <see cref="MailCalls"/>.</summary>
[Rest(MAILBOX_SERVICE)]
internal sealed class MailboxCalls(RestCall call)
{
    private const int UNRESOLVED_RECIPIENTS = 212;
    private const int LONGEST_SUBJECT = 100;
    private const int LONGEST_BODY = 2000;

    /// <summary>The maximum length of a message as it is stored, with its icon and attachments.</summary>
    private const int LONGEST_MESSAGE = 8000;

    /// <summary>How deep a message may be nested. One that nobody can read would take the whole mailbox with it.</summary>
    private const int MAX_DEPTH = 8;

    /// <summary>The maximum length of a push notification, which lists every device of every receiver.</summary>
    private const int LONGEST_NOTICE = 16_000;

    private readonly Mailbox m_mailbox = new(call.Transaction, call.Account.PlayerID);

    public JObject GetMessagesV2()
    {
        var category = CategoryOf(call.Optional("filter"));
        var rows = m_mailbox.Open().FindAll(row => (call.Optional("showUnreadOnly") != "true" || row.IsUnread)
            && (call.Optional("priority") != "high" || row.HighPriority) && (category is null || row.Category == category));
        var fields = call.List("include");
        var result = new JArray(rows.Select(row => Only(fields, Describe(row))));
        if (call.Optional("markAsRead") == "true")
            rows.ForEach(MarkAsRead);
        return new() { ["result"] = result };
    }

    public JObject GetMessage() => new() { ["result"] = Describe(Wanted()) };

    /// <summary>Deletes a message. It isn't an error if the message is already gone, because the first response may have been lost.</summary>
    public void DeleteMessage() => Delete(call.Required("messageKey"));

    public void BulkDelete()
    {
        // PERF: the player has few messages, but the request may list any number of them.
        var keys = call.List("messageKeys").ToHashSet();
        m_mailbox.Open().FindAll(row => keys.Contains(row.Key)).ForEach(m_mailbox.Remove);
    }

    public void ConfirmAction()
    {
        var row = Wanted();
        var action = call.Required("confirm");
        var message = row.ToMessage(call.UtcNow);
        message.Attachments = message.Attachments?.ConvertAll(one => one.Action == action ? one with { Consumed = true } : one);
        row.Content = message.GetJSONForSend();
        call.Database.Update(row);
    }

    /// <summary>
    /// Sends a message from one player to others. The service sets the sender, and decides what can be attached. Players who have blocked the
    /// sender don't get it.
    /// </summary>
    public JObject SendMessage()
    {
        var receivers = call.List("recipientAccountIds").ConvertAll(id => (ID: id, Account: call.Transaction.Accounts.FindByPlayerID(id)));
        var unknown = receivers.FindAll(receiver => receiver.Account is null).ConvertAll(receiver => receiver.ID);
        if (receivers.Count == 0 || unknown.Count > 0)
            throw new RestRefusal(UNRESOLVED_RECIPIENTS, "no such player") { Details = new() { ["unresolved"] = new JArray(unknown) } };

        var message = Read(call.Required("data"));
        if (message.Attachments?.Find(one => !MaySend(one)) is { } forbidden)
            throw new RestRefusal(RestStatus.ERROR, $"a player can't send {forbidden.Action}");
        message.Sender = call.Account.PlayerID;
        var noticeID = call.Optional("pnMessageId");
        var noticeTokens = call.Optional("pnTokens");
        if (message.GetJSONForSend().Length > LONGEST_MESSAGE || $"{noticeID}{noticeTokens}".Length > LONGEST_NOTICE)
            throw new RestRefusal(RestStatus.ERROR, "the message is too long");
        var friendships = new Friendships(call.Database, FriendSettings.Of(call.Transaction.Catalogue.Loader));
        foreach (var (id, _) in receivers.Where(receiver => !friendships.OthersOf(receiver.ID, Relation.Blocked).Contains(message.Sender)))
            new Mailbox(call.Transaction, id).SendFromPlayer(message, noticeID, noticeTokens);
        return [];
    }

    private static JObject Only(List<string> fields, JObject message) =>
        fields.Count == 0 ? message : new(message.Properties().Where(property => fields.Contains(property.Name)));

    private static string? CategoryOf(string? filter)
    {
        if (string.IsNullOrEmpty(filter))
            return null;
        return ParseObject(filter)["category"]?.ToString();
    }

    /// <summary>Reads only those parts of a message that its sender can decide.</summary>
    private static Message Read(string data)
    {
        var message = Message.CreateMessageFromJson(ParseObject(data)) ?? throw new RestRefusal(RestStatus.MISSING_REQUIRED, "the message can't be read");
        if (message.Subject?.Length > LONGEST_SUBJECT || message.Body?.Length > LONGEST_BODY)
            throw new RestRefusal(RestStatus.ERROR, "the message is too long");
        return new() { Subject = message.Subject, Body = message.Body, Icon = message.Icon, Attachments = message.Attachments };
    }

    private static JObject ParseObject(string text)
    {
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { MaxDepth = MAX_DEPTH };
            return JObject.Load(reader);
        }
        catch (JsonException)
        {
            throw new RestRefusal(RestStatus.MISSING_REQUIRED, "that is no JSON object");
        }
    }

    /// <summary>Returns a message as the game receives it. If it is from a player, that includes their present name.</summary>
    private JObject Describe(MailRow row)
    {
        var message = row.ToMessage(call.UtcNow);
        if (row.SenderID is { } sender)
            (message.Extra ??= [])[MailTemplate.SENDER_NAME] = Handles.Find(call.Database, sender)?.Name;
        return message.ToFullObject();
    }

    private MailRow Wanted() =>
        m_mailbox.Find(call.Required("messageKey")) ?? throw new RestRefusal(RestStatus.ERROR, "the player has no such message");

    private void Delete(string key)
    {
        if (m_mailbox.Find(key) is { } row)
            m_mailbox.Remove(row);
    }

    private void MarkAsRead(MailRow row)
    {
        if (!row.IsUnread)
            return;
        row.IsUnread = false;
        call.Database.Update(row);
    }

    private bool MaySend(Attachment attachment) => attachment.Action switch
    {
        "PNContent" => true,
        var action => GiftAttachmentAdapter.IsGift(action) && call.Transaction.Options.Developer,
    };
}
