using Platform.Achievements;
using Platform.Goals;
using Platform.Login;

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
    [InlineData(25, 2)] // halves are rounded to the even number
    [InlineData(35, 4)]
    [InlineData(900, 10)]
    public void Steps_follow_from_the_percentage(double percent, int steps)
    {
        var entry = new AchievementEntry("", 1, 0, 1, "", "", long.MaxValue, 0, 10);
        var achievement = GPAchievement.CreateFromAndroid(entry, new(new(() => [])))!;
        achievement.PercentCompleted = percent;
        Assert.Equal((steps * 10.0, int.MaxValue), (achievement.PercentCompleted, achievement.Points));
    }

    [Fact]
    public void Each_account_has_achievements_of_its_own_and_the_list_tells_how_far_they_are()
    {
        var isReported = false;
        Manager.ReportProgress("even-so", 0.7f * 100.0, success => isReported = success); // as a goal reports 7 of 10
        m_game.RunUntil(() => isReported);
        Assert.Equal((0, 70), (PercentOf("even-so", "somebody-else"), PercentOf("even-so", LoginIDs.CID)));

        Manager.ShowAchievementsUI();
        m_game.Rest();
        Assert.Contains("Even So: 70 %", TextOf("MessageBox/m_messageText"), StringComparison.Ordinal);
    }

    private double PercentOf(string id, string contactID)
    {
        IReadOnlyList<IPlatformAchievement>? list = null;
        var own = LoginIDs.CID;
        LoginIDs.CID = contactID;
        Manager.LoadAchievements(answer => list = answer);
        LoginIDs.CID = own;
        m_game.RunUntil(() => list is not null);
        var achievement = Assert.Single(list!, achievement => achievement.AchievementID == id);
        m_game.RunUntil(() => achievement.Image is not null);
        Assert.DoesNotContain("$", achievement.Description, StringComparison.Ordinal);
        return achievement.PercentCompleted;
    }
}
