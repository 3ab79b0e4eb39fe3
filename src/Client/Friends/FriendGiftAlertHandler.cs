namespace MORV.Client;

/// <summary>A friend's gift can be collected.</summary>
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
