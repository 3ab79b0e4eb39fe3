namespace MORV.Client;

/// <summary>The alert for any unread message.</summary>
public sealed class AnyUnreadMailAlertHandler : BasicAlertHandler
{
    public override string AlertName => "AnyUnreadMail";

    public override void Initialize() => MailAlerts.Follow(UpdateState);

    public override void Reset() => UpdateState(null);

    private void UpdateState(string? messageKey) => SetAlertActive(null, MailboxManager.Instance.HasUnreadMail);
}

/// <summary>The alert for any gift that can be collected from a message.</summary>
public sealed class GiftInMailAlertHandler : BasicAlertHandler
{
    public override string AlertName => "GiftInMail";

    public override void Initialize() => MailAlerts.Follow(UpdateState);

    public override void Reset() => UpdateState(null);

    private void UpdateState(string? messageKey) => SetAlertActive(null, MailboxManager.Instance.Mail.Any(static message =>
        !message.IsHidden() && MailAlerts.HoldsGift(message)));
}

/// <summary>The alert for one unread message. Its data is the message's key.</summary>
public sealed class UnreadMailMessageAlertHandler : MailMessageAlertHandler
{
    public override string AlertName => "UnreadMailMessage";

    protected override bool ShouldAlert(MessageData message) => !MORVMailboxManager.Instance!.HasMessageBeenRead(message);
}

/// <summary>The alert for gifts in one message. Its data is the message's key.</summary>
public sealed class GiftInMailMessageAlertHandler : MailMessageAlertHandler
{
    public override string AlertName => "GiftInMailMessage";

    protected override bool ShouldAlert(MessageData message) => MailAlerts.HoldsGift(message);
}

/// <summary>An alert about one message. Its data is the message's key.</summary>
public abstract class MailMessageAlertHandler : MappedAlertHandlerT<string>
{
    public override void Initialize() => MailAlerts.Follow(UpdateState);

    public override void Reset() => UpdateState(null);

    protected abstract bool ShouldAlert(MessageData message);

    private void UpdateState(string? messageKey)
    {
        if (MORVMailboxManager.Instance is not { } mailbox)
            return;
        var shown = mailbox.Mail.Where(message => !message.IsHidden()).ToList();
        foreach (var gone in DataToAlertActive.Keys.Except(shown.Select(message => message.Key)).ToList())
            SetAlertActive(gone, false);
        foreach (var message in shown.Where(message => messageKey is null || message.Key == messageKey))
            SetAlertActive(message.Key, ShouldAlert(message));
    }
}

internal static class MailAlerts
{
    public static bool HoldsGift(MessageData message) => message is SocialGiftReceipt or CustomerSupportMessage { Gifts.Count: > 0 };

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
