namespace MORV.Client;

/// <summary>The alert for a friend's gift that can be collected.</summary>
public sealed class FriendGiftAlertHandler : BasicAlertHandler
{
    public override string AlertName => "FriendGift";

    public override void Initialize()
    {
        LocalPlayerHandle.OnFriendListUpdated += UpdateState;
        LocalPlayerHandle.OnGiftStatsUpdated += UpdateState;
        UpdateState();
    }

    private void UpdateState() =>
        SetAlertActive(null, LocalPlayerHandle.Current is { SocialGifts.Count: > 0 } && FriendManager.Instance.CanCollectSocialGifts);
}
