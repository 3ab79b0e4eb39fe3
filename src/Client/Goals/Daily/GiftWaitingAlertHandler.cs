namespace MORV.Client;

/// <summary>Today's gift hasn't been taken.</summary>
public sealed class GiftWaitingAlertHandler : BasicAlertHandler
{
    public override string AlertName => "GiftWaiting";

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += UpdateState;
        MORVDailyRewardsManager.OnRewardAvailable += UpdateState;
        MORVDailyRewardsManager.OnRewardCleared += UpdateState;
        Session.OnUserDataUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    private void UpdateState() => SetAlertActive(null, MORVDailyRewardsManager.Instance?.RewardAvailable == true);
}
