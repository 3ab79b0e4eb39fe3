namespace MORV.Client;

/// <summary>The alert for any unread message.</summary>
public sealed class AnyUnreadMailAlertHandler : BasicAlertHandler
{
    public override string AlertName => "AnyUnreadMail";

    public override void Initialize() => MailAlerts.Follow(_ => UpdateState());

    public void UpdateState() => SetAlertActive(null, MailboxManager.Instance.HasUnreadMail);
}

/// <summary>The alert for one unread message. Its data is the message's key.</summary>
public sealed class UnreadMailMessageAlertHandler : MappedAlertHandlerT<string>
{
    public override string AlertName => "UnreadMailMessage";

    public override void Initialize() => MailAlerts.Follow(UpdateState);

    public override void Reset() => UpdateState(null);

    private void UpdateState(string? messageKey)
    {
        if (MORVMailboxManager.Instance is not { } mailbox)
            return;
        var shown = mailbox.Mail.Where(message => !message.IsHidden()).ToList();
        foreach (var gone in DataToAlertActive.Keys.Except(shown.Select(message => message.Key)).ToList())
            SetAlertActive(gone, false);
        foreach (var message in shown.Where(message => messageKey is null || message.Key == messageKey))
            SetAlertActive(message.Key, !mailbox.HasMessageBeenRead(message));
    }
}

internal static class MailAlerts
{
    /// <param name="update">Receives the key of the message that has changed, or null if any message may have.</param>
    public static void Follow(Action<string?> update)
    {
        var mailbox = MailboxManager.Instance;
        mailbox.OnMailRetrieved += () => update(null);
        mailbox.OnMailRead += () => update(null);
        mailbox.OnMessageDeleted += _ => update(null);
        MORVMailboxManager.OnMessageRead += update;
        update(null);
    }
}
