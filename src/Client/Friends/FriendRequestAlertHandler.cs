namespace MORV.Client;

/// <summary>An invitation waits for the player's answer.</summary>
public sealed class FriendRequestAlertHandler : BasicAlertHandler
{
    public override string AlertName => "FriendRequest";

    public override void Initialize()
    {
        LocalPlayerHandle.OnFriendRequestsUpdated += UpdateState;
        UpdateState();
    }

    private void UpdateState() => SetAlertActive(null, LocalPlayerHandle.Current is { FriendRequestCount: > 0 });
}
