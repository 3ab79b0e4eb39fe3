namespace MORV.Client;

/// <summary>A message about a friend. It belongs to the friend list, and is only shown in the mailbox as well.</summary>
public abstract class FriendMessage(string key, string sender, LocalizationText subject) : OfflineMessage(key, sender, subject);

/// <summary>A friend request. Collecting it accepts the request.</summary>
public sealed class FriendRequest(IAuthUser user) : FriendMessage(CreateKey(user), user.ID, MailboxManager.Instance.MsgTextFriendRequest)
{
    public const string KEY_PREFIX = "FriendRequest_";

    public static string CreateKey(IAuthUser user) => KEY_PREFIX + user.ID;

    public override void Collect() => LocalPlayerHandle.Current?.AcceptFriendRequest(MailboxManager.Instance.GetSender(Sender), status =>
    {
        var users = CoreManagers.FindManager<IUserManager>();
        if (status == PlayerHandleResult.Success)
            users?.NotifyFriendRequestAccepted();
        else if (status is PlayerHandleResult.MaxFriendSlotsReached or PlayerHandleResult.SenderNonExistent)
            users?.NotifyTooManyFriends();
    });

    public override void OnDelete() => LocalPlayerHandle.Current?.DeclineFriendRequest(MailboxManager.Instance.GetSender(Sender), null);
}

/// <summary>A gift that a friend has sent today.</summary>
public sealed class SocialGiftReceipt(IAuthUser user) : FriendMessage(CreateKey(user), user.ID, MailboxManager.Instance.MsgTextSocialGift)
{
    public const string KEY_PREFIX = "SocialGift_";

    /// <summary>Called with whether the gift could be collected.</summary>
    public Action<bool>? OnGiftCollected { get; set; }

    public static string CreateKey(IAuthUser user) => KEY_PREFIX + user.ID;

    public override void Collect() => LocalPlayerHandle.Current?.CollectGifts(
        MailboxManager.Instance.GetSender(Sender), status => OnGiftCollected?.Invoke(status == PlayerHandleResult.Success));

    /// <exception cref="InvalidOperationException">Always thrown, because a gift can only be collected.</exception>
    public override void OnDelete() => throw new InvalidOperationException("Cannot delete SocialGifts");
}
