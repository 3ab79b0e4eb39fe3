using Platform.Mailbox;

namespace MORV.Client;

/// <summary>Something in the player's mailbox. Each kind knows what taking it means, and where it has to be deleted.</summary>
public abstract class MessageData(string? key, string? sender, string? subject)
{
    public string Key => key ?? "";

    /// <summary>The id of a player's handle; null: the game itself.</summary>
    public string? Sender => sender;

    public string? Subject => subject;

    /// <summary>It has been removed from the mailbox.</summary>
    public abstract void Collect();

    /// <summary>The player never sees it.</summary>
    public virtual bool IsHidden() => false;

    /// <summary>Deletes it where it lives, and says whether that has worked.</summary>
    public abstract void Purge(Action<bool>? onPurged);

    /// <summary>The player doesn't want it, or its time is up. <see cref="Purge"/> follows.</summary>
    public virtual void OnDelete()
    {
    }
}

/// <summary>One that lies in the service's mailbox.</summary>
/// <param name="subject">The game's own words in place of the message's: "$" and a key. Then it counts as sent by the game.</param>
public abstract class OnlineMessage(Message message, string? subject = null, string? body = null)
    : MessageData(message.Key, subject is null ? message.Sender : null, subject ?? message.Subject)
{
    /// <summary>1970: it keeps for ever.</summary>
    public DateTime ExpirationTime { get; } = DateTime.UnixEpoch.AddMilliseconds(Math.Min(message.ExpirationTime, (ulong)DateTime.MaxValue.ToUnixMS()));

    public string? Body => body ?? message.Body;

    /// <summary>The name of the sign on its seal.</summary>
    public string? Icon => message.Icon;

    /// <summary>The hero who has written it; 0: none.</summary>
    public int WriterTID => (int?)message.Extra?[MailTemplate.WRITER] ?? tid.NULL;

    /// <summary>The name of whom or what it tells of.</summary>
    public string? About => (string?)message.Extra?[MailTemplate.ABOUT] is { } name ? InhabitantTranslator.Translate(name) : null;

    public override void Purge(Action<bool>? onPurged) =>
        MailboxClient.Instance.DeleteMessage(Key, (success, _) => onPurged?.Invoke(success));
}

/// <summary>A letter for the player to read, perhaps with something in it.</summary>
public sealed class CustomerSupportMessage(Message message, string? subject = null, string? body = null) : OnlineMessage(message, subject, body)
{
    private readonly List<MailboxGift> m_gifts = [.. GiftAttachmentAdapter.GetAttachedGifts(message)];

    public IReadOnlyList<MailboxGift> Gifts => m_gifts;

    /// <summary>The service grants them, and removes the letter with that.</summary>
    public bool ContainsServiceManagedGifts { get; set; } =
        GiftAttachmentAdapter.GetAttachedGifts(message).Any(gift => PersistManager.Instance.IsServiceManagedProduct(gift.SKU));

    /// <summary>It brings nothing that this game knows.</summary>
    public override bool IsHidden() => m_gifts.Count > 0 && !m_gifts.Exists(gift => gift.IsValid(Session));

    public override void Collect()
    {
        if (ContainsServiceManagedGifts)
            MailboxManager.Instance.CollectFromService(this, received => MailboxManager.Instance.NotifyGiftsReceived(received));
    }

    public override void Purge(Action<bool>? onPurged)
    {
        if (ContainsServiceManagedGifts)
            onPurged?.Invoke(true);
        else
            base.Purge(onPurged);
    }

    /// <summary>Nothing is taken out of it: it is deleted like any other.</summary>
    public override void OnDelete() => ContainsServiceManagedGifts = false;
}

/// <summary>Something for the game itself, carried out as soon as it arrives.</summary>
public abstract class AutomaticMessage(Message message) : OnlineMessage(message)
{
    public override bool IsHidden() => true;
}

/// <summary>Only its notice on the device mattered.</summary>
public sealed class PNMessage(Message message) : AutomaticMessage(message)
{
    public override void Collect()
    {
    }
}

/// <summary>One that does nothing by itself: the guild's screen takes it.</summary>
public abstract class GuildMessage(Message message) : OnlineMessage(message)
{
    public override bool IsHidden() => true;
}

/// <summary>One that only stands for something that lies elsewhere, so that there is nothing to delete.</summary>
public abstract class OfflineMessage(string key, string sender, LocalizationText subject) : MessageData(key, sender, subject.SectionKey)
{
    public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(true);
}
