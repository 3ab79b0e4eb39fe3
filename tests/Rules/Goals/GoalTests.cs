using Platform.Goals;
using static MORV.Shared.GoalSettings;
using static MORV.Shared.TileTypeMovementCounter;

namespace MORV.Tests;

public sealed class GoalTests
{
    private static readonly int sm_tile = TestContent.Id("descriptors/tiles/path"), sm_foe = TestContent.Id("descriptors/tiles/foe");
    private static readonly int sm_bonnet = TestContent.Id("gear/common/candlemakers-bonnet");
    private static readonly int sm_card = TestContent.Id("cards/meetings/the-shutter"), sm_handCard = TestContent.Id("cards/hand/glint");

    private readonly GameSession m_session = new(TestContent.Loader, TimeProvider.System);
    private readonly DirectEventDispatcher m_events = new();
    private readonly List<string> m_heard = [];

    public GoalTests() => m_session.GoalSystem = new(m_session, m_events);

    public static TheoryData<ProgressCounter, EventData, int> Counted => new()
    {
        { new TileTypeMovementCounter { m_tileTypeTIDs = [sm_tile, sm_tile] }, new TileMovementData(TileMoveType.Pass, [sm_tile]), 0 },
        { new TileTypeMovementCounter(), new TileMovementData(TileMoveType.Pass, []), 0 },
        { new TileTypeMovementCounter { m_tileTypeTIDs = [sm_tile] }, new TileMovementData(TileMoveType.Pass, [sm_foe, sm_tile]), 1 },
        { new CurrencySpentProgressCounter { m_sku = "a" }, new CurrencyChangedEventData("a", -30, null), 30 },
        { new CurrencySpentProgressCounter { m_sku = "a" }, new CurrencyChangedEventData("a", 30, null), 0 },
        { new CurrencyCollectedProgressCounter { m_sku = "a" }, new CurrencyChangedEventData("a", 30, null), 30 },
        { new CompleteEncounterCounter { m_endState = EncounterEndState.Defeat }, Fight(EncounterResultType.AutoWin), 0 },
        { new CompleteEncounterCounter { m_endState = EncounterEndState.Defeat }, Fight(EncounterResultType.Loss), 1 },
        { new CompleteEncounterCounter { m_endState = EncounterEndState.Any, m_encounterOwnerType = "pvp" }, Fight(default), 0 },
        { new CompleteEncounterCounter { m_endState = EncounterEndState.Any, m_encounterTIDs = [8] }, Fight(default), 0 },
        { new TimeOfDayProgressCounter { m_timeStart = 39600, m_timeEnd = 43200 }, new TimeOfDayEventData(39600), 1 },
        { new TimeOfDayProgressCounter { m_timeStart = 39600, m_timeEnd = 43200 }, new TimeOfDayEventData(43200), 0 },
        { new TimeOfDayProgressCounter { m_timeStart = 43200, m_timeEnd = 39600 }, new TimeOfDayEventData(41000), 0 },
        { new GearCollectedProgressCounter(), new ItemAddedData(sm_bonnet, 3, 0, TestContent.Loader), 3 },
        { new DiceCollectedProgressCounter(), new ItemAddedData(sm_bonnet, 3, 0, TestContent.Loader), 0 },
        { new ItemCollectedFromBoardProgressCounter { m_boardTID = 5 }, new ItemAddedData(sm_bonnet, 3, 6, TestContent.Loader), 0 },
        { new GearLevelReachedProgressCounter { m_itemLevel = 2 }, new ItemLevelReachedData(sm_bonnet, 3, TestContent.Loader), 0 },
        { new GearLevelReachedProgressCounter(), new ItemLevelReachedData(sm_bonnet, 3, TestContent.Loader), 1 },
        { new CardUsedProgressCounter { m_tid0 = sm_handCard }, new CardUsedData(sm_handCard, TestContent.Loader), 1 },
        { new CardUsedProgressCounter { m_tid0 = sm_handCard, m_tid1 = sm_card }, new CardUsedData(sm_handCard, TestContent.Loader), 0 },
        { new CardDrawnProgressCounter { m_tid0 = sm_card }, new CardDrawnEventData(sm_card, TestContent.Loader), 1 },
        { new GameModeEnteredProgressCounter { m_modeName = "Tower" }, new GameModeEnteredData("tower"), 0 },
        { new PlaytimeProgressCounter(), new PlaytimeEventData(119), 119 },
        { new PlayerLevelProgressCounter(), new PlayerEventData(4), 4 },
        { new DungeonCompletedProgressCounter(), new DungeonCompletedEventData(0, 0), 0 },
        { new StoryBeatCompletedProgressCounter { m_boardTID = 5, m_storyBeat = 2 }, new StoryBeatCompletedEventData(5, 2), 1 },
        { new UseSummonPortalProgressCounter(), new UseSummonPortalData(10), 10 },
        { new ItemForgedProgressCounter(), new ItemForgedData(), 1 },
        { new ProgressCombatantProgressCounter { m_progressionType = ProgressionType.Level }, new CombatantProgressData(ProgressionType.XP, 3), 0 },
        { new BoardRollProgressCounter(), new CardUsedData(sm_card, TestContent.Loader), 0 },
    };

    [Theory]
    [MemberData(nameof(Counted), DisableDiscoveryEnumeration = true)]
    public void A_counter_counts_its_own_events(ProgressCounter counter, EventData happened, int amount)
    {
        var goal = Register(new MORVGoalTemplate { m_progressCounter = counter, m_target = 1000 });

        m_events.PostEvent(happened);

        Assert.Equal(amount, goal.Progress);
    }

    [Fact]
    public void Subgoals_are_added_before_their_goal_and_removed_after_it()
    {
        m_session.GoalSystem.OnGoalRegistered += goal => m_heard.Add($"+{Name(goal)}");
        m_session.GoalSystem.OnGoalUnregistered += goal => m_heard.Add($"-{Name(goal)}");

        var goal = Register(TestContent.Loader.Require<MORVGoalTemplate>(TestContent.Id("goals/lifetime/warm-hands")));
        m_session.GoalSystem.RegisterGoal(goal, trackChanges: true);
        m_session.GoalSystem.UnregisterGoal(goal, trackChanges: true);

        string[] steps = ["warm-hands-1", "warm-hands-2", "warm-hands-3"];
        Assert.Equal([.. steps.Select(step => $"+{step}"), "+warm-hands", "-warm-hands", .. steps.Select(step => $"-{step}")], m_heard);
        Assert.Empty(m_session.GoalSaveData.Goals);
    }

    [Fact]
    public void A_goal_in_stages_shows_the_next_that_can_be_collected()
    {
        var goal = Register(TestContent.Loader.Require<MORVGoalTemplate>(TestContent.Id("goals/lifetime/warm-hands")));
        m_session.GoalSystem.UpdateGoalProgress(goal, 450);

        Assert.Equal(["warm-hands-1", "warm-hands-2", "warm-hands-3"], Enumerable.Range(0, 3).Select(_ =>
        {
            var active = goal.GetActiveGoal();
            m_session.GoalSystem.MarkGoalCollected(active);
            return Name(active);
        }));
        Assert.Equal([450, 450, 450], goal.Subgoals.Select(step => step.Progress));
    }

    [Fact]
    public void A_goal_is_completed_once_and_never_after_it_was_collected()
    {
        var goals = m_session.GoalSystem;
        var goal = Register(new MORVGoalTemplate { m_progressCounter = new BoardRollProgressCounter(), m_target = 2 });
        goals.OnGoalCompleted += _ => m_heard.Add("completed");
        goals.OnGoalUpdated += _ => m_heard.Add("updated");

        goals.UpdateGoalProgress(goal, 0);
        goals.UpdateGoalProgress(goal, -5);
        Assert.Equal(("updated", 0), (Assert.Single(m_heard), goal.Progress));

        goals.UpdateGoalProgress(goal, 3);
        goals.UpdateGoalProgress(goal, int.MaxValue);
        goals.MarkGoalCollected(goal);
        goals.UpdateGoalProgress(goal, 1);
        Assert.Equal((1, int.MaxValue), (m_heard.Count(heard => heard == "completed"), goal.Progress));
    }

    [Theory]
    [InlineData(GoalType.Daily, "2030-01-01T23:00", "2030-01-02T01:00")]
    [InlineData(GoalType.Guild, "2030-01-01T00:59", "2030-01-01T01:00")]
    [InlineData(GoalType.Playtime, "2030-01-01T01:00", "2030-01-02T01:00")] // the moment itself belongs to the new day
    public void A_day_of_goals_ends_at_the_reset_time(GoalType type, string now, string end) =>
        Assert.Equal(DateTime.Parse(end), new GoalSettings { m_dailyResetTime = 3600 }.GetResetDate(type, DateTime.Parse(now)));

    [Fact]
    public void The_soonest_reset_comes_next_and_a_kind_of_goal_without_a_time_is_overdue()
    {
        var data = m_session.GoalSaveData;
        data.UpdateTimer(GoalType.Weekly, 500);
        Assert.Equal(0, data.GetNextResetTime(GoalType.Daily, GoalType.Weekly, GoalType.Monthly).ToUnixSeconds());

        data.UpdateTimer(GoalType.Daily, 1000);
        Assert.Equal(500, data.GetNextResetTime(GoalType.Daily, GoalType.Weekly, GoalType.Monthly).ToUnixSeconds());
    }

    private static EncounterCompleteData Fight(EncounterResultType result) => new(7, result, "BoardEncounterOwner", null);

    private static string Name(GoalInstance goal) => ((MORVGoalInstance)goal).Template!.name;

    private MORVGoalInstance Register(MORVGoalTemplate template)
    {
        if (template.TID == tid.NULL)
            template.Identify(1, "goals/test");
        var goal = new MORVGoalInstance(template, GoalType.Lifetime, TestContent.Loader);
        m_session.GoalSaveData.UpdateGoal(new(goal.ID, goal.Type));
        m_session.GoalSystem.RegisterGoal(goal, trackChanges: true);
        return goal;
    }
}
