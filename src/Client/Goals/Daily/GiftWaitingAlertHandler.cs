namespace MORV.Client;

/// <summary>The alert for a daily reward that hasn't been claimed yet.</summary>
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
