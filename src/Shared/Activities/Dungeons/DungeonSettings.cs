namespace MORV.Shared;

/// <summary>All dungeons, the requirements for each kind of them, and the weekly runes of the rotating ones.</summary>
[CreateETLObjectType("dungeonsettings")]
public sealed class DungeonSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/dungeons");

    [DataSheetField, TemplateIDField(typeof(DungeonTemplate), Required = true)] private readonly List<int> m_dungeons = [];

    /// <summary>The currency in which screens show the price of entering a difficulty level. The service always charges movement rolls.</summary>
    [DataSheetField, Currency] private readonly string m_entryCurrency = "";

    /// <summary>In seconds after midnight UTC.</summary>
    [DataSheetField] public double m_attemptsResetTime;

    /// <summary>How many seconds after closing a dungeon counts as "just closed".</summary>
    [DataSheetField] public double m_scheduleGracePeriodSeconds = 300;

    // Without a list, the kind's dungeons are open, but DungeonTypeData.IsDungeonTypeUnlocked keeps its screens locked.
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_bossBattleUnlockRequirementListTID;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_heroArenaUnlockRequirementListTID;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_rotatingDungeonUnlockRequirementListTID;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_factionStrongholdUnlockRequirementListTID;

    /// <summary>The rune sets, in the order in which the weeks use them.</summary>
    [DataSheetField, TemplateIDField(typeof(DungeonRuneSet), Required = true)] public List<int> m_runeSetTIDs = [];

    /// <summary>How long a rune set lasts, in seconds. Only for display: the weekday below decides when it changes.</summary>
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
    [PublicAPI] public TimeSpan RuneSetResetInterval => TimeSpan.FromSeconds(m_runeSetResetInterval);
    public DayOfWeek RuneSetResetDayOfWeek => m_runeSetResetDayOfWeek;

    /// <param name="kind">A <see cref="DungeonTypeData"/>.</param>
    public List<DungeonTemplate> GetAllDungeonsByType(AssetLoader loader, Type kind) =>
        [.. LoadDungeons(loader).Where(dungeon => kind.IsInstanceOfType(dungeon.Type))];

    public List<DungeonTemplate> GetAllDungeonsByType<TKind>(AssetLoader loader) where TKind : DungeonTypeData =>
        GetAllDungeonsByType(loader, typeof(TKind));

    public List<DungeonTemplate> GetAllDungeonsByGroup(AssetLoader loader, int groupID) =>
        [.. LoadDungeons(loader).Where(dungeon => dungeon.GroupID == groupID)];

    [PublicAPI]
    public int GetDungeonCountByGroup(AssetLoader loader, int groupID) => GetAllDungeonsByGroup(loader, groupID).Count;

    /// <summary>Returns the armoury dungeon that is open today or for which the player has bought an attempt, or null if there is none.</summary>
    public DungeonTemplate? FindActiveArmoryDungeonTemplate(GameSession session) =>
        GetAllDungeonsByGroup(session.Loader, DungeonTypeData.ARMORY_GROUP_ID).Find(dungeon => dungeon.EntryAllowed(session, session.UtcNow));

    /// <summary>Returns when the attempts are next reset, which is always in the future.</summary>
    public DateTime GetNextAttemptsReset(DateTime utcNow)
    {
        var today = utcNow.Date + AttemptsResetTime;
        return today > utcNow ? today : today.AddDays(1);
    }

    /// <summary>Returns when the runes next change. On the day of a change, that is a week later.</summary>
    public DateTime GetNextRuneUpdateTime(DateTime utcNow)
    {
        var day = utcNow.Date.AddDays(1);
        while (day.DayOfWeek != m_runeSetResetDayOfWeek)
            day = day.AddDays(1);
        return day;
    }

    /// <param name="offsetDelta">How many weeks from now.</param>
    /// <returns>0 if there are no sets.</returns>
    public int GetCurrentRuneSet(DateTime utcNow, int offsetDelta = 0)
    {
        if (m_runeSetTIDs.Count == 0)
            return tid.NULL;

        // Day 0 of DateTime is a Monday. Adding a day makes the weeks begin on Sundays.
        var weeks = (utcNow.Ticks / TimeSpan.TicksPerDay + 1) / 7 + offsetDelta;
        if (m_runeSetResetDayOfWeek != DayOfWeek.Sunday && utcNow.DayOfWeek >= m_runeSetResetDayOfWeek)
            weeks++;
        return m_runeSetTIDs[(int)(weeks % m_runeSetTIDs.Count)];
    }

    private IEnumerable<DungeonTemplate> LoadDungeons(AssetLoader loader) =>
        m_dungeons.Select(loader.LoadAsset<DungeonTemplate>).OfType<DungeonTemplate>();
}
