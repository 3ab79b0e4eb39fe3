using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>Speaks to the service's mailbox, and carries out the messages that are meant for the game itself.</summary>
/// <remarks>What was asked for before <see cref="Initialize"/> still ends, and calls back.</remarks>
public sealed class MailboxClient : Singleton<MailboxClient>
{
    public const string ACTION_LOG_LEVEL = "logLevel";

    private const string ROUTINE = nameof(MailboxClient);

    /// <summary>What is asked for where the letters themselves aren't wanted.</summary>
    private const string DEFAULT_INCLUDES = "category,priority,messageKey,subject,icon,sender,daysUntilExpiration,expirationTime";

    private const int UNRESOLVED_RECIPIENTS = 212;

    private readonly Dictionary<string, List<AttachmentHandler>> m_automaticHandlers = [];
    private ProcessAutomaticCallback? m_automaticCallback;

    /// <returns>Whether the attachment could be carried out.</returns>
    public delegate bool AttachmentHandler(Attachment attachment);

    /// <param name="mail">Messages that can't be read are left out.</param>
    public delegate void ReceivedMailCallback(bool success, List<Message> mail);

    /// <param name="message">Empty after a failure; null: it can't be read.</param>
    public delegate void ReceivedMessageCallback(bool success, Message? message);

    public delegate void DeleteMessageCallback(bool success, string messageKey);

    public delegate void BulkDeleteMessagesCallback(bool success);

    public delegate void ConsumeActionCallback(bool success, string messageKey, string action);

    /// <param name="unresolvedRecipients">All of them, if the service doesn't know one; else null.</param>
    public delegate void SendMessageCallback(bool success, IReadOnlyList<string>? unresolvedRecipients);

    public delegate void ProcessAutomaticCallback(bool success);

    public enum AutomaticResult
    {
        /// <summary>It isn't for the game, or nobody here knows what it asks for.</summary>
        NotHandled,
        Handled,

        /// <summary>It is worth another try.</summary>
        Error,
    }

    public string AppID { get; private set; } = "";

    private static string ServerBaseURL => ClientConfig.Instance.GetQuorvaneURL(MAILBOX_SERVICE);

    public void Initialize()
    {
        Runnable.Stop(ROUTINE);
        AppID = ClientConfig.Instance.Get(ClientConfig.APP_ID);
        m_automaticCallback = null;
    }

    /// <param name="filter">A JSON object of what they must hold; empty: any.</param>
    /// <param name="includeContent">Else only what a list shows.</param>
    /// <param name="includeAutomatic">Also those for the game itself.</param>
    public void GetMail(
        ReceivedMailCallback? callback, string filter, bool onlyUnread, bool onlyHighPriority, bool includeContent, bool includeAutomatic,
        bool markAllRead)
    {
        List<(string, string)> fields = [];
        if (!includeContent)
            fields.Add(("include", DEFAULT_INCLUDES));
        if (filter.Length > 0)
            fields.Add(("filter", filter));
        fields.Add(("showUnreadOnly", onlyUnread ? "true" : "false"));
        if (onlyHighPriority)
            fields.Add(("priority", "high"));
        if (markAllRead)
            fields.Add(("markAsRead", "true"));
        Ask("getMessagesV2", fields, answer =>
        {
            var mail = (answer?["result"] as JArray)?.OfType<JObject>().Select(Message.CreateMessageFromJson).OfType<Message>()
                .Where(message => includeAutomatic || message.Category != Message.AUTOMATIC_CATEGORY);
            callback?.Invoke(answer?.Status() == RestStatus.OK, answer?.Status() == RestStatus.OK ? [.. mail ?? []] : []);
        });
    }

    public void GetMessage(ReceivedMessageCallback? callback, string messageKey) => Ask("getMessage", [("messageKey", messageKey)], answer =>
    {
        if (answer?.Status() != RestStatus.OK)
        {
            callback?.Invoke(false, new());
            return;
        }
        var message = answer["result"] is JObject found ? Message.CreateMessageFromJson(found) : null;
        message?.Key = messageKey;
        callback?.Invoke(message is not null, message);
    });

    public void DeleteMessage(Message message, DeleteMessageCallback? callback = null) => DeleteMessage(message.Key ?? "", callback);

    public void DeleteMessage(string messageKey, DeleteMessageCallback? callback = null) =>
        Tell("deleteMessage", [("messageKey", messageKey)], success => callback?.Invoke(success, messageKey));

    public void BulkDeleteMessages(IEnumerable<Message> messages, BulkDeleteMessagesCallback? callback = null) =>
        BulkDeleteMessages(messages.Select(message => message.Key ?? ""), callback);

    public void BulkDeleteMessages(IEnumerable<string> messageKeys, BulkDeleteMessagesCallback? callback = null) =>
        Tell("bulkDelete", [("messageKeys", string.Join(',', messageKeys))], success => callback?.Invoke(success));

    /// <summary>One of its attachments has been carried out.</summary>
    public void ConsumeAction(Message message, string actionType, ConsumeActionCallback? callback = null)
    {
        var key = message.Key ?? "";
        Tell("confirmAction", [("messageKey", key), ("confirm", actionType)], success => callback?.Invoke(success, key, actionType));
    }

    /// <param name="to">The ids of players' handles.</param>
    public void SendMessage(Message message, IReadOnlyList<string> to, SendMessageCallback? callback)
    {
        List<(string, string)> fields =
        [
            ("authenticator", "ANONYMOUS"), ("recipientAccountIds", string.Join(',', to)), ("data", message.GetJSONForSend()),
        ];
        if (message.GetPushNotificationMessageID(AppID) is { Length: > 0 } noticeID)
            fields.AddRange([("pnMessageId", noticeID), ("pnTokens", message.GetPushNotificationReplacements()!)]);
        Ask("sendMessage", fields, answer =>
            callback?.Invoke(answer?.Status() == RestStatus.OK, answer?.Status() == UNRESOLVED_RECIPIENTS ? to : null));
    }

    public void AddAutomaticActionHandler(string actionType, AttachmentHandler handler)
    {
        m_automaticHandlers.TryAdd(actionType, []);
        m_automaticHandlers[actionType].Add(handler);
    }

    public void ClearAutomaticActionHandlers(string actionType) => m_automaticHandlers.Remove(actionType);

    /// <summary>Does what a message asks of the game, and then has it deleted.</summary>
    public AutomaticResult HandleAutomaticMessage(Message message)
    {
        if (message.Attachments is null || message.Category != Message.AUTOMATIC_CATEGORY)
            return AutomaticResult.NotHandled;

        var (isUnknown, hasFailed) = (false, false);
        foreach (var attachment in message.Attachments.Where(attachment => !attachment.Consumed))
        {
            if (!m_automaticHandlers.TryGetValue(attachment.Action ?? "", out var handlers))
                isUnknown = true;
            else if (!handlers.TrueForAll(handler => handler(attachment)))
                hasFailed = true;
            else if (handlers.Count > 0)
                ConsumeAction(message, attachment.Action!);
        }
        if (hasFailed)
            return AutomaticResult.Error;
        if (isUnknown)
            return AutomaticResult.NotHandled;
        DeleteMessage(message);
        return AutomaticResult.Handled;
    }

    /// <summary>Fetches and handles all that is meant for the game itself.</summary>
    /// <returns>False: it is under way already.</returns>
    public bool ProcessAutomaticMail(ProcessAutomaticCallback? callback)
    {
        if (callback is null || m_automaticCallback is not null)
            return false;
        m_automaticCallback = callback;
        var filter = new JObject { ["category"] = Message.AUTOMATIC_CATEGORY }.ToString(Newtonsoft.Json.Formatting.None);
        GetMail((success, mail) =>
        {
            var results = mail.ConvertAll(HandleAutomaticMessage);
            var waiting = m_automaticCallback;
            m_automaticCallback = null;
            waiting?.Invoke(success && !results.Contains(AutomaticResult.Error));
        }, filter, onlyUnread: false, onlyHighPriority: false, includeContent: true, includeAutomatic: true, markAllRead: false);
        return true;
    }

    protected override void OnCreateInstance() => AddAutomaticActionHandler(ACTION_LOG_LEVEL, HandleLogLevel);

    /// <summary>The service wants to hear more, or less, of what this device logs.</summary>
    private static bool HandleLogLevel(Attachment attachment)
    {
        if (Logger.FindReactor(LogNetworkReactor.NAME) is not LogNetworkReactor reactor)
            return false;
        attachment.JSON?.ForEach(wish => reactor.AddPersistedLogLevel(wish));
        return true;
    }

    private static void Tell(string method, List<(string, string)> fields, Action<bool> callback) =>
        Ask(method, fields, answer => callback(answer?.Status() == RestStatus.OK));

    private static void Ask(string method, List<(string, string)> fields, Action<JObject?> onAnswer) =>
        Runnable.Run(AskCR(method, fields, onAnswer), ROUTINE);

    /// <param name="onAnswer">Gets null if there was none.</param>
    private static IEnumerator AskCR(string method, List<(string, string)> fields, Action<JObject?> onAnswer)
    {
        using var request = WWWManager.RequestContentsWithTransaction(
            ServerBaseURL + method, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), .. fields]));
        yield return request;
        onAnswer(request.Status == WWWManager.Status.Success ? request.Json : null);
    }
}
