namespace MORV.Client;

/// <summary>Something about a friend. It lies with the friends, and only shows in the mailbox too.</summary>
public abstract class FriendMessage(string key, string sender, LocalizationText subject) : OfflineMessage(key, sender, subject);

/// <summary>Somebody would like to be the player's friend. Taking it means yes.</summary>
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

/// <summary>What a friend has sent today.</summary>
public sealed class SocialGiftReceipt(IAuthUser user) : FriendMessage(CreateKey(user), user.ID, MailboxManager.Instance.MsgTextSocialGift)
{
    public const string KEY_PREFIX = "SocialGift_";

    /// <summary>With whether it has worked.</summary>
    public Action<bool>? OnGiftCollected { get; set; }

    public static string CreateKey(IAuthUser user) => KEY_PREFIX + user.ID;

    public override void Collect() => LocalPlayerHandle.Current?.CollectGifts(
        MailboxManager.Instance.GetSender(Sender), status => OnGiftCollected?.Invoke(status == PlayerHandleResult.Success));

    /// <exception cref="InvalidOperationException">Always: a gift can only be taken.</exception>
    public override void OnDelete() => throw new InvalidOperationException("Cannot delete SocialGifts");
}
