namespace MORV.Client;

/// <summary>The calendar, from the hub.</summary>
[Opens(HomePhase.Destination.DailyRewards)]
internal sealed class DailyRewardsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => DailyRewardsUI.OpenUI();
}

/// <summary>The calendar greets who comes home while a reward is waiting.</summary>
[ShownAtHome(PopUpRank.DailyReward)]
internal sealed class DailyRewardPopUp : IAnnouncement
{
    public void TryShow() => UIManager.Instance.GetUI<HomeUI>()?.TryShowDailyReward();
}
