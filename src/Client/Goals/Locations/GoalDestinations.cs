using static MORV.Client.HomePhase;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

[Opens(Destination.DailyGoals, Destination.WeeklyGoals, Destination.MonthlyGoals)]
internal sealed class GoalsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => GoalsUI.OpenUI(info.Destination switch
    {
        Destination.WeeklyGoals => GoalType.Weekly,
        Destination.MonthlyGoals => GoalType.Monthly,
        _ => GoalType.Daily,
    });
}

[Opens(Destination.PlaytimeGoals)]
internal sealed class PlaytimeGoalsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => PlaytimeGoalsUI.OpenUI(GoalType.Playtime);
}

[Opens(Destination.GuidingGoals)]
internal sealed class GuidingGoalsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => GuidingGoalsUI.OpenUI();
}
