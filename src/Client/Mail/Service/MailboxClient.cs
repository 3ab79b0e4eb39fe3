using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>Communicates with the service's mailbox, and carries out the messages that are meant for the game itself.</summary>
/// <remarks>Requests that were started before <see cref="Initialize"/> still complete, and call back.</remarks>
public sealed class MailboxClient : Singleton<MailboxClient>
{
    public const string ACTION_LOG_LEVEL = "logLevel";

    private const string ROUTINE = nameof(MailboxClient);

    /// <summary>The fields that are requested if the messages' contents aren't needed.</summary>
    private const string DEFAULT_INCLUDES = "category,priority,messageKey,subject,icon,sender,daysUntilExpiration,expirationTime";

    private const int UNRESOLVED_RECIPIENTS = 212;

    private readonly Dictionary<string, List<AttachmentHandler>> m_automaticHandlers = [];
    private ProcessAutomaticCallback? m_automaticCallback;

    /// <returns>Whether the attachment could be carried out.</returns>
    public delegate bool AttachmentHandler(Attachment attachment);

    /// <param name="mail">The messages, without those that can't be read.</param>
    public delegate void ReceivedMailCallback(bool success, List<Message> mail);

    /// <param name="message">An empty message if the request failed, or null if the message can't be read.</param>
    public delegate void ReceivedMessageCallback(bool success, Message? message);

    public delegate void DeleteMessageCallback(bool success, string messageKey);

    public delegate void BulkDeleteMessagesCallback(bool success);

    public delegate void ConsumeActionCallback(bool success, string messageKey, string action);

    /// <param name="unresolvedRecipients">All recipients if the service doesn't know one of them, otherwise null.</param>
    public delegate void SendMessageCallback(bool success, IReadOnlyList<string>? unresolvedRecipients);

    public delegate void ProcessAutomaticCallback(bool success);

    public enum AutomaticResult
    {
        /// <summary>The message isn't meant for the game, or has an action that nobody handles.</summary>
        NotHandled,
        Handled,

        /// <summary>The message should be tried again.</summary>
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

    /// <param name="filter">A JSON object with the fields that the messages must have. Empty for any message.</param>
    /// <param name="includeContent">If false, only the fields for a list are requested.</param>
    /// <param name="includeAutomatic">Whether to include messages for the game itself.</param>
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

    [PublicAPI]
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

    [PublicAPI]
    public void BulkDeleteMessages(IEnumerable<Message> messages, BulkDeleteMessagesCallback? callback = null) =>
        BulkDeleteMessages(messages.Select(message => message.Key ?? ""), callback);

    public void BulkDeleteMessages(IEnumerable<string> messageKeys, BulkDeleteMessagesCallback? callback = null) =>
        Tell("bulkDelete", [("messageKeys", string.Join(',', messageKeys))], success => callback?.Invoke(success));

    /// <summary>Tells the service that one of the message's attachments has been carried out.</summary>
    public void ConsumeAction(Message message, string actionType, ConsumeActionCallback? callback = null)
    {
        var key = message.Key ?? "";
        Tell("confirmAction", [("messageKey", key), ("confirm", actionType)], success => callback?.Invoke(success, key, actionType));
    }

    /// <param name="to">The ids of the recipients' handles.</param>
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

    /// <inheritdoc cref="SendMessage(Message, IReadOnlyList{string}, SendMessageCallback?)"/>
    public void SendMessage(Message message, string to, SendMessageCallback? callback) => SendMessage(message, [to], callback);

    public void AddAutomaticActionHandler(string actionType, AttachmentHandler handler)
    {
        m_automaticHandlers.TryAdd(actionType, []);
        m_automaticHandlers[actionType].Add(handler);
    }

    [PublicAPI]
    public void ClearAutomaticActionHandlers(string actionType) => m_automaticHandlers.Remove(actionType);

    /// <summary>Carries out the actions of a message for the game itself, and then deletes the message.</summary>
    public AutomaticResult HandleAutomaticMessage(Message message)
    {
        if (message.Attachments is null || message.Category != Message.AUTOMATIC_CATEGORY)
            return AutomaticResult.NotHandled;

        var isUnknown = false;
        var hasFailed = false;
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

    /// <summary>Downloads and handles all messages that are meant for the game itself.</summary>
    /// <returns>False if this is already under way, or if there is no callback.</returns>
    [PublicAPI]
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

    /// <summary>Changes which log entries this device sends to the service.</summary>
    public static bool HandleLogLevel(Attachment attachment)
    {
        if (Logger.FindReactor(LogNetworkReactor.NAME) is not LogNetworkReactor reactor)
            return false;
        attachment.JSON?.ForEach(wish => reactor.AddPersistedLogLevel(wish));
        return true;
    }

    protected override void OnCreateInstance() => AddAutomaticActionHandler(ACTION_LOG_LEVEL, HandleLogLevel);

    private static void Tell(string method, List<(string, string)> fields, Action<bool> callback) =>
        Ask(method, fields, answer => callback(answer?.Status() == RestStatus.OK));

    private static void Ask(string method, List<(string, string)> fields, Action<JObject?> onAnswer) =>
        Runnable.Run(AskCR(method, fields, onAnswer), ROUTINE);

    /// <param name="onAnswer">Receives null if there was no response.</param>
    private static IEnumerator AskCR(string method, List<(string, string)> fields, Action<JObject?> onAnswer)
    {
        using var request = WWWManager.RequestContentsWithTransaction(
            ServerBaseURL + method, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), .. fields]));
        yield return request;
        onAnswer(request.Status == WWWManager.Status.Success ? request.Json : null);
    }
}
