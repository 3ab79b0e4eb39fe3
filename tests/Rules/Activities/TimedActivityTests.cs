using static MORV.Shared.ActivityFlags;

namespace MORV.Tests;

public sealed class TimedActivityTests
{
    private const int TID = 5;

    // It runs on Mondays, from noon to midnight.
    private const string ACTIVITY = """
        {
          "$type": "ExtraHeroArenaAttemptsActivityTemplate",
          "m_schedule": { "m_startDate": 1704715200, "m_startInterval": 604800, "m_duration": 43200 },
          "m_tiers": [
            { "m_levels": [{ "m_progressDelta": 10 }, { "m_progressDelta": 20 }] },
            { "m_levels": [{ "m_progressDelta": 30 }] }
          ]
        }
        """;

    private readonly TestClock m_clock = new();
    private readonly ActivityTemplate m_template;
    private readonly GameSession m_session;

    public TimedActivityTests()
    {
        var templates = new TestTemplates();
        m_template = templates.Add(templates.Read<ExtraHeroArenaAttemptsActivityTemplate>(ACTIVITY), TID);
        m_session = new(templates.Loader, m_clock);
        m_session.UseSettings(new ActivitySettings { m_activityList = [new() { m_tid = TID }] });
        Apply(new ActivityModification_NewActivityData(TID));
    }

    private ActivitySaveDataContainer Data => m_session.ActivitySaveData;

    [Fact]
    public void An_activity_runs_ends_and_starts_afresh()
    {
        Apply(new ActivityModification_NewActivityData(TID), new ActivityModification_NewActivityData(0),
            new ActivityModification_StartActivity(TID + 1, 9), new ActivityModification_EndActivity(TID));
        var record = Assert.Single(Data.m_activitySaveData);
        Assert.Equal(None, record.m_flags);

        Apply(new ActivityModification_StartActivity(TID, 100), new ActivityModification_ActivityIntroSeen(TID),
            new ActivityModification_UpdateProgress(TID, true, 30), new ActivityModification_UpdateLastReward(TID, 20, 1),
            new ActivityModification_EndActivity(TID));
        Assert.Equal((HasEnded | Completed | IntroSeen, 100L, 30, 20, 1), State());

        Apply(new ActivityModification_StartActivity(TID, 200),
            new ActivityModification_SetCSROverrideState(TID, CSRActivityOverrideState.ForceOff));
        Assert.Equal((HasEnded | Active, 200L, 0, 0, -1), State());
        Assert.Equal(CSRActivityOverrideState.ForceOff, record.CSROverrideState);

        (ActivityFlags, long, int, int, int) State() =>
            (record.m_flags, record.EndTime, record.Progress, record.LastSeenProgress, record.LastRewardIndex);
    }

    [Theory]
    [InlineData(9, -1, 0.9f, 10)]
    [InlineData(10, 0, 0f, 30)]
    [InlineData(15, 0, 0.25f, 30)]
    [InlineData(30, 1, 0f, 60)]
    [InlineData(60, 2, 0f, 0)] // all are complete
    public void Levels_are_counted_across_the_tiers(int progress, int level, float towardsNext, int next)
    {
        Assert.Equal((level, towardsNext, next), (m_template.GetLevelIndexForProgress(progress),
            m_template.GetPercentTowardsNextLevel(progress), m_template.GetNextRewardProgressRequirement(progress)));
        Assert.Equal((30, 1, -1), (m_template.GetProgressForLevel(1), m_template.GetTierIndex(2), m_template.GetTierIndex(3)));
        Assert.Equal((0, 30, 0), (m_template.GetProgressForTier(0), m_template.GetProgressForTier(1), m_template.GetProgressForTier(2)));
    }

    [Fact]
    public void An_activity_keeps_its_schedule_whatever_happens_to_the_clock()
    {
        var changes = new PlayerChanges(m_session);
        var activity = m_session.ActivityState.GetActivity(TID)!;
        var seen = new List<bool>();
        foreach (var hours in (double[])[0, 11.9, 0.1, 24, 6 * 24 - 12, 364 * 24, -364 * 24])
        {
            m_clock.Advance(TimeSpan.FromHours(hours));
            new ActivityUpdater(changes).Update();
            Assert.Equal(activity.IsActive, activity.IsInActiveTimeRange(m_session.UtcNow)); // otherwise the game would poll for ever
            seen.Add(activity.IsActive);
        }
        Assert.Equal([true, true, false, false, true, true, true], seen);
        Assert.Equal(m_session.UtcNow.Date.AddDays(1), activity.EndTime);
    }

    [Theory]
    [InlineData("{ 'm_tid': 5, 'm_started': true }", Active)]
    [InlineData("{ 'm_tid': 5, 'm_started': true, 'm_ended': true }", HasEnded)]
    [InlineData("{ 'm_tid': 5, 'm_introSeen': true, 'm_completed': true, 'm_flags': 2 }", HasEnded | Completed | IntroSeen)]
    [InlineData("{ 'm_tid': 5, 'm_flags': 3 }", HasEnded | Active)]
    public void Records_of_old_saves_are_read(string json, ActivityFlags expected)
    {
        var record = SerializerBridge.FromJson<ActivitySaveDataContainer.ActivitySaveData>(json)!;
        Assert.Equal((5, -1, expected), (record.TID, record.LastRewardIndex, record.m_flags));
        Assert.Equal(expected, SerializerBridge.Copy(record).m_flags);
    }

    [Fact]
    public void A_visit_to_the_lagoon_counts_each_goblin_once_and_is_not_started_twice()
    {
        Apply(new ActivityModification_UpdateLootLagoonDetails(TID, [3], [new("gold", 5)], 10),
            new ActivityModification_StartLootLagoonSession(TID), new ActivityModification_SetLootLagoonLastStartTime(TID, 20),
            new ActivityModification_LootLagoonGoblinDefeated(0, 2), new ActivityModification_LootLagoonGoblinDefeated(TID, 2),
            new ActivityModification_LootLagoonGoblinDefeated(TID, -1), new ActivityModification_StartLootLagoonSession(TID),
            new ActivityModification_EndLootLagoonSession(TID));

        Assert.Equal([2], Data.LootLagoonDefeatedGoblinIndexes);
        Assert.Equal((false, 20L, 5), (Data.LootLagoonSessionOpen, Data.m_lootLagoonLastStartTime, Data.LootLagoonRewards[0].Amount));
    }

    [Fact]
    public void Only_a_running_session_of_the_halls_unlocks_the_next_difficulty()
    {
        Apply(new ActivityModification_UpdateTwilightHallsHeroes(TID, [8]), new ActivityModification_StartTwilightHallsSession(TID, 10, 0),
            new ActivityModification_TwilightHallsSkillCheckHeroSelected(TID, 8),
            new ActivityModification_UpdateHighestTwilightHallsDifficulty(TID, 0),
            new ActivityModification_EndTwilightHallsSession(TID, true),
            new ActivityModification_UpdateHighestTwilightHallsDifficulty(TID, 4),
            new ActivityModification_EndTwilightHallsSession(TID, false));

        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(Data.IsTwilightHallsDifficultyLevelUnlocked));
        Assert.True(Data is { TwilightHallsSuccess: true, TwilightHallsHeroes: [8], m_twilightHallsHerosUsedBySkillChecks: [8] });
    }

    private void Apply(params ActivityModification[] mods) =>
        m_session.Apply(SerializerBridge.Copy(new InventoryModifyingResponseMessage { ActivityMods = new(mods) }), "Test");
}
