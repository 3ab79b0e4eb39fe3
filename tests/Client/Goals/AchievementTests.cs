using Platform.Achievements;
using Platform.DailyRewards;
using Platform.Goals;

namespace MORV.Tests;

public sealed class AchievementTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static AchievementManager Manager => AchievementManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Progress_is_kept_within_its_bounds_and_every_waiting_caller_gets_the_list()
    {
        List<bool> reported = [];
        Manager.ReportProgress("even-so", 150, reported.Add);
        Manager.ReportProgress("gerald", -5, reported.Add);
        m_game.RunUntil(() => reported.Count == 2);

        List<IReadOnlyList<IPlatformAchievement>> lists = [];
        Manager.LoadAchievements(lists.Add);
        Manager.LoadAchievements(lists.Add);
        m_game.RunUntil(() => lists.Count == 2);

        Assert.Same(lists[0], lists[1]);
        Assert.True(Assert.Single(lists[0], achievement => achievement.AchievementID == "even-so") is { Completed: true, PercentCompleted: 100 });
    }

    [Fact]
    public void Goals_that_the_service_has_completed_are_reported_once()
    {
        var goal = GoalManager.Instance.RegisteredGoals.First(goal => goal.Asset.PlatformAchievementID.Length > 0);
        var manager = MORVAchievementManager.MORVInstance!;
        manager.RegisterAutoCompleteIDs([goal.ID, "gone"]);
        manager.ProcessAutoCompletedGoals();
        manager.ProcessAutoCompletedGoals();

        IReadOnlyList<IPlatformAchievement>? list = null;
        m_game.App.Run(0.5f);
        Manager.LoadAchievements(answer => list = answer);
        m_game.RunUntil(() => list is not null);

        Assert.True(Assert.Single(list!, achievement => achievement.AchievementID == goal.Asset.PlatformAchievementID).Completed);
    }

    [Theory]
    [InlineData(25, 2)] // halves go to the even number
    [InlineData(35, 4)]
    [InlineData(900, 10)]
    public void Steps_follow_from_the_percentage(double percent, int steps)
    {
        var entry = new AchievementEntry("", 1, 0, 1, "", "", long.MaxValue, 0, 10);
        var achievement = GPAchievement.CreateFromAndroid(entry, new(new("", () => [])))!;
        achievement.PercentCompleted = percent;
        Assert.Equal((steps * 10.0, int.MaxValue), (achievement.PercentCompleted, achievement.Points));
    }

    [Fact]
    public void The_platform_has_no_daily_rewards_of_its_own()
    {
        var client = DailyRewardClient.Instance();
        client.Initialize();
        List<object?> answers = [];
        client.HasDailyReward((success, hasReward, _, _) => answers.Add((success, hasReward)));
        client.GetDailyRewards((success, results) => answers.Add((success, results!.notChosenRewards.Count)), true, 2, false);
        client.GetDailyRewardSchedule((success, schedule) => answers.Add((success, schedule!.hasReward)));
        m_game.RunUntil(() => answers.Count == 3);

        Assert.Equivalent(new object[] { (true, false), (true, 0), (true, false) }, answers);
    }
}
