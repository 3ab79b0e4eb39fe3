namespace MORV.Tests;

public sealed class DungeonTests
{
    private const int GROUP = 7;

    private readonly GameSession m_session = new(new TestTemplates().Loader, new TestClock());
    private readonly DungeonTemplate m_cellar = new() { m_type = new RotatingDungeonData(), m_groupID = GROUP };

    public DungeonTests() => m_session.DungeonSaveData.m_dungeonGroups.Add(new() { m_groupID = GROUP });

    [Fact]
    public void Every_kind_of_change_comes_over_the_wire_into_its_own_counter()
    {
        long inAMinute = m_session.UtcNow.ToUnixSeconds() + 60;

        Apply(
            new DungeonModification_ResetSeen("Boss Battle", false), new DungeonModification_ResetTime(inAMinute),
            new DungeonModification_ResetSeen("Hero Arena", false), new DungeonModification_CSRDungeons(true),
            new DungeonModification_CurrentEncounter(new() { m_id = "fight" }),
            new DungeonModification_HeroAttemptsRemaining(1), new DungeonModification_HeroAttemptsRefreshes(2),
            new DungeonModification_BossBattleAttemptsRemaining(3), new DungeonModification_BossBattleAttemptsRefreshes(4),
            new DungeonModification_GroupAttemptsRemaining(GROUP, 5), new DungeonModification_GroupAttemptRefreshes(GROUP, 6),
            new DungeonModification_GroupBonusAttemptsRemaining(GROUP, 7), new DungeonModification_GroupSeen(GROUP, true),
            new DungeonModification_HighestUnlockedDifficulty(GROUP, 2), new DungeonModification_AutoWinnableDifficulty(GROUP, [1]),
            new DungeonModification_AutoWinnableDifficulty(GROUP, null), new DungeonModification_GroupAttemptsRemaining(99, 9));

        var data = m_session.DungeonSaveData;
        var group = Assert.Single(data.m_dungeonGroups);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7],
        [
            data.m_heroArenaAttemptsRemaining, data.m_heroArenaAttemptRefreshesPurchasedToday, data.m_bossBattleAttemptsRemaining,
            data.m_bossBattleAttemptRefreshesPurchasedToday, group.m_attemptsRemaining, group.m_attemptRefreshesPurchasedToday,
            group.m_bonusAttemptsRemaining,
        ]);
        Assert.Equal(["Hero Arena"], data.m_dungeonTypeResetSeen.Keys);
        Assert.Equal((60f, "fight", true, true),
            (m_session.SecondsUntilDungeonsReset, data.m_currentEncounter?.m_id, data.m_csrAreAllDungeonsEnabled, group.m_groupSeen));
        Assert.Equal([(true, false), (true, true), (true, false), (false, false)], Enumerable.Range(0, 4).Select(level =>
            (m_session.IsDungeonDifficultyLevelUnlocked(m_cellar, level),
                m_session.IsDungeonDifficultyLevelAutoWinnable(m_cellar, level))));
    }

    [Theory]
    [InlineData(DayOfWeekFlags.None, 0, 3)]
    [InlineData(DayOfWeekFlags.Monday, 0, 3)]
    [InlineData(DayOfWeekFlags.Tuesday, 0, 0)]
    [InlineData(DayOfWeekFlags.Tuesday, 2, 2)] // bought attempts open a closed dungeon
    public void The_days_attempts_count_only_while_the_dungeon_is_open(DayOfWeekFlags days, int bought, int left)
    {
        m_cellar.m_scheduleWeekDays = days;

        Apply(new DungeonModification_GroupAttemptsRemaining(GROUP, 3), new DungeonModification_GroupBonusAttemptsRemaining(GROUP, bought));

        Assert.Equal(left, m_session.GetStandardOrBonusAttemptsRemainingForDungeon(m_cellar));
    }

    private void Apply(params DungeonModification[] mods) =>
        m_session.Apply(SerializerBridge.Copy(new InventoryModifyingResponseMessage { DungeonMods = new() { Mods = [.. mods] } }), "Test");
}
