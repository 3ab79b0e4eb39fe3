using static MORV.Shared.GoalSettings;

namespace MORV.Tests;

internal sealed class GoalLines : ConsoleLines
{
    private static MORVGoalManager Goals => MORVGoalManager.Instance;

    private static MORVDailyRewardsManager Rewards => MORVDailyRewardsManager.Instance!;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        var first = Goals.GetGoalsByType(GoalType.Daily)[0];
        var second = Goals.GetGoalsByType(GoalType.Daily)[1];
        yield return new("CompleteAllDailyGoals", () => Goals.GetGoalsByType(GoalType.Daily).TrueForAll(goal => goal.IsCompleted));
        yield return new("CompleteGoals BoardSideQuest", Says: "Only a board can complete its quests");
        yield return new($"ForceGoalProgress {first.ID} 0", () => !first.IsCompleted);
        yield return new("PrintGoals", Says: $"type(Daily) - id({first.ID}) - status(InProgress)");
        yield return new($"SetGoalCollected {second.ID}", () => second.Collected);
        yield return new("CompleteCurrentGuidingGoal", () => Goals.GetGoalsByType(GoalType.Guiding)[0].IsCompleted);
        yield return new("SetPlaytime 5", () => Session.GoalSaveData.PlaytimeSecs == 300);
        yield return new("AdvanceTimeToGoalReset 24 60");

        yield return new("SetDailyRewardScheduleLocation daily 1 4");
        yield return new("SetDailyRewardScheduleLastRewardTimeDaysAgo daily 2");
        game.RunUntil(() => Rewards is { RewardAvailable: true, ScheduleIndex: 1, RewardIndex: 4 });
        yield return new("ClaimDailyRewards daily", () => !Rewards.RewardAvailable);
        yield return new("SetDailyRewardScheduleLastRewardTime daily \"2029-12-30 10:00\"",
            () => Rewards.CheckResponse?.m_lastRewardTime == new DateTime(2029, 12, 30, 10, 0, 0));
    }
}
