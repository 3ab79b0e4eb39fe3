namespace MORV.Shared;

/// <summary>All dungeons, what opens each kind of them, and the runes that rule in the rotating ones from week to week.</summary>
[CreateETLObjectType("dungeonsettings")]
public sealed class DungeonSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/dungeons");

    [DataSheetField, TemplateIDField(typeof(DungeonTemplate), Required = true)] public List<int> m_dungeons = [];

    /// <summary>What a difficulty level's entry is paid in.</summary>
    [DataSheetField, Currency] public string m_entryCurrency = "";

    /// <summary>In seconds after midnight by UTC.</summary>
    [DataSheetField] public double m_attemptsResetTime;

    /// <summary>In seconds. For so long after its end, a dungeon has "just closed".</summary>
    [DataSheetField] public double m_scheduleGracePeriodSeconds = 300;

    // A list that isn't named passes.
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_bossBattleUnlockRequirementListTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_heroArenaUnlockRequirementListTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_rotatingDungeonUnlockRequirementListTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_factionStrongholdUnlockRequirementListTID;

    /// <summary>In the order in which the weeks bring them.</summary>
    [DataSheetField, TemplateIDField(typeof(DungeonRuneSet), Required = true)] public List<int> m_runeSetTIDs = [];

    /// <summary>In seconds. The weekday below decides; this only tells how long a set rules.</summary>
    [DataSheetField] public double m_runeSetResetInterval = 604_800;

    [DataSheetField] public DayOfWeek m_runeSetResetDayOfWeek;

    public IReadOnlyList<int> Dungeons => m_dungeons;
    public string EntryCurrency => m_entryCurrency;
    public TimeSpan AttemptsResetTime => TimeSpan.FromSeconds(m_attemptsResetTime);
    public TimeSpan ScheduleGracePeriod => TimeSpan.FromSeconds(m_scheduleGracePeriodSeconds);
    public int BossBattleUnlockRequirementListTID => m_bossBattleUnlockRequirementListTID;
    public int HeroArenaUnlockRequirementListTID => m_heroArenaUnlockRequirementListTID;
    public int RotatingDungeonUnlockRequirementListTID => m_rotatingDungeonUnlockRequirementListTID;
    public int FactionStrongHoldUnlockRequirementListTID => m_factionStrongholdUnlockRequirementListTID;
    public IReadOnlyList<int> RuneSetTIDs => m_runeSetTIDs;
    public TimeSpan RuneSetResetInterval => TimeSpan.FromSeconds(m_runeSetResetInterval);
    public DayOfWeek RuneSetResetDayOfWeek => m_runeSetResetDayOfWeek;

    /// <param name="kind">A <see cref="DungeonTypeData"/>.</param>
    public List<DungeonTemplate> GetAllDungeonsByType(AssetLoader loader, Type kind) =>
        [.. LoadDungeons(loader).Where(dungeon => kind.IsInstanceOfType(dungeon.m_type))];

    public List<DungeonTemplate> GetAllDungeonsByType<TKind>(AssetLoader loader) where TKind : DungeonTypeData =>
        GetAllDungeonsByType(loader, typeof(TKind));

    public List<DungeonTemplate> GetAllDungeonsByGroup(AssetLoader loader, int groupID) =>
        [.. LoadDungeons(loader).Where(dungeon => dungeon.m_groupID == groupID)];

    public int GetDungeonCountByGroup(AssetLoader loader, int groupID) => GetAllDungeonsByGroup(loader, groupID).Count;

    /// <summary>The armoury's dungeon of today, or one for which the player has bought an attempt; null: there is none.</summary>
    public DungeonTemplate? FindActiveArmoryDungeonTemplate(GameSession session) =>
        GetAllDungeonsByGroup(session.Loader, DungeonTypeData.ARMORY_GROUP_ID).Find(dungeon => dungeon.EntryAllowed(session, session.UtcNow));

    /// <summary>When the attempts are next given anew: always after now.</summary>
    public DateTime GetNextAttemptsReset(DateTime utcNow)
    {
        var today = utcNow.Date + AttemptsResetTime;
        return today > utcNow ? today : today.AddDays(1);
    }

    /// <summary>On the weekday of the change itself, the next one is a week ahead.</summary>
    public DateTime GetNextRuneUpdateTime(DateTime utcNow)
    {
        var day = utcNow.Date.AddDays(1);
        while (day.DayOfWeek != m_runeSetResetDayOfWeek)
            day = day.AddDays(1);
        return day;
    }

    /// <param name="offsetDelta">How many weeks from now.</param>
    /// <returns>0 without any set.</returns>
    public int GetCurrentRuneSet(DateTime utcNow, int offsetDelta = 0)
    {
        if (m_runeSetTIDs.Count == 0)
            return tid.NULL;

        // The calendar of the clock begins on a Monday, so one day more makes its weeks begin on Sundays.
        var weeks = (utcNow.Ticks / TimeSpan.TicksPerDay + 1) / 7 + offsetDelta;
        if (m_runeSetResetDayOfWeek != DayOfWeek.Sunday && utcNow.DayOfWeek >= m_runeSetResetDayOfWeek)
            weeks++;
        return m_runeSetTIDs[(int)(weeks % m_runeSetTIDs.Count)];
    }

    private IEnumerable<DungeonTemplate> LoadDungeons(AssetLoader loader) =>
        m_dungeons.Select(loader.LoadAsset<DungeonTemplate>).OfType<DungeonTemplate>();
}
