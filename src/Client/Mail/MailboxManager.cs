using Platform.Mailbox;
using Platform.MailboxService;

namespace MORV.Client;

/// <summary>Holds the player's mailbox, and keeps it up to date.</summary>
public abstract partial class MailboxManager : MonoSingleton<MailboxManager>, IMailboxManager
{
    private const string MAIL_CHECK = "RecurringMailCheck";

    // Filled by the layout.
    private readonly bool m_showFriendRequestsInMailbox, m_showSocialGiftsInMailbox;
    private readonly LocalizationText m_msgTextFriendRequest = null!, m_msgTextGeneric = null!, m_msgTextGift = null!;
    private readonly LocalizationText m_msgTextNetworkUnavailable = null!, m_msgTextSocialGift = null!;
    private readonly float m_mailCheckInterval = 10;

    /// <summary>By key, in the order of their arrival.</summary>
    private readonly OrderedDictionary<string, MessageData> m_mail = [];

    /// <summary>Those that can't be dealt with yet. They are tried again after each download.</summary>
    private readonly List<Message> m_pendingMessages = [];

    /// <summary>The keys of those that were taken away here. A download that the service answered before may still bring them.</summary>
    private readonly HashSet<string> m_gone = [];

    /// <summary>By the id of their handle; null until they are loaded.</summary>
    private readonly Dictionary<string, IAuthUser?> m_senders = [];

    private RecurringWebRequest? m_recurringMailCheck;

    /// <summary>The download that is under way. An answer to any other is dropped.</summary>
    private object? m_download;

    /// <summary>All have been marked.</summary>
    public event Action? OnMailRead;

    /// <summary>A download is merged.</summary>
    public event Action? OnMailRetrieved;

    /// <summary>With its key: it has left the mailbox, in whatever way.</summary>
    public event Action<string>? OnMessageDeleted;

    /// <summary>The keys of those that the player has read; null while that isn't known.</summary>
    public abstract IReadOnlyList<string>? ViewedMail { get; set; }

    public MailFactory MailFactory { get; private set; } = null!;

    /// <summary>The next download asks only for what is new.</summary>
    public bool CheckNewMailOnly { get; set; }

    public IReadOnlyCollection<MessageData> Mail => m_mail.Values;
    public bool HasMail => m_mail.Count > 0;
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

    /// <summary>Forgets the player. What is still under way for them is dropped.</summary>
    public void Flush()
    {
        m_mail.Clear();
        m_senders.Clear();
        m_pendingMessages.Clear();
        m_gone.Clear();
        (m_download, CheckNewMailOnly) = (null, false);
    }

    /// <summary>Now, and from then on again and again.</summary>
    public void DownloadMail()
    {
        m_recurringMailCheck ??= new(m_mailCheckInterval * 1000, CheckMail, MAIL_CHECK);
        m_recurringMailCheck.Start();
    }

    public void PauseMailCheck() => m_recurringMailCheck?.Stop();

    public void ResumeMailCheck() => DownloadMail();

    public IAuthUser? GetSender(string? userID) => string.IsNullOrEmpty(userID) ? null : m_senders.GetValueOrDefault(userID);

    /// <summary>Nothing changes if its key is there already.</summary>
    public void AddMessage(MessageData? message, IAuthUser? sender)
    {
        if (message is null || !m_mail.TryAdd(message.Key, message) || string.IsNullOrEmpty(message.Sender))
            return;
        m_senders[message.Sender] = sender;
    }

    /// <summary>Takes a message out of the mailbox, and does what it offers.</summary>
    /// <param name="silent">The player hasn't asked for it, and is told of no failure.</param>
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

    /// <summary>The player doesn't want it, or its time is up.</summary>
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
    /// Has the service grant what lies in a message. If that fails, the message comes back; if only the answer got lost, its gifts
    /// are the player's, and come with their data.
    /// </summary>
    public void CollectFromService(OnlineMessage message, Action<List<DisplayInfo>> onReceived)
    {
        m_gone.Add(message.Key);
        CoreManagers.FindManager<IMailboxServiceManager>()?.CollectMailMessage(message.Key, onReceived, isAnswerLost =>
        {
            BringBack([message.Key]);

            // What the player hasn't asked for may be refused without a word.
            if (isAnswerLost || !message.IsHidden())
                ServiceManager.ShowErrorMessage(
                    PlayerDataResponseStatus.ServerResponseNull, nameof(CollectFromService), PlayerDataManager.Instance.ForcePlayerDataReload);
        });
    }

    public void MarkAllAsRead()
    {
        ViewedMail = [.. m_mail.Values.Where(message => !message.IsHidden()).Select(message => message.Key)];
        OnMailRead?.Invoke();
    }

    /// <summary>The player has received what lay in a message.</summary>
    public virtual void NotifyGiftsReceived(List<DisplayInfo> received)
    {
    }

    public abstract void DisplayMessage(LocalizationText message);

    /// <summary>Something has arrived while the player is here.</summary>
    protected virtual void OnNewMail()
    {
    }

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
    /// The service still holds what was taken away here in vain. A download that is under way asked only for what is new, so its
    /// answer is dropped: the next one brings that as well.
    /// </summary>
    private void BringBack(IEnumerable<string> keys)
    {
        m_gone.ExceptWith(keys);
        (m_download, CheckNewMailOnly) = (null, false);
    }

    private IEnumerator CheckMail()
    {
        // The request belongs to this routine, or the service's wishes for its pace wouldn't reach it.
        StartDownload();
        yield return null;
    }

    private void StartDownload()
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

    private void ProcessDownloadedMessages(bool success, List<Message> messages)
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
        LoadSenders(() =>
        {
            MailFactory.CollectAutomaticMessages();
            OnMailRetrieved?.Invoke();
            if (hasNew && !isFirst)
                OnNewMail();
        });
    }

    /// <param name="data">Null: the game has dealt with it by itself.</param>
    /// <returns>False: it has to be tried again.</returns>
    private bool ProcessMessage(Message message, out MessageData? data)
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

    private void Keep(MessageData message)
    {
        m_mail[message.Key] = message;
        if (!string.IsNullOrEmpty(message.Sender))
            m_senders.TryAdd(message.Sender, null);
    }

    private void LoadSenders(Action onLoadComplete)
    {
        if (m_senders.Count == 0 || CoreManagers.FindManager<IUserManager>() is not { } users)
        {
            onLoadComplete();
            return;
        }
        var player = LoginIDs.CID;
        users.LoadUsers<IAuthUser>([.. m_senders.Keys], loaded =>
        {
            if (player != LoginIDs.CID)
                return;
            foreach (var user in loaded)
                m_senders[user.ID] = user;
            onLoadComplete();
        });
    }
}
