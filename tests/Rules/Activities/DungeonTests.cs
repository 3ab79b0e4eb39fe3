namespace MORV.Tests;

public sealed class DungeonTests
{
    private const int GROUP = 7;

    private readonly GameSession m_session = new(new TestTemplates().Loader, new TestClock());
    private readonly DungeonTemplate m_cellar = new() { m_type = new RotatingDungeonData(), m_groupID = GROUP };

    public DungeonTests() => m_session.DungeonSaveData.m_dungeonGroups.Add(new() { m_groupID = GROUP });

    [Fact]
    public void Every_kind_of_modification_changes_its_own_value()
    {
        var inAMinute = m_session.UtcNow.ToUnixSeconds() + 60;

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
        var group = Assert.Single(data.DungeonGroups);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7],
        [
            data.HeroArenaAttemptsRemaining, data.HeroArenaAttemptRefreshesPurchasedToday, data.BossBattleAttemptsRemaining,
            data.BossBattleAttemptRefreshesPurchasedToday, group.AttemptsRemaining, group.AttemptRefreshesPurchasedToday,
            group.BonusAttemptsRemaining,
        ]);
        Assert.Equal(["Hero Arena"], data.m_dungeonTypeResetSeen.Keys);
        Assert.Equal((60f, "fight", true, true),
            (m_session.SecondsUntilDungeonsReset, data.CurrentEncounter?.ID, data.CSRAreAllDungeonsEnabled, group.m_groupSeen));
        Assert.Equal([(true, false), (true, true), (true, false), (false, false)], Enumerable.Range(0, 4).Select(level =>
            (m_session.IsDungeonDifficultyLevelUnlocked(m_cellar, level),
                m_session.IsDungeonDifficultyLevelAutoWinnable(m_cellar, level))));
    }

    [Theory]
    [InlineData(DayOfWeekFlags.None, 0, 3)]
    [InlineData(DayOfWeekFlags.Monday, 0, 3)]
    [InlineData(DayOfWeekFlags.Tuesday, 0, 0)]
    [InlineData(DayOfWeekFlags.Tuesday, 2, 2)] // bought attempts open a closed dungeon
    public void The_attempts_of_a_day_count_only_while_the_dungeon_is_open(DayOfWeekFlags days, int bought, int left)
    {
        m_cellar.m_scheduleWeekDays = days;

        Apply(new DungeonModification_GroupAttemptsRemaining(GROUP, 3), new DungeonModification_GroupBonusAttemptsRemaining(GROUP, bought));

        Assert.Equal(left, m_session.GetStandardOrBonusAttemptsRemainingForDungeon(m_cellar));
    }

    [Theory]
    [InlineData(DayOfWeekFlags.None, 0, 0, true)]
    [InlineData(DayOfWeekFlags.Monday | DayOfWeekFlags.Wednesday, -1, 1, false)] // inside its time, but on a Tuesday
    [InlineData(DayOfWeekFlags.Tuesday, 0, 1, true)] // from its first second on
    [InlineData(DayOfWeekFlags.Tuesday, -1, 0, false)] // its last second is over
    public void A_dungeon_opens_on_its_days_from_its_start_to_its_end(DayOfWeekFlags days, int start, int end, bool isOpen)
    {
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        m_cellar.m_scheduleWeekDays = days;
        if ((start, end) != (0, 0))
        {
            m_cellar.m_scheduleStartTime = now.AddHours(start).ToUnixSeconds();
            m_cellar.m_scheduleEndTime = now.AddHours(end).ToUnixSeconds();
        }
        Assert.Equal(isOpen, m_cellar.ScheduleAllowsEntry(now));
    }

    [Theory]
    [InlineData(DayOfWeek.Wednesday, "2024-01-02T23:59:59", 3, "2024-01-03")]
    [InlineData(DayOfWeek.Wednesday, "2024-01-03T00:00:00", 0, "2024-01-10")]
    [InlineData(DayOfWeek.Wednesday, "2024-01-07T12:00:00", 0, "2024-01-10")]
    [InlineData(DayOfWeek.Wednesday, "2024-01-10T00:00:00", 1, "2024-01-17")]
    [InlineData(DayOfWeek.Sunday, "2024-01-06T23:59:59", 3, "2024-01-07")]
    [InlineData(DayOfWeek.Sunday, "2024-01-07T00:00:00", 0, "2024-01-14")]
    public void The_runes_change_on_their_weekday_and_at_the_announced_time(DayOfWeek day, string now, int set, string next)
    {
        var settings = new DungeonSettings { m_runeSetTIDs = [10, 11, 12, 13], m_runeSetResetDayOfWeek = day };
        var utcNow = DateTime.Parse(now);
        Assert.Equal((10 + set, DateTime.Parse(next)), (settings.GetCurrentRuneSet(utcNow), settings.GetNextRuneUpdateTime(utcNow)));
        Assert.Equal(0, new DungeonSettings().GetCurrentRuneSet(utcNow));
    }

    [Theory]
    [InlineData(-1, 0, "")]
    [InlineData(0, 1, "1 4")]
    [InlineData(2, 2, "1 2 4")]
    [InlineData(4, 3, "1 2 3 4")]
    public void Deeper_levels_carry_more_runes(int level, int carried, string active)
    {
        var kind = new RotatingDungeonData { m_runeIncrementDifficulies = [0, 2, 4] };
        var set = new DungeonRuneSet { m_runeTIDs = [1, 2, 3, 4] };
        Assert.Equal((carried, active), (kind.GetRuneCountForDifficulty(level),
            string.Join(' ', set.RuneTIDs.Where(rune => kind.IsRuneActiveForDifficulty(set, rune, level)))));
    }

    [Theory]
    [InlineData(DayOfWeekFlags.None, 3, 0, false)]
    [InlineData(DayOfWeekFlags.Monday, 3, 0, true)] // not on a Tuesday
    [InlineData(DayOfWeekFlags.None, 0, 0, true)]
    [InlineData(DayOfWeekFlags.None, 0, 1, false)]
    public void A_stronghold_sells_attempts_only_when_there_are_none_left(DayOfWeekFlags days, int left, int bought, bool sells)
    {
        var hall = new DungeonTemplate { m_type = new FactionStrongholdData(), m_groupID = GROUP, m_scheduleWeekDays = days };
        Apply(new DungeonModification_GroupAttemptsRemaining(GROUP, left), new DungeonModification_GroupBonusAttemptsRemaining(GROUP, bought));
        Assert.Equal(sells, hall.m_type.CanPurchaseBonusAttempts(m_session, hall, new DateTime(2030, 1, 1)));
    }

    private void Apply(params DungeonModification[] mods) =>
        m_session.Apply(SerializerBridge.Copy(new InventoryModifyingResponseMessage { DungeonMods = new() { Mods = [.. mods] } }), "Test");
}
