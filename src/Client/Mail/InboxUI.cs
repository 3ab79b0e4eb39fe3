namespace MORV.Client;

/// <summary>The list of the player's messages, with the opened one next to it.</summary>
public sealed class InboxUI : Component
{
    private readonly EntryListElement m_entries = null!;
    private readonly int m_entryTID;
    private readonly Label m_unread = null!;
    private readonly SceneObject m_empty = null!, m_clear = null!;

    private bool m_deleteReadMessagesInProgress;

    /// <summary>The messages that the player can see, in the order in which they arrived.</summary>
    private static List<OnlineMessage> Letters => [.. MailboxManager.Instance.Mail.OfType<OnlineMessage>().Where(message => !message.IsHidden())];

    public static InboxUI? OpenUI() => UIManager.OpenTracked<InboxUI>(MORVUISettings.Instance.m_inboxUITID);

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_inboxResourcesState);
        m_deleteReadMessagesInProgress = false;
        Listen(MailboxManager.Instance, nameof(MailboxManager.OnMailRetrieved), RecreateEntries);
        Listen(MailboxManager.Instance, nameof(MailboxManager.OnMessageDeleted), OnMailDeleted);
        Listen(typeof(MORVMailboxManager), nameof(MORVMailboxManager.OnMessageRead), OnMessageRead);
        RecreateEntries();
        if ((Letters.Find(letter => !HasBeenRead(letter)) ?? Letters.FirstOrDefault()) is { } first)
            Open(first);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        CloseMessage();
        HomeUI.QueuePopUp(PopUpRank.VipLevelUp);
    }

    private void RecreateEntries()
    {
        var letters = Letters;
        m_entries.ClearEntries();
        letters.ForEach(letter => m_entries.AddEntry<InboxMessageEntry>(m_entryTID)?.Initialize(letter, Open));
        m_empty.IsActive = letters.Count == 0;
        ShowWhatIsRead();
        MarkOpened();
    }

    private static bool HasBeenRead(OnlineMessage letter) => MORVMailboxManager.Instance?.HasMessageBeenRead(letter) == true;

    private void ShowWhatIsRead()
    {
        var unread = Letters.Count(letter => !HasBeenRead(letter));
        m_unread.SetText("MAIL_UNREAD", MadlibBlock.With("AMT", unread));
        m_unread.Owner.IsActive = unread > 0;
        m_clear.IsActive = MORVMailboxManager.Instance is { } mailbox && Letters.Exists(mailbox.IsReadAndEmpty);
    }

    private void MarkOpened()
    {
        var opened = UIManager.Instance.GetUI<InboxMessageDetailsUI>()?.Message?.Key;
        m_entries.GetEntryList<InboxMessageEntry>().ForEach(entry => entry.IsChosen = entry.Message?.Key == opened);
    }

    private void Open(OnlineMessage letter)
    {
        InboxMessageDetailsUI.OpenUI(letter);
        MarkOpened();
    }

    private void OnMessageRead(string messageKey) => ShowWhatIsRead();

    private void OnMailDeleted(string messageKey)
    {
        if (!m_deleteReadMessagesInProgress)
            RecreateEntries();
    }

    private void OnDeleteAllClicked()
    {
        if (MORVMailboxManager.Instance is { } mailbox)
            MessageBox.Custom("MAIL_CLEAR_QUESTION", MadlibBlock.With("AMT", Letters.Count(mailbox.IsReadAndEmpty)), null,
                new ButtonConfig("MAIL_DELETE", DeleteAll) { Style = "danger" }, new ButtonConfig("MAIL_KEEP"))?.CloseWith(this);
    }

    private void DeleteAll()
    {
        if (m_deleteReadMessagesInProgress)
            return;
        m_deleteReadMessagesInProgress = true;
        var opened = UIManager.Instance.GetUI<InboxMessageDetailsUI>();
        MORVMailboxManager.Instance?.DeleteReadMessages(() =>
        {
            m_deleteReadMessagesInProgress = false;
            if (!IsLive)
                return;
            if (!Letters.Exists(letter => letter.Key == opened?.Message?.Key))
                UIManager.CloseUI(opened);
            RecreateEntries();
        });
    }

    private void OnCloseClicked()
    {
        // Both are closed together: the message is on a screen of its own, which would otherwise cover the hub until it has closed.
        CloseMessage();
        UIManager.CloseUI(this);
    }

    private static void CloseMessage() => UIManager.CloseUI(UIManager.Instance.GetUI<InboxMessageDetailsUI>());
}
