namespace MORV.Tests;

/// <summary>A player who has finished two boards of the campaign when the bread crumbs start.</summary>
public sealed class CrumbsTests : Wire
{
    private const string FIRST = "first-crumbs", BREAD = "bread-crumbs", CAKE = "cake-crumbs";

    public CrumbsTests() : base(new())
    {
        AdvanceTo(BREAD);
        Rig.Arrange(Player, call =>
        {
            call.Session.FinishBoards(2);
        });
        Player.Load();
    }

    private IEnumerable<string> Running =>
        Session.ActivityState.Activities.Where(activity => activity is { IsActive: true, Template: TieredSpenderActivityBase }).Select(activity => activity.Template!.name);

    [Fact]
    public void New_players_get_their_own_spender_event_once_and_before_all_others()
    {
        Assert.Equal([FIRST], Running);
        Rig.Arrange(Player, call =>
        {
            call.Changes.Give(TestSKUs.GOLD, 1000);
            call.Changes.Charge([new(TestSKUs.GOLD, 50)], "test", times: 11);
        });
        Player.Load();
        Assert.Equal(11, Session.ActivityState.GetActivity(TestContent.Id($"activities/{FIRST}"))!.Progress);

        // What is spent after the end doesn't count, even if the game hasn't polled since.
        Rig.Clock.Advance(TimeSpan.FromDays(5.5));
        Rig.Arrange(Player, call => call.Changes.Charge([new(TestSKUs.GOLD, 50)], "test"));
        Assert.Equal(11, Session.ActivityState.GetActivity(TestContent.Id($"activities/{FIRST}"))!.Progress);
        Player.PollActivities();
        Assert.Empty(Running);
        AdvanceTo(CAKE);
        Player.PollActivities();
        Assert.Equal([CAKE], Running);
    }

    [Fact]
    public void Points_in_a_reward_count_at_once_and_can_complete_another_level()
    {
        var first = TestContent.Id($"activities/{FIRST}");
        Ask<ActivityResponse>(new CSRSetActivityProgressRequest(first, 295));
        var claimed = Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(first));

        // The fifth level pays a box with 5 points.
        Assert.Equal((0, 300), (claimed.StartProgress, claimed.EndProgress));
        Assert.Equal((300, 5), (Session.ActivityState.GetActivity(first)!.LastSeenProgress, Session.ActivityState.GetActivity(first)!.LastRewardIndex));
    }

    [Fact]
    public void A_wrong_clock_does_not_permanently_end_the_spender_event_of_new_players()
    {
        foreach (var days in new[] { 364, -364 })
        {
            Rig.Clock.Advance(TimeSpan.FromDays(days));
            Player.PollActivities();
        }

        Assert.Equal([FIRST], Running);
    }

    private void AdvanceTo(string activity)
    {
        var next = TestContent.Library.Get<MORVActivityTemplate>($"activities/{activity}").GetNextStartTime(Session.UtcNow);
        Rig.Clock.Advance(next - Session.UtcNow + TimeSpan.FromMinutes(1));
    }
}
