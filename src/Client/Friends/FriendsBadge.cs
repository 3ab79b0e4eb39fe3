namespace MORV.Client;

/// <summary>On a button that leads to the friends: how many invitations wait, and how many friends' gifts can be collected.</summary>
public sealed class FriendsBadge : CountBadge
{
    protected override void OnActivated()
    {
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnFriendRequestsUpdated), Refresh);
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnFriendListUpdated), Refresh);
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnGiftStatsUpdated), Refresh);
        Refresh();
    }

    private void Refresh() => Show(LocalPlayerHandle.Current is { } own
        ? own.FriendRequestCount + (FriendManager.Instance.CanCollectSocialGifts ? own.SocialGifts.Count : 0)
        : 0);
}
