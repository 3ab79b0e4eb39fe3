using static MORV.Shared.ActivityFlags;

namespace MORV.Tests;

public sealed class TimedActivityTests
{
    private const int TID = 5;

    private readonly GameSession m_session = new(new TestTemplates().Loader, new TestClock());

    public TimedActivityTests() => Apply(new ActivityModification_NewActivityData(TID));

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
        Assert.Equal(CSRActivityOverrideState.ForceOff, record.m_csrOverrideState);

        (ActivityFlags, long, int, int, int) State() =>
            (record.m_flags, record.m_endTime, record.m_progress, record.m_lastSeenProgress, record.m_lastRewardIndex);
    }

    [Fact]
    public void A_trip_to_the_lagoon_counts_each_goblin_once_and_is_not_started_twice()
    {
        Apply(new ActivityModification_UpdateLootLagoonDetails(TID, [3], [new("gold", 5)], 10),
            new ActivityModification_StartLootLagoonSession(TID), new ActivityModification_SetLootLagoonLastStartTime(TID, 20),
            new ActivityModification_LootLagoonGoblinDefeated(0, 2), new ActivityModification_LootLagoonGoblinDefeated(TID, 2),
            new ActivityModification_LootLagoonGoblinDefeated(TID, -1), new ActivityModification_StartLootLagoonSession(TID),
            new ActivityModification_EndLootLagoonSession(TID));

        Assert.Equal([2], Data.m_lootLagoonDefeatedGoblinIndexes);
        Assert.Equal((false, 20L, 5), (Data.m_lootLagoonSessionOpen, Data.m_lootLagoonLastStartTime, Data.m_lootLagoonRewards[0].Amount));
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

        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(m_session.IsTwilightHallsDifficultyLevelUnlocked));
        Assert.True(Data is { m_twilightHallsSuccess: true, m_twilightHallsHeroes: [8], m_twilightHallsHerosUsedBySkillChecks: [8] });
    }

    private void Apply(params ActivityModification[] mods) =>
        m_session.Apply(SerializerBridge.Copy(new InventoryModifyingResponseMessage { ActivityMods = new(mods) }), "Test");
}
