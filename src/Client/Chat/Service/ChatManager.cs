using System.Globalization;

namespace Platform.Chat;

/// <summary>Polls channels and private messages, and keeps the latest messages and which of them the player hasn't seen.</summary>
public abstract partial class ChatManager : MonoSingleton<ChatManager>
{
    public const int MINUTES_PER_DAY = 1440;

    protected static readonly LogSubSystem LOG = LogSubSystem.Create(nameof(ChatManager));

    private static bool sm_displayingErrorUI;

    // Filled by the layout.
    [FromLayout] private readonly List<ChatErrorMessage> m_chatErrorMessages = [];
    [FromLayout] private readonly LocalizationText m_defaultChatErrorMessage = new();

    private readonly MessageComparer m_comparer = new();
    private readonly List<ChannelEntry> m_pollingChannels = [];
    private readonly List<int> m_seenMessagesWork = [];

    /// <summary>
    /// The polling intervals, by channel, of the channels that were stopped because the service disabled the chat. They are resumed
    /// afterwards.
    /// </summary>
    private readonly Dictionary<string, float> m_interruptedChannels = [];

    private bool m_disabled;
    private string m_cid = "";

    static ChatManager() => AppStatics.OnReset(() =>
    {
        sm_displayingErrorUI = false;
        OnUpdatedMessages = null;
        OnMessagesSeen = null;
        OnMessageSendFailed = null;
        OnDisconnectedFromChat = null;
        OnSystemEnabledChanged = null;
    });

    /// <summary>Raised when a channel's messages have been updated, with its name.</summary>
    public static event Action<string>? OnUpdatedMessages;

    /// <summary>Raised when the player has seen a channel's messages, with its name.</summary>
    public static event Action<string>? OnMessagesSeen;

    /// <summary>Raised when the player's message couldn't be sent, with the name of its channel.</summary>
    public static event Action<string>? OnMessageSendFailed;

    /// <summary>Raised when the player turns out not to be a member of a channel, with its name.</summary>
    public static event Action<string>? OnDisconnectedFromChat;

    /// <summary>Raised with the new value of <see cref="IsDisabled"/>.</summary>
    [PublicAPI] public static event Action<bool>? OnSystemEnabledChanged;

    /// <summary>How many days of past messages are loaded when a channel is started.</summary>
    public abstract int ChatHistoryDays { get; }

    /// <summary>The limit for each channel.</summary>
    public abstract int MaxChatMessagesShown { get; }

    /// <summary>In seconds; 0 if private messages aren't polled.</summary>
    public abstract float PrivateChatPollingDelay { get; }

    /// <summary>Whether the unfiltered texts are loaded too.</summary>
    public virtual bool DownloadUnfilteredMessages => false;

    /// <summary>Whether the service has disabled the chat.</summary>
    public bool IsDisabled
    {
        get => m_disabled;
        private set
        {
            if (m_disabled == value)
                return;
            m_disabled = value;
            if (!value)
                ResumeInterruptedChannels();
            OnSystemEnabledChanged?.Invoke(value);
        }
    }

    [PublicAPI] public bool CurrentlyPollingChannels => m_pollingChannels.Count > 0;

    /// <summary>Identifies a message. The hashes are also stored on the device, so never change how they are computed.</summary>
    public static int GetMessageHash(Message message) =>
        HashAlgorithms.DJBHash(message.Text + message.CreateTime.ToString("r", CultureInfo.InvariantCulture));

    public static string SanitizeMessage(string text) => text.Replace("$", "$$");

    public static string DesanitizeMessage(string text) => text.Replace("$$", "$");

    [PublicAPI]
    public virtual void Initialize()
    {
        Client.Instance.Initialize();

        // The service answers nobody before the login, so in this case polling starts with the login.
        if (LoginIDs.SessionHeaders is null)
            return;
        m_cid = LoginIDs.CID;
        RestartPrivateChatPolling();
    }

    /// <param name="list">Receives the stored hashes of the messages in this channel that the player has seen.</param>
    public abstract void GetSeenChatMessages(string channel, List<int> list);

    public abstract void SetSeenChatMessages(string channel, List<int> list);

    /// <returns>Whether the message is shown.</returns>
    public abstract bool ShowErrorUI(LocalizationText? text, MadlibBlock madlibs, Action onClose);

    public void SendMessageToChannel(string? channel, string text)
    {
        if (FindEntry(channel) is { } entry)
            SendMessageInternal(entry, SanitizeMessage(text), isSystemMessage: false);
        else if (!string.IsNullOrEmpty(channel))
            OnMessageSendFailed?.Invoke(channel);
    }

    public void SendMessageToPlayer(string playerID, string text) =>
        Client.Instance.PostMessage(null, playerID, SanitizeMessage(text), isSystemMessage: false, (success, status, _, _) =>
        {
            if (!success)
                HandleChatError(null, status);
        });

    /// <param name="list">Receives the messages, oldest first.</param>
    public void GetMessagesForChannel(string? channel, List<Message> list)
    {
        list.Clear();
        list.AddRange(FindEntry(channel ?? "")?.CurrentMessages ?? []);
    }

    /// <summary>Whether the channel has been polled. Only then does an empty list mean that nobody has written anything.</summary>
    public bool IsChannelKnown(string? channel) => FindEntry(channel) is { IsKnown: true };

    public int GetUnseenMessageCountForChannel(string? channel) => FindEntry(channel)?.UnseenMessages.Count ?? 0;

    public void MarkAllMessagesSeen(string? channel)
    {
        if (FindEntry(channel) is not { } entry)
            return;
        m_seenMessagesWork.Clear();
        m_seenMessagesWork.AddRange(entry.CurrentHashes);
        entry.UnseenMessages.Clear();
        SetSeenChatMessages(entry.Channel, m_seenMessagesWork);
        OnMessagesSeen?.Invoke(entry.Channel);
    }

    public LocalizationText GetLocalizationTextForError(ChatError code) =>
        m_chatErrorMessages.Find(entry => entry.m_errorCode == code)?.m_errorMessage ?? m_defaultChatErrorMessage;

    public MadlibBlock GetMadlibBlockForError(ChatError code) => MadlibBlock.With("ERRID", (int)code);

    protected ChannelEntry? FindEntry(string? channel) => m_pollingChannels.Find(entry => entry.Channel == channel);

    /// <summary>Sends a message. It is shown once a poll returns it.</summary>
    protected void SendMessageInternal(ChannelEntry entry, string text, bool isSystemMessage) =>
        Client.Instance.PostMessage(entry.Channel, null, text, isSystemMessage, (success, status, _, _) =>
        {
            if (success)
                return;
            OnMessageSendFailed?.Invoke(entry.Channel);
            HandleChatError(entry, status);
        });

    /// <param name="entry">Null if the error is about a private message.</param>
    protected void HandleChatError(ChannelEntry? entry, int status)
    {
        var code = (ChatError)status;
        if (code == ChatError.UNKNOWN)
        {
            OnNetworkError();
            return;
        }
        OnChatError(code);
        if (code == ChatError.DISABLED && !IsDisabled)
        {
            // Private messages are still polled: the next successful answer enables the chat again.
            foreach (var stopped in m_pollingChannels.Where(channel => channel.Channel.Length > 0))
                m_interruptedChannels[stopped.Channel] = stopped.PollingDelay;
            StopPollingAllChannels();
            IsDisabled = true;
        }
        else if (code == ChatError.NOT_CHANNEL_MEMBER && entry is not null)
        {
            StopPollingChannel(entry, remove: true);
            OnDisconnectedFromChat?.Invoke(entry.Channel);
        }
    }

    protected virtual void OnNetworkError()
    {
    }

    protected virtual void OnChatError(ChatError error)
    {
        if (error != ChatError.DISABLED && !sm_displayingErrorUI)
        {
            sm_displayingErrorUI = ShowErrorUI(
                GetLocalizationTextForError(error), GetMadlibBlockForError(error), () => sm_displayingErrorUI = false);
        }
    }

    protected override void OnActivated()
    {
        LoginClient.Instance.OnLogin += OnLogin;
        ClientSocial.OnAuthenticatorsUpdated += OnAuthenticatorsUpdated;
    }

    protected override void OnDeactivated()
    {
        if (LoginClient.HasInstance)
            LoginClient.Instance.OnLogin -= OnLogin;
        ClientSocial.OnAuthenticatorsUpdated -= OnAuthenticatorsUpdated;
    }

    protected virtual void OnLogin(LoginDetails details) => CheckCIDChange(LoginIDs.CID);

    protected virtual void OnAuthenticatorsUpdated() => CheckCIDChange(LoginIDs.CID);

    protected override void OnDestroyed()
    {
        StopPollingAllChannels();
        StopPrivateChatPolling();
    }

    /// <summary>Discards all messages if a different player has logged in, because they belong to the previous one.</summary>
    private void CheckCIDChange(string cid)
    {
        if (m_cid == cid)
            return;
        m_cid = cid;
        m_interruptedChannels.Clear();
        StopPollingAllChannels();
        StopPrivateChatPolling();
        RestartPrivateChatPolling();
    }

    private sealed class MessageComparer : IComparer<Message>
    {
        public int Compare(Message? one, Message? other) => Comparer<DateTime?>.Default.Compare(one?.CreateTime, other?.CreateTime);
    }
}
