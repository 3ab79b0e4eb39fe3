using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>The event "busy ring" runs every third week, from Thursday to Monday. In these tests it also pays rewards.</summary>
public sealed class ActivityCallsTests() : Wire(new(content: CreateContent()))
{
    private static readonly int sm_ring = TestContent.Id("activities/busy-ring");

    private ActivityInstance Ring => Session.ActivityState.GetActivity(sm_ring)!;

    [Fact]
    public void Rewards_that_were_reached_are_paid_once_even_after_the_end_of_the_event()
    {
        Assert.False(Ring.IsActive);
        Rig.Clock.Advance(new DateTime(2030, 1, 3, 0, 0, 1) - ServiceRig.Start);
        while (!Ring.IsActive)
        {
            Rig.Clock.Advance(TimeSpan.FromDays(7));
            Player.PollActivities();
        }
        Assert.Equal((DayOfWeek.Thursday, DayOfWeek.Monday), (Session.UtcNow.DayOfWeek, Ring.EndTime.DayOfWeek));

        Change(new CSRSetActivityProgressRequest(sm_ring, 15));
        Assert.Equal(5, Claim());
        Change(new CSRAddActivityProgressRequest(sm_ring, 100));
        Assert.True(Ring.Completed);
        Rig.Clock.Advance(TimeSpan.FromDays(4));
        Player.PollActivities();
        Assert.False(Ring.IsActive);
        Assert.Equal(6 + 7, Claim());
        Assert.Equal(0, Claim());
    }

    [Fact]
    public void Uncollected_rewards_arrive_by_message_when_the_event_starts_again()
    {
        while (!Ring.IsActive)
        {
            Rig.Clock.Advance(TimeSpan.FromDays(1));
            Player.PollActivities();
        }
        Change(new CSRSetActivityProgressRequest(sm_ring, 25));
        Rig.Clock.Advance(TimeSpan.FromDays(21));
        Player.PollActivities();
        Player.PollActivities();
        Assert.Equal((true, 0, 0), (Ring.IsActive, Ring.Progress, Claim()));
        var letterTID = TestContent.Id("mail/still-at-your-place");
        var letters = new List<MailRow>();
        Rig.Arrange(Player.ContactID, call => letters = [.. call.Database.Table<MailRow>().Where(row => row.LetterTID == letterTID)]);
        Assert.Contains($"{5 + 6}", Assert.Single(letters).Content);
    }

    [Fact]
    public void An_event_unlocked_by_a_finished_board_adds_its_attempts_at_once()
    {
        ActivityInstance Table() => Session.ActivityState.GetActivity(TestContent.Id("activities/long-table"))!;
        while (!Table().IsInActiveTimeRange(Session.UtcNow))
            Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        var wasActive = Table().IsActive;
        var tries = Session.DungeonSaveData.BossBattleAttemptsRemaining;

        Rig.Arrange(Player, call => call.Session.FinishBoards());
        Player.Load();
        Player.PollActivities();
        Assert.Equal((false, true, tries + 1), (wasActive, Table().IsActive, Session.DungeonSaveData.BossBattleAttemptsRemaining));
    }

    [Fact]
    public void An_event_that_is_switched_off_adds_no_more_attempts_and_can_continue_later()
    {
        while (!Ring.IsActive)
        {
            Rig.Clock.Advance(TimeSpan.FromDays(1));
            Player.PollActivities();
        }
        Change(new CSRSetActivityProgressRequest(sm_ring, 15));
        var dungeon = Session.DungeonSettings.GetAllDungeonsByType<HeroArenaData>(Session.Loader)[0];
        var tries = dungeon.GetDailyAttempts(Session);
        var entry = Session.ActivitySettings.GetActivity(sm_ring)!;

        entry.m_enabled = false;
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        Assert.Equal((tries - 2, tries - 2), (dungeon.GetDailyAttempts(Session), Session.DungeonSaveData.HeroArenaAttemptsRemaining));

        entry.m_enabled = true;
        Player.Load();
        Assert.Equal((tries, 15), (dungeon.GetDailyAttempts(Session), Ring.Progress));
    }

    [Fact]
    public void A_developer_can_override_the_schedule()
    {
        Change(new CSRStartActivityRequest(sm_ring));
        Rig.Clock.Advance(TimeSpan.FromDays(90));
        Player.PollActivities();
        Assert.True(Ring.IsActive && Ring.EndTime > Session.UtcNow);
        Change(new CSRStopActivityRequest(sm_ring));
        Assert.False(Ring.IsActive);
        Change(new CSRClearOverrideStateRequest(sm_ring));
        Assert.Equal(Ring.IsInActiveTimeRange(Session.UtcNow), Ring.IsActive);

        Change(new CSRSetActivityLevelRequest(sm_ring, 1));
        Assert.Equal(20, Ring.Progress);
        Change(new CSRSetActivityTierRequest(sm_ring, 0));
        Assert.Equal(0, Ring.Progress);
        Change(new CSRSetActivityLevelRequest(sm_ring, 2));
        Claim();
        Change(new CSRResetActivityRequest(sm_ring));
        Assert.Equal((0, -1), (Ring.Progress, Ring.LastRewardIndex));
    }

    [Fact]
    public void An_activity_that_the_player_does_not_have_is_rejected()
    {
        Ask<ActivityResponse>(new ActivityIntroSeenRequest(7), ActivityErrorCode.InvalidActivity);
        Ask<ActivityResponse>(new ActivityIntroSeenRequest(sm_ring));
        Assert.True(((MORVActivityInstance)Ring).IntroSeen);
    }

    private static ContentLibrary CreateContent() => new(TestContent.Library.Index, template =>
    {
        if (template is ExtraHeroArenaAttemptsActivityTemplate ring)
        {
            ring.m_tiers = [new() { m_levels = [Level(5), Level(6), Level(7)] }];
            ring.m_startRequirements = tid.NULL;
        }
    });

    private static ActivityTemplate.ActivityLevel Level(int gold) => new() { m_progressDelta = 10, m_rewards = [new(GOLD, gold)] };

    private void Change(object request) => Ask<ActivityResponse>(request);

    private int Claim()
    {
        var before = Session.GetBalance(GOLD);
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_ring));
        return Session.GetBalance(GOLD) - before;
    }
}
