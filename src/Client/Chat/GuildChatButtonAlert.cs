using Platform.Chat;

namespace MORV.Client;

/// <summary>
/// The badge on a button that opens the guild chat, shown while there are unseen messages. It polls the chat while the chat's own screen is
/// closed.
/// </summary>
public sealed class GuildChatButtonAlert : Component
{
    [FromLayout] private readonly SceneObject m_notifIcon = null!;

    private bool m_blockedByMainUI;
    private string? m_polledChannel;

    private static string? Channel => MORVGuildManager.Instance.GuildMemberChatChannel;
    private static bool IsChatOpen => UIManager.Instance.IsOpen<GuildChatUI>();

    public void InitPolling()
    {
        if (MORVChatManager.Instance is not { } chat)
            return;
        chat.PollingGuildChat = true;
        chat.StartPolling(m_polledChannel = Channel, Session.GuildSettings.RefreshChatClosedTime);
        ChatManager.OnMessagesSeen += OnMessagesSeen;
        ChatManager.OnUpdatedMessages += OnUpdatedMessages;
    }

    public void ClearPolling()
    {
        ChatManager.OnMessagesSeen -= OnMessagesSeen;
        ChatManager.OnUpdatedMessages -= OnUpdatedMessages;
        if (!MORVChatManager.HasInstance || MORVChatManager.Instance is not { } chat)
            return;
        chat.PollingGuildChat = false;
        if (!chat.PollingGuildChat)
            chat.StopPolling(m_polledChannel);
    }

    protected override void OnActivated()
    {
        m_blockedByMainUI = false;
        ShowWhetherAnythingIsNew();
        InitPolling();
        Listen(UIManager.Instance, nameof(UIManager.OnModalOverlayChanged), OnModalOverlayChanged);
    }

    protected override void OnDeactivated()
    {
        if (!m_blockedByMainUI)
            ClearPolling();
    }

    private void ShowWhetherAnythingIsNew() => m_notifIcon.IsActive = MORVChatManager.Instance?.GetUnseenMessageCountForChannel(Channel) > 0;

    private void OnModalOverlayChanged(SceneObject? overlay)
    {
        if (m_blockedByMainUI == IsChatOpen)
            return;
        m_blockedByMainUI = IsChatOpen;
        if (m_blockedByMainUI)
        {
            ClearPolling();
            m_notifIcon.IsActive = false;
        }
        else
        {
            InitPolling();
        }
    }

    private void OnMessagesSeen(string channel)
    {
        if (channel == Channel)
            m_notifIcon.IsActive = false;
    }

    private void OnUpdatedMessages(string channel)
    {
        if (channel == Channel)
            ShowWhetherAnythingIsNew();
    }
}
