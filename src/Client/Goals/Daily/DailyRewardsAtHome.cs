namespace MORV.Client;

/// <summary>The calendar, from the hub.</summary>
[Opens(HomePhase.Destination.DailyRewards)]
internal sealed class DailyRewardsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => DailyRewardsUI.OpenUI();
}

/// <summary>The calendar greets who comes home while a reward is waiting.</summary>
[ShownAtHome(HomePopUp.DailyReward)]
internal sealed class DailyRewardPopUp : IHomePopUp
{
    public void TryShow()
    {
        if (MORVDailyRewardsManager.Instance?.RewardAvailable == true)
            DailyRewardsUI.OpenUI();
    }
}
