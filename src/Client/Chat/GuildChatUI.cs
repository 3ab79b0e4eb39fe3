using Platform.Chat;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>The screen with the guild chat: what the members write, and what has happened in the guild.</summary>
public sealed class GuildChatUI : Component
{
    private const int FRAMES_UNTIL_LAID_OUT = 4;

    [FromLayout] private readonly GuildBannerIconEntry? m_bannerIconEntry;
    [FromLayout] private readonly ScrollView m_scrollRect = null!;
    [FromLayout] private readonly ShowHideToggle? m_languageFilterToggle;
    [FromLayout] private readonly Label m_guildNameText = null!;
    [FromLayout] private readonly TextField m_chatInputField = null!;
    [FromLayout] private readonly CoreButton m_send = null!;
    [FromLayout] private readonly int m_chatEntry, m_chatEntryOfLocalPlayer;
    [FromLayout] private readonly SceneObject m_chatMessagesAnchor = null!, m_empty = null!, m_loadingSwirly = null!, m_hint = null!;

    /// <summary>In the order in which they are shown.</summary>
    private readonly List<GuildChatEntry> m_chatEntries = [];

    private readonly Dictionary<Message, GuildChatEntry> m_messageToChatEntry = [];
    private readonly List<Message> m_messages = [];

    /// <summary>The channel that this screen started polling. It is kept because the guild may be gone when the screen closes.</summary>
    private string? m_polledChannel;

    private TimerAbsolute? m_refreshTimestampTimer;
    private Routine? m_scrollCR;
    private string m_lastChatMessageSubmitted = "";
    private SettingSaveData? m_settingSaveData;

    private static string? Channel => MORVGuildManager.Instance.GuildMemberChatChannel;
    private static GuildSettings Settings => Session.GuildSettings;

    public static GuildChatUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<GuildChatUI>(MORVUISettings.Instance.GuildChatUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        if (MORVGuildManager.Instance.LocalGuildInfo is not { } guild)
            return;
        Refresh();
        m_chatInputField.MaxLength = Settings.MaxChatMessageLength;
        if (guild.DeserializePublicData<MORVPublicGuildData>() is not { } data)
            return;
        m_bannerIconEntry?.Apply(guild.BannerImageUrl, data.GuildLevel, fillAmount: -1, useDefaultIfLocalNotFound: true);
    }

    public void ClearEntries() => RemoveMessages([.. m_messageToChatEntry.Keys]);

    public void KillTimer()
    {
        m_refreshTimestampTimer?.RemoveFromProcessing();
        m_refreshTimestampTimer = null;
    }

    /// <returns>Whether there were new messages.</returns>
    public bool Refresh()
    {
        if (MORVGuildManager.Instance.LocalGuildInfo is { } guild)
            m_guildNameText.SetText("GUILD_NAME", MadlibBlock.With("NAME", MORVGuildManager.NameOf(guild)));
        var hasNews = CreateMissingRows();
        if (hasNews)
        {
            SortRows();
            ScrollToBottom();
            MORVChatManager.Instance?.MarkAllMessagesSeen(Channel);
            PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
        }
        if (m_settingSaveData is not null)
        {
            m_languageFilterToggle?.SetSilently(m_settingSaveData.IsLanguageFiltered);
            m_languageFilterToggle?.SetShownObjects(m_settingSaveData.IsLanguageFiltered);
        }
        var surplus = Math.Max(m_chatEntries.Count - Settings.MaxChatMessagesShown, 0);
        RemoveMessages([.. m_chatEntries.Take(surplus).Select(entry => entry.Data)]);
        var isKnown = m_chatEntries.Count > 0 || MORVChatManager.Instance?.IsChannelKnown(Channel) == true;
        m_loadingSwirly.IsActive = !isKnown;
        m_empty.IsActive = isKnown && m_chatEntries.Count == 0;
        return hasNews;
    }

    public void SubmitChatMessage()
    {
        if (string.IsNullOrWhiteSpace(m_chatInputField.Text))
            return;
        // The field is emptied before sending: if the channel isn't polled, sending fails at once and puts the text back.
        m_lastChatMessageSubmitted = m_chatInputField.Text;
        m_chatInputField.Text = "";
        MORVChatManager.Instance?.SendMessageToChannel(Channel, m_lastChatMessageSubmitted);
    }

    public void OnLanguageFilterToggle(bool isOn)
    {
        if (m_settingSaveData is null || isOn == m_settingSaveData.IsLanguageFiltered)
            return;
        m_settingSaveData.IsLanguageFiltered = isOn;
        SaveDataManager.Instance.ApplySetting(m_settingSaveData);
        ClearEntries();
        CreateMissingRows();
    }

    protected override void OnActivated()
    {
        ChatManager.OnUpdatedMessages += OnUpdatedMessages;
        ChatManager.OnMessageSendFailed += OnMessageSendFailed;
        ChatManager.OnDisconnectedFromChat += OnDisconnectedFromChat;
        m_languageFilterToggle?.Changed += OnLanguageFilterToggle;
        m_settingSaveData = SaveDataManager.Instance.GetSetting();
        ClearEntries();
        Refresh();
        if (MORVChatManager.Instance is { } chat)
        {
            chat.PollingGuildChat = true;
            chat.StartPolling(m_polledChannel = Channel, Settings.RefreshChatOpenTime);
        }
        KillTimer();
        m_refreshTimestampTimer = new(recurring: true, _ => m_chatEntries.ForEach(entry => entry.UpdateTimeStamp()), Settings.ChatTimeStampUpdateTime);
        m_refreshTimestampTimer.Reset();
    }

    protected override void OnDeactivated()
    {
        ChatManager.OnUpdatedMessages -= OnUpdatedMessages;
        ChatManager.OnMessageSendFailed -= OnMessageSendFailed;
        ChatManager.OnDisconnectedFromChat -= OnDisconnectedFromChat;
        m_languageFilterToggle?.Changed -= OnLanguageFilterToggle;
        if (MORVChatManager.HasInstance && MORVChatManager.Instance is { } chat)
        {
            chat.PollingGuildChat = false;
            if (!chat.PollingGuildChat)
                chat.StopPolling(m_polledChannel);
        }
        KillTimer();
    }

    /// <returns>Whether any were missing.</returns>
    private bool CreateMissingRows()
    {
        MORVChatManager.Instance?.GetMessagesForChannel(Channel, m_messages);
        var missing = m_messages.FindAll(message => !m_messageToChatEntry.ContainsKey(message));
        missing.ForEach(CreateMessage);
        return missing.Count > 0;
    }

    private void CreateMessage(Message message)
    {
        var isOwn = message.AuthorID.Length > 0 && message.AuthorID == LocalPlayerHandle.Current?.ID;
        if (GameObjectPool.GetFromPool<GuildChatEntry>(isOwn ? m_chatEntryOfLocalPlayer : m_chatEntry, m_chatMessagesAnchor) is not { } entry)
            return;
        entry.Initialize(message);
        entry.Owner.IsActive = true;
        m_chatEntries.Add(entry);
        m_messageToChatEntry[message] = entry;
    }

    private void SortRows()
    {
        m_chatEntries.Sort(new ChatEntryComparer());
        foreach (var (index, entry) in m_chatEntries.Index())
            entry.Owner.SiblingIndex = index;
    }

    private void ScrollToBottom()
    {
        m_scrollCR?.Cancel();
        m_scrollCR = StartRoutine(ScrollToBottomCR());
    }

    private IEnumerator ScrollToBottomCR()
    {
        for (var frame = 0; frame < FRAMES_UNTIL_LAID_OUT; frame++)
            yield return Wait.Frame;
        m_scrollRect.Position = default;
    }

    private void RemoveMessages(List<Message> messages)
    {
        foreach (var message in messages)
        {
            if (!m_messageToChatEntry.Remove(message, out var entry))
                continue;
            m_chatEntries.Remove(entry);
            GameObjectPool.ReleaseToPool(entry);
        }
    }

    private void OnUpdatedMessages(string channel)
    {
        if (channel == Channel && Refresh())
            AudioManager.PlaySound("chat");
    }

    private void OnMessageSendFailed(string channel)
    {
        if (channel != Channel)
            return;
        MessageBox.OK(Settings.FailedToSendChatText);
        m_chatInputField.Text = m_lastChatMessageSubmitted;
    }

    private void OnDisconnectedFromChat(string channel) => MORVGuildManager.Instance.GetPlayerGuild((code, _) =>
    {
        if (code != GuildErrorCode.CallerNotInAnyGuild || !IsLive)
            return;
        // The error message has usually told the player already, but not if another chat error was still on display.
        if (!MessageBox.IsShowing(Settings.KickedOutOfGuildText))
            MessageBox.OK(Settings.KickedOutOfGuildText);
        UIManager.CloseUI(this);
    });

    [FromLayout]
    private void OnInputChanged(string text)
    {
        m_hint.IsActive = text.Length == 0;
        m_send.IsInteractable = !string.IsNullOrWhiteSpace(text);
    }

    [FromLayout]
    private void OnSubmitted(string text) => SubmitChatMessage();

    [FromLayout]
    private void OnSendButtonClicked() => SubmitChatMessage();

    [FromLayout]
    private void OnCloseButtonClicked() => UIManager.CloseUI(this);

    private sealed class ChatEntryComparer : IComparer<GuildChatEntry>
    {
        public int Compare(GuildChatEntry? one, GuildChatEntry? other)
        {
            if (one is null || other is null)
                return (one is null).CompareTo(other is null);
            var byTime = one.CreateTime.CompareTo(other.CreateTime);
            return byTime != 0 ? byTime : string.Compare(one.Text, other.Text, StringComparison.CurrentCulture);
        }
    }
}
