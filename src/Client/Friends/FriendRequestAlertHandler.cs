namespace MORV.Client;

/// <summary>The alert for an invitation that the player hasn't answered yet.</summary>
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
