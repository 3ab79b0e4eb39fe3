using Platform.Mailbox;

namespace MORV.Client;

/// <summary>A message in the player's mailbox. Each subclass knows what collecting it does, and where it has to be deleted.</summary>
public abstract class MessageData(string? key, string? sender, string? subject)
{
    public string Key => key ?? "";

    /// <summary>The id of the sender's handle. Null if the game itself is the sender.</summary>
    public string? Sender => sender;

    public string? Subject => subject;

    /// <summary>Carries out the message, after it has been removed from the mailbox.</summary>
    public abstract void Collect();

    /// <summary>Whether the message is never shown to the player.</summary>
    public virtual bool IsHidden() => false;

    /// <summary>Deletes the message where it is stored, and reports whether that succeeded.</summary>
    public abstract void Purge(Action<bool>? onPurged);

    /// <summary>Called when the player deletes the message or when it expires, before it is deleted where it is stored.</summary>
    public virtual void OnDelete()
    {
    }
}

/// <summary>A message that is stored in the service's mailbox.</summary>
/// <param name="subject">Replaces the message's own subject with a localised text: "$" and its key. The game then counts as the sender.</param>
public abstract class OnlineMessage(Message message, string? subject = null, string? body = null)
    : MessageData(message.Key, subject is null ? message.Sender : null, subject ?? message.Subject)
{
    /// <summary>When the message expires. 1970 if it never does.</summary>
    public DateTime ExpirationTime { get; } = DateTime.UnixEpoch.AddMilliseconds(Math.Min(message.ExpirationTime, (ulong)DateTime.MaxValue.ToUnixMS()));

    public string? Body => body ?? message.Body;

    /// <summary>The name of the icon on the message's seal.</summary>
    public string? Icon => message.Icon;

    /// <summary>The hero who has written the message. 0 if there is none.</summary>
    public int WriterTID => (int?)message.Extra?[MailTemplate.WRITER] ?? tid.NULL;

    /// <summary>The name of the player who has written the message. Null if the game itself is the sender.</summary>
    public string? SenderName => Sender is null ? null : (string?)message.Extra?[MailTemplate.SENDER_NAME];

    /// <summary>The name of the character or thing that the message is about.</summary>
    public string? About => (string?)message.Extra?[MailTemplate.ABOUT] is { } name ? InhabitantTranslator.Translate(name) : null;

    public override void Purge(Action<bool>? onPurged) =>
        MailboxClient.Instance.DeleteMessage(Key, (success, _) => onPurged?.Invoke(success));
}

/// <summary>A message for the player to read, possibly with gifts.</summary>
public sealed class CustomerSupportMessage(Message message, string? subject = null, string? body = null) : OnlineMessage(message, subject, body)
{
    private readonly List<MailboxGift> m_gifts = [.. GiftAttachmentAdapter.GetAttachedGifts(message)];

    public IReadOnlyList<MailboxGift> Gifts => m_gifts;

    /// <summary>Whether the service grants the gifts itself, and then removes the message.</summary>
    public bool ContainsServiceManagedGifts { get; set; } = HasServiceManaged(GiftAttachmentAdapter.GetAttachedGifts(message));

    /// <summary>Whether the message has gifts, but none that this game knows.</summary>
    public override bool IsHidden() => m_gifts.Count > 0 && !m_gifts.Exists(gift => gift.IsValid(Session));

    public override void Collect()
    {
        if (ContainsServiceManagedGifts)
            MailboxManager.Instance.CollectFromService(
                this, received => MailboxManager.Instance.NotifyGiftsReceived(Subject, Body, Gifts, received));
    }

    public override void Purge(Action<bool>? onPurged)
    {
        if (ContainsServiceManagedGifts)
            onPurged?.Invoke(true);
        else
            base.Purge(onPurged);
    }

    /// <summary>Makes sure that the message is deleted like any other, because its gifts aren't being collected.</summary>
    public override void OnDelete() => ContainsServiceManagedGifts = false;

    /// <summary>Determines again whether the service grants the gifts.</summary>
    [PublicAPI]
    public void RescanGifts() => ContainsServiceManagedGifts = HasServiceManaged(m_gifts);

    private static bool HasServiceManaged(IEnumerable<MailboxGift> gifts) =>
        gifts.Any(gift => PersistManager.Instance.IsServiceManagedProduct(gift.SKU));
}

/// <summary>A message for the game itself, which is carried out as soon as it arrives.</summary>
public abstract class AutomaticMessage(Message message) : OnlineMessage(message)
{
    public override bool IsHidden() => true;
}

/// <summary>A message whose only purpose was the push notification.</summary>
public sealed class PNMessage(Message message) : AutomaticMessage(message)
{
    public override void Collect()
    {
    }
}

/// <summary>A message that does nothing by itself, because the guild's screen collects it.</summary>
public abstract class GuildMessage(Message message) : OnlineMessage(message)
{
    public override bool IsHidden() => true;
}

/// <summary>A message that only represents something stored elsewhere, so there is nothing to delete.</summary>
public abstract class OfflineMessage(string key, string sender, LocalizationText subject) : MessageData(key, sender, subject.SectionKey)
{
    public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(true);
}
