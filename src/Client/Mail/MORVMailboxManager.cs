using Platform.Mailbox;

namespace MORV.Client;

/// <summary>The game's mailbox manager. It remembers on the device which messages were read, and deletes expired ones.</summary>
public sealed class MORVMailboxManager : MailboxManager
{
    private const float EXPIRY_CHECK_SECONDS = 10;

    static MORVMailboxManager() => AppStatics.OnReset(() =>
    {
        OnMessageCollected = null;
        OnMessageRead = null;
    });

    /// <summary>Raised with the gifts that the player has received.</summary>
    public static event Action<IReadOnlyCollection<DisplayInfo>>? OnMessageCollected;

    /// <summary>Raised with the message's key.</summary>
    public static event Action<string>? OnMessageRead;

    public static new MORVMailboxManager? Instance => MailboxManager.Instance as MORVMailboxManager;

    public override IReadOnlyList<string>? ViewedMail
    {
        get => SaveData?.ReadMessages;
        set => SaveData?.ReadMessages = value ?? [];
    }

    private static SaveDataManager? SaveData => SaveDataManager.IsUsable ? SaveDataManager.Instance : null;

    public void FlagMessageAsRead(MessageData? message)
    {
        if (message is null || message.IsHidden())
            return;
        SaveData?.FlagMessageAsRead(message.Key);
        OnMessageRead?.Invoke(message.Key);
    }

    public bool HasMessageBeenRead(MessageData? message) =>
        message is not null && !message.IsHidden() && SaveData?.HasMessageBeenRead(message.Key) == true;

    public bool IsReadAndEmpty(MessageData message) => message is CustomerSupportMessage { Gifts.Count: 0 } && HasMessageBeenRead(message);

    /// <summary>Deletes the messages that have been read and hold no gifts.</summary>
    public void DeleteReadMessages(Action? onComplete) =>
        BulkDeleteMessages([.. Mail.Where(IsReadAndEmpty).Select(message => message.Key)], _ => onComplete?.Invoke());

    public override void NotifyGiftsReceived(string? title, string? body, IReadOnlyList<MailboxGift> gifts, List<DisplayInfo> displayList) =>
        OnMessageCollected?.Invoke(displayList);

    public override void DisplayMessage(LocalizationText message) => MessageBox.OK(message);

    /// <summary>Forgets that a deleted message was read.</summary>
    public void MORVMessageDeletedHandler(string messageKey) => SaveData?.MessageDeleted(messageKey);

    /// <summary>Deletes expired messages at regular intervals.</summary>
    public IEnumerator CheckForExpiredMessages()
    {
        while (true)
        {
            yield return Wait.RealSeconds(EXPIRY_CHECK_SECONDS);
            var now = ServerTimeManager.Instance.CachedTimeUTC;
            foreach (var message in Mail.OfType<OnlineMessage>().Where(message => HasExpired(message, now)).ToList())
                DeleteMessage(message.Key);
        }
    }

    /// <summary>Plays a sound if the player is at home. On a board or in a fight, nothing would show what it means.</summary>
    protected override void OnNewMail()
    {
        if (GameManager.Instance.CurrentGamePhase is HomePhase)
            AudioManager.PlaySound("mail");
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(this, nameof(OnMessageDeleted), MORVMessageDeletedHandler);
        StartRoutine(CheckForExpiredMessages());
    }

    internal static bool HasExpired(OnlineMessage message, DateTime now) =>
        message.ExpirationTime != DateTime.UnixEpoch && message.ExpirationTime < now;
}
