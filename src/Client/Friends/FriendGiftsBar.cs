namespace MORV.Client;

/// <summary>The buttons that send a gift to all friends and collect theirs.</summary>
public sealed class FriendGiftsBar : Component
{
    [FromLayout] private readonly Label m_collected = null!;
    [FromLayout] private readonly ButtonObjects m_send = null!;
    [FromLayout] private readonly ButtonObjects m_collect = null!;

    private static LocalPlayerHandle Own => LocalPlayerHandle.Current!;

    protected override void OnCreated()
    {
        m_send.Initialize(interactable: Send, nonInteractable: () =>
            MessageBox.OK(Own.CurrentFriendCount == 0 ? "FRIEND_SEND_NOBODY" : "FRIEND_SEND_DONE"));
        m_collect.Initialize(interactable: Collect, nonInteractable: () =>
            MessageBox.OK(Own.SocialGifts.Count == 0 ? "FRIEND_COLLECT_NONE" : "FRIEND_COLLECT_DONE"));
    }

    protected override void OnActivated()
    {
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnFriendListUpdated), Refresh);
        Listen(typeof(LocalPlayerHandle), nameof(LocalPlayerHandle.OnGiftStatsUpdated), Refresh);
        Refresh();
    }

    private static void Send() => Own.SendGifts(status => Finish(status, "FRIEND_SEND_FAILED"));

    private static void Collect() => Own.CollectGifts(status => Finish(status, MORVUserManager.Instance!.MessageCollectGiftsError));

    private static void Finish(PlayerHandleResult status, LocalizationText failure)
    {
        if (status != PlayerHandleResult.Success)
            MessageBox.OK(failure);

        // Only the service knows which gifts are still waiting because of the daily limit.
        FriendsUI.PollAtOnce();
    }

    private void Refresh()
    {
        var friends = FriendManager.Instance;
        friends.CalcReceivedGiftStats(out var quantity, out var most);
        m_collected.SetText("FRIEND_COLLECTED", MadlibBlock.With("CUR", quantity).AddArg("MAX", most));
        m_send.SetInteractable(friends.CanSendSocialGifts);
        m_collect.SetInteractable(friends.CanCollectSocialGifts);
    }
}
