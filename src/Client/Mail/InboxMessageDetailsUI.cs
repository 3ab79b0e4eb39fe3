namespace MORV.Client;

/// <summary>Shows an opened message. Its gifts can be collected; a message without gifts can be deleted.</summary>
public sealed class InboxMessageDetailsUI : Component
{
    [FromLayout] private readonly Label m_titleText = null!, m_bodyText = null!, m_writerName = null!;
    [FromLayout] private readonly CountdownTimer m_expireTimeText = null!;
    [FromLayout] private readonly Image m_writer = null!;
    [FromLayout] private readonly SceneObject m_writerAnchor = null!, m_giftsCaption = null!;

    /// <summary>Shown instead of the sender's portrait: the icon that the message has in the list.</summary>
    [FromLayout] private readonly SceneObject m_sealAnchor = null!;
    [FromLayout] private readonly Image m_seal = null!;
    [FromLayout] private readonly CoreButton m_collectButton = null!, m_deleteButton = null!;
    [FromLayout] private readonly LocalizationText m_deleteConfirmationText = null!;
    [FromLayout] private readonly InboxGiftsDisplay m_giftsDisplay = null!;

    /// <summary>The message that is shown.</summary>
    public OnlineMessage? Message { get; private set; }

    /// <summary>Whether the message's time ran out while the player was reading. It stays open, but its gifts are gone.</summary>
    private bool HasExpired => Message is not null && MORVMailboxManager.HasExpired(Message, Session.UtcNow);

    public static InboxMessageDetailsUI? OpenUI(OnlineMessage? message)
    {
        var screen = message is null ? null : UIManager.OpenTracked<InboxMessageDetailsUI>(MORVUISettings.Instance.InboxMessageDetailsUITID);
        screen?.Initialize(message!);
        return screen;
    }

    /// <summary>
    /// Shows a text of a message. If it begins with "$", it is the key of a localised text, but only if the game itself is the sender.
    /// </summary>
    /// <param name="name">The value of the text's madlib NAME: who or what the message is about.</param>
    public static void SetText(string? sender, string? messageText, Label textComponent, string? name = null)
    {
        if (sender is null && messageText?.StartsWith('$') == true)
            textComponent.SetText(messageText.Replace("$", ""), name is null ? null : new MadlibBlock().AddVerbatim("NAME", name));
        else
            textComponent.SetText(Session.LocSettings.TextMadLib, new MadlibBlock().AddVerbatim("TEXT", messageText ?? ""));
    }

    /// <summary>Shows when the message expires, unless that is a year or more away.</summary>
    public static void SetExpireTime(OnlineMessage message, CountdownTimer timer)
    {
        timer.Owner.IsActive = message.ExpirationTime != DateTime.UnixEpoch && message.ExpirationTime < Session.UtcNow.AddYears(1);
        timer.SetEndTime(message.ExpirationTime);
    }

    public void Initialize(OnlineMessage message)
    {
        Message = message;
        SetText(message.Sender, message.Subject, m_titleText, message.About);
        SetText(message.Sender, message.Body, m_bodyText, message.About);
        SetExpireTime(message, m_expireTimeText);
        m_seal.Style = $"icon {message.Icon ?? "lamp"}";
        ShowWriter(message);

        var letter = message as CustomerSupportMessage;
        m_giftsDisplay.Initialize(letter);
        var hasGifts = letter is { Gifts.Count: > 0 };
        m_giftsCaption.IsActive = m_collectButton.Owner.IsActive = hasGifts;
        m_deleteButton.Owner.IsActive = !hasGifts;
        MORVMailboxManager.Instance?.FlagMessageAsRead(message);
    }

    [FromLayout]
    public void OnCollectClicked()
    {
        if (HasExpired)
            MessageBox.OK("MAIL_EXPIRED", icon: "clock");
        else
            MailboxManager.Instance.CollectMessage(Message!.Key, silent: false);
    }

    [FromLayout]
    public void OnDeleteClicked()
    {
        var key = Message!.Key;
        MessageBox.YesNo(m_deleteConfirmationText, () => MailboxManager.Instance.DeleteMessage(key, OnMessageDeleted))?.CloseWith(this);
    }

    public void OnMessageCollected(IReadOnlyCollection<DisplayInfo> received)
    {
        // The event is also raised for hidden messages. This message is then still in the mailbox, or has expired, or has already shown its gifts.
        if (!m_collectButton.Owner.IsActive || HasExpired || MailboxManager.Instance.Mail.Any(letter => letter.Key == Message?.Key))
            return;
        m_giftsDisplay.PlayCollectionFX(received);
        m_giftsDisplay.ShowTaken();
        m_collectButton.Owner.IsActive = false;
    }

    /// <summary>Closes the screen even if the service couldn't delete the message, which then returns to the list.</summary>
    public void OnMessageDeleted(bool success) => UIManager.CloseUI(this);

    protected override void OnActivated() =>
        Listen(typeof(MORVMailboxManager), nameof(MORVMailboxManager.OnMessageCollected), OnMessageCollected);

    protected override void OnDeactivated()
    {
        Message = null;
        m_giftsDisplay.ClearGiftEntries();
    }

    private void ShowWriter(OnlineMessage message)
    {
        var hero = Session.Loader.LoadAsset<CombatantTemplate>(message.WriterTID);
        m_writerAnchor.IsActive = hero is not null;
        m_sealAnchor.IsActive = hero is null;
        m_writer.ApplySprite(hero?.GetAvatarSpriteTID() ?? tid.NULL);

        // Without the player's name, their message could pass for one of the game's own.
        m_writerName.Owner.IsActive = hero is not null || message.SenderName is not null;
        if (hero is null)
            m_writerName.SetText("MAIL_FROM_PLAYER", new MadlibBlock().AddVerbatim("NAME", message.SenderName ?? ""));
        else
            m_writerName.SetText(hero.Appearance?.Name);
    }
}
