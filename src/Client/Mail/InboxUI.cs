namespace MORV.Client;

/// <summary>The list of the player's messages, with the opened one next to it.</summary>
public sealed class InboxUI : Component
{
    [FromLayout] private readonly EntryListElement m_entries = null!;
    [FromLayout] private readonly int m_entryTID;
    [FromLayout] private readonly Label m_unread = null!;
    [FromLayout] private readonly SceneObject m_empty = null!;

    /// <summary>Fills the place of the opened message as long as there is none.</summary>
    [FromLayout] private readonly SceneObject m_noneOpen = null!;

    [FromLayout] private readonly CoreButton m_clearButton = null!;
    [FromLayout] private readonly TooltipArea m_nothingToClearTooltip = null!;

    private bool m_deleteReadMessagesInProgress;

    /// <summary>The messages that the player can see, in the order in which they arrived.</summary>
    private static List<OnlineMessage> Letters => [.. MailboxManager.Instance.Mail.OfType<OnlineMessage>().Where(message => !message.IsHidden())];

    public static InboxUI? OpenUI() => UIManager.OpenTracked<InboxUI>(MORVUISettings.Instance.InboxUITID);

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void CreateEntries()
    {
        var letters = Letters;
        letters.ForEach(letter => m_entries.AddEntry<InboxMessageEntry>(m_entryTID)?.Initialize(letter));
        m_empty.IsActive = letters.Count == 0;
        m_noneOpen.IsActive = letters.Count > 0;
        ShowWhatIsRead();
        MarkOpened();
    }

    public void DestroyEntries() => m_entries.ClearEntries();

    public void OnMailDeleted(string messageKey)
    {
        if (!m_deleteReadMessagesInProgress)
            RecreateEntries();
    }

    [FromLayout]
    public void OnDeleteAllClicked()
    {
        if (m_deleteReadMessagesInProgress)
            return;
        m_deleteReadMessagesInProgress = true;
        MORVMailboxManager.Instance?.DeleteReadMessages(() =>
        {
            m_deleteReadMessagesInProgress = false;
            if (IsLive)
                RecreateEntries();
        });
    }

    protected override void OnCreated() => m_clearButton.Refused += m_nothingToClearTooltip.ShowTooltip;

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.InboxResourcesState);
        m_deleteReadMessagesInProgress = false;
        Listen(MailboxManager.Instance, nameof(MailboxManager.OnMailRetrieved), RecreateEntries);
        Listen(MailboxManager.Instance, nameof(MailboxManager.OnMessageDeleted), OnMailDeleted);
        Listen(typeof(MORVMailboxManager), nameof(MORVMailboxManager.OnMessageRead), OnMessageRead);
        RecreateEntries();
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        CloseMessage();
        HomeUI.QueueOrOpenPopUp(VipUI.TryShowVipLevelUp);
    }

    private void ShowWhatIsRead()
    {
        var unread = Letters.Count(letter => MORVMailboxManager.Instance?.HasMessageBeenRead(letter) != true);
        m_unread.SetText("MAIL_UNREAD", MadlibBlock.With("AMT", unread));
        m_unread.Owner.IsActive = unread > 0;
        m_clearButton.IsInteractable = MORVMailboxManager.Instance is { } mailbox && Letters.Exists(mailbox.IsReadAndEmpty);
        m_nothingToClearTooltip.Text = m_clearButton.IsInteractable ? null : new("MAIL_NOTHING_TO_CLEAR");
    }

    private void MarkOpened()
    {
        var opened = UIManager.Instance.GetUI<InboxMessageDetailsUI>()?.Message?.Key;
        m_entries.GetEntryList<InboxMessageEntry>().ForEach(entry => entry.IsChosen = entry.Message?.Key == opened);
    }

    /// <summary>Called whenever a message is opened, even if it has been read before.</summary>
    private void OnMessageRead(string messageKey)
    {
        ShowWhatIsRead();
        MarkOpened();
    }

    [FromLayout]
    private void OnCloseClicked()
    {
        // Both are closed together: the message is on a screen of its own, which would otherwise cover the hub until it has closed.
        CloseMessage();
        UIManager.CloseUI(this);
    }

    private static void CloseMessage() => UIManager.CloseUI(UIManager.Instance.GetUI<InboxMessageDetailsUI>());
}
