namespace MORV.Shared;

/// <summary>A series of battles of increasing difficulty, which the player may enter a few times a day.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("dungeon")]
public sealed class DungeonTemplate : TemplateObject, IHasAppearance, ICombatTeamValidator
{
    public DungeonTypeData? m_type;

    /// <summary>Dungeons of one group share their attempts and their progress.</summary>
    public int m_groupID = -1;

    /// <summary>The difficulty levels, the easiest first.</summary>
    [TemplateIDField(typeof(DungeonDifficultyLevelTemplate), Required = true)] private readonly List<int> m_difficultyLevelTIDs = [];

    /// <summary>The rewards that are displayed. They aren't necessarily those that are granted.</summary>
    [TemplateIDField(typeof(ICreatesDisplayInfo))] private readonly List<int> m_rewardPanelInfoTIDs = [];

    /// <summary>The board whose story must be completed to open the dungeon; 0 for none.</summary>
    [TemplateIDField(typeof(BoardTemplate))] public int m_boardToCompleteTID;

    private readonly AppearanceComponent? m_appearance;
    public int m_dailyAttempts;

    /// <summary>Whether the dungeon is only announced for later. It is never open then.</summary>
    public bool m_futureUnlock;

    // Attempts that can be bought.
    private readonly CurrencyAmount? m_bonusAttemptCost;
    private readonly int m_bonusAttemptsGainedFromPurchase;

    [TemplateIDField] private readonly int m_dungeonInfoUITID;
    [TemplateIDField] private readonly int m_lootEntryTID;
    [TemplateIDField(typeof(RecommendedHeroSetTemplate))] private readonly int m_recommendedHeroesSetTID;
    [TemplateIDField] private readonly int m_lootSpriteTID;
    private readonly LocalizationText m_lootDescription = new();

    /// <summary>The days on which the dungeon is open; <c>None</c> for every day.</summary>
    [EnumFlag] public DayOfWeekFlags m_scheduleWeekDays;

    // In Unix seconds. A value of 0 or less means no limit.
    public double m_scheduleStartTime;
    public double m_scheduleEndTime;

    private readonly int m_sortPriority;

    /// <summary>The extra share of the rewards for watching a video, such as 0.25; 0 for none.</summary>
    private readonly float m_adWatchPercentage;

    public DungeonTypeData? Type => m_type;
    public int GroupID => m_groupID;
    public LocalizationText? DisplayName => m_appearance?.Name;
    public LocalizationText? DisplayDescription => m_appearance?.Desc;
    public int DisplaySpriteTID => m_appearance?.SpriteTID ?? tid.NULL;
    public LocalizationText LootDescription => m_lootDescription;
    public int LootSpriteTID => m_lootSpriteTID;
    public int DifficultyLevelCount => m_difficultyLevelTIDs.Count;
    public IReadOnlyList<int> DifficultyLevelTIDs => m_difficultyLevelTIDs;
    public IReadOnlyList<int> RewardPanelInfoTIDs => m_rewardPanelInfoTIDs;
    public AppearanceComponent? Appearance => m_appearance;
    public DayOfWeekFlags DaysScheduled => m_scheduleWeekDays;
    public bool FutureUnlock => m_futureUnlock;
    public int SortPriority => m_sortPriority;
    public float AdWatchPercentage => m_adWatchPercentage;
    public CurrencyAmount? BonusAttemptCost => m_bonusAttemptCost;
    public int BonusAttemptsGainedFromPurchase => m_bonusAttemptsGainedFromPurchase;
    public int LootEntryTID => m_lootEntryTID;
    public int DungeonInfoUITID => m_dungeonInfoUITID;
    public int RecommendedHeroesSetTID => m_recommendedHeroesSetTID;

    /// <summary>Null if all heroes may fight here.</summary>
    public List<int>? AllowedHeroDescriptorTIDs => m_type?.AllowedHeroDescriptorTIDs;

    public DateTime GetDailyAttemptsResetTime(GameSession session) =>
        m_type?.GetDailyAttemptsResetTime(session) ?? TimeHelpers.DateTimeForUnixSeconds(0);

    /// <summary>Whether the dungeon is unlocked, even if it is closed today.</summary>
    public bool IsUnlocked(GameSession session) => !m_futureUnlock
        && HasCompletedRequiredBoard(session) && m_type?.IsUnlocked(session) == true;

    public bool HasCompletedRequiredBoard(GameSession session) =>
        tid.IsNull(m_boardToCompleteTID) || session.HasCompletedBoard(m_boardToCompleteTID);

    public bool DayOfTheWeekMatchesSchedule(DayOfWeek day) =>
        m_scheduleWeekDays == DayOfWeekFlags.None || m_scheduleWeekDays.ContainsDayOfWeek(day);

    /// <summary>Whether a time is within the schedule. The end itself isn't.</summary>
    public bool WithinScheduleBounds(DateTime utcNow) =>
        (m_scheduleStartTime <= 0 || utcNow >= TimeHelpers.DateTimeForUnixSeconds(m_scheduleStartTime))
        && (m_scheduleEndTime <= 0 || utcNow < TimeHelpers.DateTimeForUnixSeconds(m_scheduleEndTime));

    public bool ScheduleAllowsEntry(DateTime utcNow) => DayOfTheWeekMatchesSchedule(utcNow.DayOfWeek) && WithinScheduleBounds(utcNow);

    /// <summary>Negative once the schedule has begun.</summary>
    public double GetSecondsUntilScheduledStartTime(DateTime utcNow) =>
        (TimeHelpers.DateTimeForUnixSeconds(m_scheduleStartTime) - utcNow).TotalSeconds;

    /// <summary>Whether the player may enter. With a bought attempt that is possible even on a day when the dungeon is closed.</summary>
    public bool EntryAllowed(GameSession session, DateTime utcNow) => ScheduleAllowsEntry(utcNow) || HasBonusAttemptsAvailable(session);

    public bool HasBonusAttemptsAvailable(GameSession session) => session.DungeonSaveData.GetBonusAttemptsRemainingForDungeon(this) > 0;

    [PublicAPI]
    public bool IsAvailable(GameSession session, DateTime utcNow) => IsUnlocked(session) && ScheduleAllowsEntry(utcNow);

    public bool CanPurchaseBonusAttempts(GameSession session, DateTime utcNow) =>
        IsUnlocked(session) && WithinScheduleBounds(utcNow) && m_type?.CanPurchaseBonusAttempts(session, this, utcNow) == true;

    /// <summary>Includes the extra attempts from VIP levels and events.</summary>
    public int GetDailyAttempts(GameSession session) => m_dailyAttempts + (m_type?.GetAddedDailyAttempts(session, this) ?? 0);

    /// <summary>Returns the total that screens show: on a closed day that of bought attempts, if there are any, otherwise the daily one.</summary>
    public int GetMaxAttempts(GameSession session) =>
        session.GetDungeonGroupSaveData(this) is { BonusAttemptsRemaining: >= 1 } && !ScheduleAllowsEntry(session.UtcNow)
            ? m_bonusAttemptsGainedFromPurchase
            : GetDailyAttempts(session);

    /// <summary>Returns the bought attempts if there are any, otherwise those of the day, or 0 if the dungeon is closed.</summary>
    public int GetStandardOrBonusAttemptsRemaining(DungeonSaveDataContainer? dungeons, DateTime utcNow)
    {
        if (m_type is null || dungeons?.GetDungeonGroupSaveData(this) is null)
            return 0;
        var bought = m_type.GetBonusAttemptsRemaining(this, dungeons);
        return bought > 0 ? bought : ScheduleAllowsEntry(utcNow) ? m_type.GetStandardAttemptsRemaining(this, dungeons) : 0;
    }

    public bool IsExtraAttemptEventOccurring(GameSession session) => m_type?.IsExtraAttemptEventOccurring(session) == true;

    public DungeonDifficultyLevelTemplate? GetDifficultyLevel(int index, AssetLoader loader) =>
        loader.LoadAsset<DungeonDifficultyLevelTemplate>(m_difficultyLevelTIDs.ElementAtOrDefault(index));

    /// <returns>-1 if the level doesn't belong to this dungeon.</returns>
    public int GetDifficultyIndex(int difficultyLevelTID) => m_difficultyLevelTIDs.IndexOf(difficultyLevelTID);

    /// <returns>Null for the last level.</returns>
    [PublicAPI]
    public DungeonDifficultyLevelTemplate? GetNextDifficultyLevel(int difficultyLevelTID, AssetLoader loader) =>
        GetDifficultyIndex(difficultyLevelTID) is >= 0 and var index ? GetDifficultyLevel(index + 1, loader) : null;

    public DungeonEncounterOwner? CreateEncounterOwner(GameSession session, int difficultyIndex) =>
        m_type?.CreateEncounterOwner(session, this, difficultyIndex);

    public PlayerDataResponseStatus IsCombatantValidForTeam(GameSession session, CombatantSaveData hero) =>
        m_type?.CombatantCanBeUsedInDungeon(session, hero) ?? PlayerDataResponseStatus.None;

    public override void Check(ContentReport report)
    {
        if (m_type is null)
            report.Error(this, nameof(m_type), "is missing; a dungeon without a type can't be entered");
        if (m_groupID < 0 && m_type is not HeroArenaData)
            report.Error(this, nameof(m_groupID), "must be set, because attempts and progress are stored per group");
        if (m_difficultyLevelTIDs.Count == 0 && !m_futureUnlock)
            report.Error(this, nameof(m_difficultyLevelTIDs), "a dungeon needs at least one difficulty level");
        if (m_dailyAttempts < 1 && !m_futureUnlock)
            report.Error(this, nameof(m_dailyAttempts), "must be at least 1, otherwise nobody can enter the dungeon");
    }
}

/// <summary>Decides which heroes may fight in a place.</summary>
public interface ICombatTeamValidator
{
    /// <returns><c>None</c> if the hero is allowed.</returns>
    [PublicAPI]
    PlayerDataResponseStatus IsCombatantValidForTeam(GameSession session, CombatantSaveData hero);
}
