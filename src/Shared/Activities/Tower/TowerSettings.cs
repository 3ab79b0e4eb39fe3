using Platform.Goals;

namespace MORV.Shared;

/// <summary>The tower: floors, each with a board, that are climbed in sections while the tower is open. Heroes don't heal between battles.</summary>
[CreateETLObjectType("towersettings")]
public sealed class TowerSettings : TemplateObject
{
    public const string NAME = "Tower";
    public const string TOWER_ENCOUNTER_REWARD_SET_NAME = "towerEncounterRewardSet";

    [TemplateIDField(typeof(TowerModeDescriptor))] private readonly int m_towerModeDescriptor;
    [DataSheetField] private readonly int m_numBoardsPerSection = 5;
    [DataSheetField, TemplateIDField(typeof(TowerEnemyDifficultyList))] private readonly int m_enemyDifficultyTID;
    [DataSheetField] private readonly Schedule m_schedule = new();
    [DataSheetField, TemplateIDField(typeof(BoardTemplate))] private readonly List<int> m_boardTemplates = [];

    /// <summary>The boards for the last floor of a section.</summary>
    [DataSheetField, TemplateIDField(typeof(BoardTemplate))] private readonly List<int> m_topFloorBoardTemplates = [];

    /// <summary>One reward for each section.</summary>
    [DataSheetField] [ReorderableListField] private readonly List<SKUAmount> m_firstClearRewards = [];

    [DataSheetField] [ReorderableListField] private readonly List<TowerRewardSet> m_rewardSets = [];

    /// <summary>Rewards that the tower's screen shows in addition to those of the floors.</summary>
    [DataSheetField, TemplateIDField(typeof(ICreatesDisplayInfo))] private readonly List<int> m_rewardTemplates = [];

    [DataSheetField] private readonly CurrencyAmount? m_sectionEntranceCost;
    private readonly string m_healthFlaskSKU = "";

    /// <summary>When the tower opens, these currencies are topped up to these amounts.</summary>
    [DataSheetField] [ReorderableListField] private readonly List<SKUAmount> m_resetCurrencies = [];

    [DataSheetField, TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_unlockRequirementsTID;

    /// <summary>How many battles' worth of rewards a section gives when it is won without playing it.</summary>
    private readonly int m_autoWinEncounterNumber = 12;

    [TemplateIDField] private readonly int m_campTileFloatTextTID;
    [TemplateIDField] private readonly int m_resurrectVFXTID;

    public int TowerModeDescriptor => m_towerModeDescriptor;
    public Schedule Schedule => m_schedule;
    public IReadOnlyList<TowerRewardSet> RewardSets => m_rewardSets;
    public int UnlockRequirementsTID => m_unlockRequirementsTID;
    public int CampTileFloatTextTID => m_campTileFloatTextTID;
    public int ResurrectVFXTID => m_resurrectVFXTID;
    public int NumBoardsPerSection => m_numBoardsPerSection;
    public int EnemyDifficultyTID => m_enemyDifficultyTID;
    public IReadOnlyList<int> BoardTIDs => m_boardTemplates;
    public IReadOnlyList<int> TopFloorBoardTIDs => m_topFloorBoardTemplates;
    public IReadOnlyList<SKUAmount> FirstClearRewards => m_firstClearRewards;
    public IReadOnlyList<int> Rewards => m_rewardTemplates;
    public CurrencyAmount? SectionEntranceCost => m_sectionEntranceCost;
    public string HealthFlaskSKU => m_healthFlaskSKU;
    public IReadOnlyList<SKUAmount> ResetCurrencies => m_resetCurrencies;
    public int AutoWinEncounterNumber => m_autoWinEncounterNumber;

    public TimeSpan Duration => m_schedule.Duration;

    public int NumFloors => m_rewardSets.FirstOrDefault()?.FloorRewards.Count ?? 0;

    public DateTime GetStartTime(DateTime utcNow) => m_schedule.GetStartTime(utcNow);

    public DateTime GetNextStartTime(DateTime utcNow) => m_schedule.GetNextStartTime(utcNow);

    public DateTime GetEndTime(DateTime utcNow) => m_schedule.GetEndTime(utcNow);

    [PublicAPI]
    public DateTime GetPreviousEndTime(DateTime utcNow) => m_schedule.GetPreviousEndTime(utcNow);

    public bool IsTowerBoard(int boardTID) => m_boardTemplates.Contains(boardTID) || m_topFloorBoardTemplates.Contains(boardTID);

    public bool IsTowerUnlocked(GameSession session) =>
        RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new EventParticipant(session));

    public bool IsReachable(GameSession session) => IsTowerUnlocked(session) && session.BoardSaveData.TowerState.TowerOpen;

    public int GetStartingFloorOfSection(int floor) => floor / m_numBoardsPerSection * m_numBoardsPerSection;

    public int GetFinalFloorOfSection(int floor) => GetStartingFloorOfSection(floor) + m_numBoardsPerSection - 1;

    /// <returns>Null if the floor isn't the last of its section, or has no such reward.</returns>
    public SKUAmount? GetFirstClearReward(int floor) =>
        floor == GetFinalFloorOfSection(floor) ? m_firstClearRewards.ElementAtOrDefault(floor / m_numBoardsPerSection) : null;

    public TowerRewardSet? GetRewardSet(string name) => m_rewardSets.Find(set => set.RewardSetName == name);

    public IReadOnlyList<SKUAmount>? GetRewardsByName(string name, int floor) =>
        GetRewardSet(name)?.FloorRewards.ElementAtOrDefault(floor)?.SKUs;

    public TowerProgressionState? GetProgressionForTowerLevel(int floor, GameSession session) =>
        session.Loader.LoadAsset<TowerEnemyDifficultyList>(m_enemyDifficultyTID)?.ProgresionList.ElementAtOrDefault(floor);

    public SerializedProgressionState? GetBossProgressionForFloor(int floor, GameSession session) =>
        session.Loader.LoadAsset<TowerEnemyDifficultyList>(m_enemyDifficultyTID)?.GetBossProgression(floor);

    [PublicAPI]
    public TowerProgressionState? GetCombatantProgressionForCurrentTowerLevel(GameSession session) =>
        GetProgressionForTowerLevel(session.BoardSaveData.TowerState.CurrentSessionFloorIndex, session);

    /// <summary>Returns the tier of the talent points that a section gives when it is won without playing it, or null if it gives none.</summary>
    public TalentPointTierDescriptor? GetTalentTier(int startingFloor, GameSession session) =>
        TalentPointTierDescriptor.GetTalentPointTier2Or3Descriptor(session, GetRewardsByName(TOWER_ENCOUNTER_REWARD_SET_NAME, startingFloor));

    public override void Check(ContentReport report)
    {
        // The save holds one state per board, so a section can't use the same board for two floors.
        if (m_boardTemplates.Distinct().Count() < m_numBoardsPerSection - 1 || m_topFloorBoardTemplates.Count == 0)
            report.Error(this, nameof(m_boardTemplates), $"a section needs {m_numBoardsPerSection - 1} different boards and a top floor");

        // A section can be won without playing as often as the player likes, so its rewards must not pay for its entrance.
        if (m_sectionEntranceCost is not { Amount: > 0 } cost
            || m_rewardSets.SelectMany(set => set.FloorRewards).SelectMany(floor => floor.SKUs).Any(reward => reward.ID == cost.ID))
            report.Error(this, nameof(m_sectionEntranceCost), "must be a price above 0, in a currency that the floors don't give as a reward");
    }
}

/// <summary>A named set of rewards for each floor.</summary>
public sealed class TowerRewardSet : AutoPropertyBase
{
    private readonly string m_rewardSetName = "";
    private readonly List<TowerFloorRewards> m_floorRewards = [];

    public string RewardSetName => m_rewardSetName;
    public IReadOnlyList<TowerFloorRewards> FloorRewards => m_floorRewards;
}

public sealed class TowerFloorRewards : AutoPropertyBase
{
    private readonly List<SKUAmount> m_skus = [];

    public IReadOnlyList<SKUAmount> SKUs => m_skus;
}

public sealed class TowerFloorRewardsList : PolymorphicListBase<GoalReward>;

/// <summary>Pays the rewards that a named set has for the current floor.</summary>
public sealed class TowerSetRewardsProvider : RewardsProvider
{
    public string m_rewardsSetName = "";

    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) =>
        participant.Session is { } session
            ? session.TowerSettings.GetRewardsByName(m_rewardsSetName, session.BoardSaveData.TowerState.CurrentSessionFloorIndex) ?? []
            : [];
}
