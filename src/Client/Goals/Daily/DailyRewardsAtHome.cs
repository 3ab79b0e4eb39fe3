namespace MORV.Client;

/// <summary>The hub destination for the calendar of daily rewards.</summary>
[Opens(HomePhase.Destination.DailyRewards)]
internal sealed class DailyRewardsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => DailyRewardsUI.OpenUI();
}

/// <summary>Shows the calendar to players who come home while a reward is waiting.</summary>
[ShownAtHome(PopUpRank.DailyReward)]
internal sealed class DailyRewardPopUp : IPopUp
{
    public void TryShow() => UIManager.Instance.GetUI<HomeUI>()?.TryShowDailyReward();
}
