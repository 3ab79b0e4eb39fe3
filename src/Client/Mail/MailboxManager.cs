using Platform.Mailbox;
using Platform.MailboxService;

namespace MORV.Client;

/// <summary>Holds the player's mailbox, and keeps it up to date.</summary>
public abstract partial class MailboxManager : MonoSingleton<MailboxManager>, IMailboxManager
{
    /// <summary>In seconds.</summary>
    public const float NEW_MAIL_CHECK_TIMER = 10;

    private const string MAIL_CHECK = "RecurringMailCheck";

    [FromLayout] private readonly bool m_showFriendRequestsInMailbox, m_showSocialGiftsInMailbox;
    [FromLayout] private readonly LocalizationText m_msgTextFriendRequest = null!, m_msgTextGeneric = null!, m_msgTextGift = null!;
    [FromLayout] private readonly LocalizationText m_msgTextNetworkUnavailable = null!, m_msgTextSocialGift = null!;
    [FromLayout] private readonly float m_mailCheckInterval = NEW_MAIL_CHECK_TIMER;

    /// <summary>The messages by key, in the order in which they arrived.</summary>
    private readonly OrderedDictionary<string, MessageData> m_mail = [];

    /// <summary>Messages that can't be processed yet. They are tried again after each download.</summary>
    private readonly List<Message> m_pendingMessages = [];

    /// <summary>The keys of messages that were removed here. A download that was already under way may still contain them.</summary>
    private readonly HashSet<string> m_gone = [];

    /// <summary>The senders by the id of their handle. A sender is null until it is loaded.</summary>
    private readonly Dictionary<string, IAuthUser?> m_senders = [];

    private RecurringWebRequest? m_recurringMailCheck;

    /// <summary>Identifies the download that is under way. The results of any other are ignored.</summary>
    private object? m_download;

    /// <summary>Raised when all messages have been marked as read.</summary>
    public event Action? OnMailRead;

    /// <summary>Raised when the messages of a download have been added.</summary>
    public event Action? OnMailRetrieved;

    /// <summary>Raised with the key of a message that has left the mailbox, for whatever reason.</summary>
    public event Action<string>? OnMessageDeleted;

    /// <summary>The keys of the messages that the player has read. Null as long as they aren't known.</summary>
    public abstract IReadOnlyList<string>? ViewedMail { get; set; }

    public MailFactory MailFactory { get; set; } = null!;

    /// <summary>Whether the next download requests only new messages.</summary>
    public bool CheckNewMailOnly { get; set; }

    public IReadOnlyCollection<MessageData> Mail => m_mail.Values;
    [PublicAPI] public bool HasMail => m_mail.Count > 0;
    public bool HasUnreadMail => m_mail.Values.Any(message => !message.IsHidden() && ViewedMail?.Contains(message.Key) != true);

    public LocalizationText MsgTextFriendRequest => m_msgTextFriendRequest;
    public LocalizationText MsgTextGeneric => m_msgTextGeneric;
    public LocalizationText MsgTextGift => m_msgTextGift;
    public LocalizationText MsgTextSocialGift => m_msgTextSocialGift;
    public bool ShowFriendRequestsInMailbox => m_showFriendRequestsInMailbox;
    public bool ShowSocialGiftsInMailbox => m_showSocialGiftsInMailbox;

    public void Init()
    {
        Flush();
        MailboxClient.Instance.Initialize();
        DownloadMail();
        OnBlockListUpdated();
        OnFriendListUpdated();
        OnFriendRequestsUpdated();
    }

    /// <summary>Removes all data of the current player, and ignores the results of requests that are still under way.</summary>
    public void Flush()
    {
        m_mail.Clear();
        m_senders.Clear();
        m_pendingMessages.Clear();
        m_gone.Clear();
        m_download = null;
        CheckNewMailOnly = false;
    }

    /// <summary>Downloads the mailbox now, and then at regular intervals.</summary>
    public void DownloadMail()
    {
        m_recurringMailCheck ??= new(m_mailCheckInterval * 1000, CheckMail, MAIL_CHECK);
        m_recurringMailCheck.Start();
    }

    [PublicAPI]
    public void PauseMailCheck() => m_recurringMailCheck?.Stop();

    [PublicAPI]
    public void ResumeMailCheck() => DownloadMail();

    public IEnumerator CheckMail()
    {
        // The request must be started by this routine, otherwise the polling interval that the service asks for wouldn't apply to it.
        StartDownload();
        yield return null;
    }

    public void StartDownload()
    {
        if (m_download is not null)
            return;
        var download = m_download = new();
        MailboxClient.Instance.GetMail((success, messages) =>
        {
            if (download != m_download)
                return;
            m_download = null;
            ProcessDownloadedMessages(success, messages);
        }, filter: "", CheckNewMailOnly, onlyHighPriority: false, includeContent: true, includeAutomatic: true, markAllRead: true);
    }

    public void ProcessDownloadedMessages(bool success, List<Message> messages)
    {
        var isFirst = !CheckNewMailOnly;
        CheckNewMailOnly = success;
        if (!success)
            return;

        List<Message> all = [.. messages, .. m_pendingMessages];
        m_pendingMessages.Clear();
        var hasNew = false;
        foreach (var message in all.Where(message => !m_gone.Contains(message.Key ?? "")))
        {
            if (!ProcessMessage(message, out var data))
            {
                m_pendingMessages.Add(message);
            }
            else if (data is not null)
            {
                hasNew |= !data.IsHidden() && !m_mail.ContainsKey(data.Key);
                Keep(data);
            }
        }
        LoadSenders(m_senders, () =>
        {
            OnSendersLoaded();
            if (hasNew && !isFirst)
                OnNewMail();
        });
    }

    /// <param name="data">Null if the game has already carried the message out.</param>
    /// <returns>False if the message has to be tried again.</returns>
    public bool ProcessMessage(Message message, out MessageData? data)
    {
        data = null;
        switch (MailboxClient.Instance.HandleAutomaticMessage(message))
        {
            case MailboxClient.AutomaticResult.Handled:
                return true;
            case MailboxClient.AutomaticResult.Error:
                return false;
            default:
                return (data = MailFactory.ExtractMessageData(message)) is not null;
        }
    }

    /// <summary>Loads the users whose ids are the keys.</summary>
    public void LoadSenders(Dictionary<string, IAuthUser?> senders, Action onLoadComplete)
    {
        if (senders.Count == 0 || CoreManagers.FindManager<IUserManager>() is not { } users)
        {
            onLoadComplete();
            return;
        }
        var player = LoginIDs.CID;
        users.LoadUsers<IAuthUser>([.. senders.Keys], loaded =>
        {
            if (player != LoginIDs.CID)
                return;
            foreach (var user in loaded)
                senders[user.ID] = user;
            onLoadComplete();
        });
    }

    public void OnSendersLoaded()
    {
        MailFactory.CollectAutomaticMessages();
        OnMailRetrieved?.Invoke();
    }

    public IAuthUser? GetSender(string? userID) => string.IsNullOrEmpty(userID) ? null : m_senders.GetValueOrDefault(userID);

    /// <summary>Adds a message. Does nothing if there already is one with the same key.</summary>
    public void AddMessage(MessageData? message, IAuthUser? sender)
    {
        if (message is null || !m_mail.TryAdd(message.Key, message) || string.IsNullOrEmpty(message.Sender))
            return;
        m_senders[message.Sender] = sender;
    }

    /// <summary>Removes a message from the mailbox, and carries it out.</summary>
    /// <param name="silent">True if the player didn't ask for this, so that failures aren't reported.</param>
    public void CollectMessage(string key, bool silent, Action<bool>? onCollected = null)
    {
        if (!m_mail.TryGetValue(key, out var message))
        {
            onCollected?.Invoke(false);
            return;
        }
        RemoveMessage(key, success =>
        {
            if (success)
                message.Collect();
            else if (!silent)
                DisplayMessage(m_msgTextNetworkUnavailable);
            onCollected?.Invoke(success);
        });
    }

    /// <summary>Deletes a message that the player doesn't want, or that has expired.</summary>
    public void DeleteMessage(string key, Action<bool>? onDeleted = null)
    {
        m_mail.GetValueOrDefault(key)?.OnDelete();
        RemoveMessage(key, onDeleted);
    }

    public void RemoveMessage(string key, Action<bool>? onDeleted = null)
    {
        if (!m_mail.Remove(key, out var message))
        {
            onDeleted?.Invoke(false);
            return;
        }
        OnMessageDeleted?.Invoke(key);
        m_gone.Add(key);
        message.Purge(success =>
        {
            if (!success)
                BringBack([key]);
            onDeleted?.Invoke(success);
        });
    }

    public void BulkDeleteMessages(IEnumerable<string> keys, Action<bool>? onDeleted = null)
    {
        var wanted = keys.ToHashSet();
        var messages = m_mail.Values.Where(message => wanted.Contains(message.Key)).ToList();
        foreach (var message in messages)
        {
            message.OnDelete();
            m_mail.Remove(message.Key);
            OnMessageDeleted?.Invoke(message.Key);
        }
        List<string> online = [.. messages.OfType<OnlineMessage>().Select(message => message.Key)];
        if (online.Count == 0)
        {
            onDeleted?.Invoke(messages.Count > 0);
            return;
        }
        m_gone.UnionWith(online);
        MailboxClient.Instance.BulkDeleteMessages(online, success =>
        {
            if (!success)
                BringBack(online);
            onDeleted?.Invoke(success);
        });
    }

    /// <summary>
    /// Makes the service grant a message's gifts. If that fails, the message reappears. If only the response was lost, the gifts have been
    /// granted, and appear when the player's data is reloaded.
    /// </summary>
    public void CollectFromService(OnlineMessage message, Action<List<DisplayInfo>> onReceived)
    {
        m_gone.Add(message.Key);
        CoreManagers.FindManager<IMailboxServiceManager>()?.CollectMailMessage(message.Key, onReceived, isAnswerLost =>
        {
            BringBack([message.Key]);

            // Rejections of hidden messages aren't shown, because the player didn't ask for them.
            if (isAnswerLost || !message.IsHidden())
                ServiceManager.ShowErrorMessage(
                    PlayerDataResponseStatus.ServerResponseNull, nameof(CollectFromService), PlayerDataManager.Instance.ForcePlayerDataReload);
        });
    }

    [PublicAPI]
    public void MarkAllAsRead()
    {
        ViewedMail = [.. m_mail.Values.Where(message => !message.IsHidden()).Select(message => message.Key)];
        OnMailRead?.Invoke();
    }

    /// <summary>Called when the player has received a message's gifts.</summary>
    /// <param name="displayList">What the gifts have brought.</param>
    public virtual void NotifyGiftsReceived(string? title, string? body, IReadOnlyList<MailboxGift> gifts, List<DisplayInfo> displayList)
    {
    }

    public abstract void DisplayMessage(LocalizationText message);

    /// <summary>Called when a message has arrived during the game, rather than with the first download.</summary>
    protected virtual void OnNewMail()
    {
    }

    [PublicAPI]
    protected static MailboxManager? CreateSingleton() =>
        AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Mail/MailboxManager"))?.Get<MailboxManager>();

    protected override void OnCreateInstance() =>
        MailFactory = (MailFactory)Activator.CreateInstance(SingletonDerivationHelper.FindDerivedType(typeof(MailFactory)))!;

    protected override void OnActivated()
    {
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnBlockListUpdated), OnBlockListUpdated);
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnFriendListUpdated), OnFriendListUpdated);
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnFriendRequestsUpdated), OnFriendRequestsUpdated);
    }

    /// <summary>
    /// Restores messages that were removed here, but not by the service. The next download requests all messages again. The results of one
    /// that is under way are ignored, because it only requested new ones.
    /// </summary>
    private void BringBack(IEnumerable<string> keys)
    {
        m_gone.ExceptWith(keys);
        m_download = null;
        CheckNewMailOnly = false;
    }

    private void Keep(MessageData message)
    {
        m_mail[message.Key] = message;
        if (!string.IsNullOrEmpty(message.Sender))
            m_senders.TryAdd(message.Sender, null);
    }
}
