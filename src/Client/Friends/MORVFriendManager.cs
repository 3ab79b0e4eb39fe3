using static MORV.Shared.PlayerHandleResult;

namespace MORV.Client;

/// <summary>The game's friend manager. It also sends invited players a message to their mailbox.</summary>
public sealed class MORVFriendManager : FriendManager
{
    public const string CONTENT_FRIENDREQUEST = "FriendRequest";
    public const string CONTENT_TOKEN_SENDER = "SENDER";

    public static new MORVFriendManager? Instance => FriendManager.Instance as MORVFriendManager;

    [PublicAPI]
    public static int GetFriendCount() => LocalPlayerHandle.Current?.CurrentFriendCount ?? 0;

    public void SendFriendRequestWithPN(IAuthUser? pendingFriend, LocalPlayerHandle.RequestCallback? onComplete)
    {
        if (LocalPlayerHandle.Current is not { } own)
            return;
        own.SendFriendRequest(pendingFriend, status =>
        {
            if (status == Success)
                MailboxManager.Instance.SendPNMessage(pendingFriend, CONTENT_FRIENDREQUEST, (CONTENT_TOKEN_SENDER, own.UserName));
            onComplete?.Invoke(status);
        });
    }

    /// <summary>If there is no friend, does nothing and doesn't call back.</summary>
    [PublicAPI]
    public void RemoveFriend(IAuthUser? friend, LocalPlayerHandle.RequestCallback? onComplete)
    {
        if (friend is not null)
            LocalPlayerHandle.Current?.Unfriend(friend, onComplete);
    }
}
