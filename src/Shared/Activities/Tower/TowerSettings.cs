using Platform.Goals;

namespace MORV.Shared;

/// <summary>The tower: floors that are boards, climbed a section at a time while its schedule holds it open. Wounds last.</summary>
[CreateETLObjectType("towersettings")]
public sealed class TowerSettings : TemplateObject
{
    public const string NAME = "Tower";
    public const string TOWER_ENCOUNTER_REWARD_SET_NAME = "towerEncounterRewardSet";

    [TemplateIDField(typeof(TowerModeDescriptor))] public int m_towerModeDescriptor;
    [DataSheetField] public int m_numBoardsPerSection = 5;
    [DataSheetField, TemplateIDField(typeof(TowerEnemyDifficultyList))] public int m_enemyDifficultyTID;
    [DataSheetField] public Schedule m_schedule = new();
    [DataSheetField, TemplateIDField(typeof(BoardTemplate))] public List<int> m_boardTemplates = [];

    /// <summary>For the last floor of a section.</summary>
    [DataSheetField, TemplateIDField(typeof(BoardTemplate))] public List<int> m_topFloorBoardTemplates = [];

    /// <summary>One for each section.</summary>
    [DataSheetField] [ReorderableListField] public List<SKUAmount> m_firstClearRewards = [];

    [DataSheetField] [ReorderableListField] public List<TowerRewardSet> m_rewardSets = [];

    /// <summary>What the tower's screen promises beside the rewards of its floors.</summary>
    [DataSheetField, TemplateIDField] public List<int> m_rewardTemplates = [];

    [DataSheetField] public CurrencyAmount? m_sectionEntranceCost;
    public string m_healthFlaskSKU = "";

    /// <summary>Each is topped up to this amount when the tower opens.</summary>
    [DataSheetField] [ReorderableListField] public List<SKUAmount> m_resetCurrencies = [];

    [DataSheetField, TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;

    /// <summary>A section that is won without playing pays as much as this many of its fights.</summary>
    public int m_autoWinEncounterNumber = 12;

    [TemplateIDField] public int m_campTileFloatTextTID;
    [TemplateIDField] public int m_resurrectVFXTID;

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

    public int NumFloors => m_rewardSets.FirstOrDefault()?.m_floorRewards.Count ?? 0;

    public DateTime GetStartTime(DateTime utcNow) => m_schedule.GetStartTime(utcNow);

    public DateTime GetNextStartTime(DateTime utcNow) => m_schedule.GetNextStartTime(utcNow);

    public DateTime GetEndTime(DateTime utcNow) => m_schedule.GetEndTime(utcNow);

    public DateTime GetPreviousEndTime(DateTime utcNow) => m_schedule.GetPreviousEndTime(utcNow);

    public bool IsTowerBoard(int boardTID) => m_boardTemplates.Contains(boardTID) || m_topFloorBoardTemplates.Contains(boardTID);

    public bool IsTowerUnlocked(GameSession session) =>
        RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new EventParticipant(session));

    public bool IsReachable(GameSession session) => IsTowerUnlocked(session) && session.BoardSaveData.TowerState.m_towerOpen;

    public int GetStartingFloorOfSection(int floor) => floor / m_numBoardsPerSection * m_numBoardsPerSection;

    public int GetFinalFloorOfSection(int floor) => GetStartingFloorOfSection(floor) + m_numBoardsPerSection - 1;

    /// <returns>Null unless the floor ends a section that has one.</returns>
    public SKUAmount? GetFirstClearReward(int floor) =>
        floor == GetFinalFloorOfSection(floor) ? m_firstClearRewards.ElementAtOrDefault(floor / m_numBoardsPerSection) : null;

    public TowerRewardSet? GetRewardSet(string name) => m_rewardSets.Find(set => set.m_rewardSetName == name);

    public IReadOnlyList<SKUAmount>? GetRewardsByName(string name, int floor) =>
        GetRewardSet(name)?.m_floorRewards.ElementAtOrDefault(floor)?.m_skus;

    public TowerProgressionState? GetProgressionForTowerLevel(int floor, GameSession session) =>
        session.Loader.LoadAsset<TowerEnemyDifficultyList>(m_enemyDifficultyTID)?.m_progressionList.ElementAtOrDefault(floor);

    public SerializedProgressionState? GetBossProgressionForFloor(int floor, GameSession session) =>
        session.Loader.LoadAsset<TowerEnemyDifficultyList>(m_enemyDifficultyTID)?.GetBossProgression(floor);

    public TowerProgressionState? GetCombatantProgressionForCurrentTowerLevel(GameSession session) =>
        GetProgressionForTowerLevel(session.BoardSaveData.TowerState.m_currentSessionFloorIndex, session);

    /// <summary>The tier of talents that a section teaches when it is won at once; null: none.</summary>
    public TalentPointTierDescriptor? GetTalentTier(int startingFloor, GameSession session) =>
        TalentPointTierDescriptor.GetTalentPointTier2Or3Descriptor(session, GetRewardsByName(TOWER_ENCOUNTER_REWARD_SET_NAME, startingFloor));

    public override void Check(ContentReport report)
    {
        // A player has one state for each board, so no board can be two floors of one section.
        if (m_boardTemplates.Distinct().Count() < m_numBoardsPerSection - 1 || m_topFloorBoardTemplates.Count == 0)
            report.Error(this, nameof(m_boardTemplates), $"a section needs {m_numBoardsPerSection - 1} different boards and a top floor");

        // A section can be won at once any number of times.
        if (m_sectionEntranceCost is not { Amount: > 0 } cost
            || m_rewardSets.SelectMany(set => set.m_floorRewards).SelectMany(floor => floor.m_skus).Any(reward => reward.ID == cost.ID))
            report.Error(this, nameof(m_sectionEntranceCost), "a section must cost something that its fights don't pay");
    }
}

/// <summary>Rewards under a name, for each floor.</summary>
public sealed class TowerRewardSet
{
    public string m_rewardSetName = "";
    public List<TowerFloorRewards> m_floorRewards = [];

    public string RewardSetName => m_rewardSetName;
    public IReadOnlyList<TowerFloorRewards> FloorRewards => m_floorRewards;
}

public sealed class TowerFloorRewards
{
    public List<SKUAmount> m_skus = [];

    public IReadOnlyList<SKUAmount> SKUs => m_skus;
}

public sealed class TowerFloorRewardsList : PolymorphicListBase<GoalReward>;

/// <summary>Pays the reward set of this name for the floor that the run is on.</summary>
public sealed class TowerSetRewardsProvider : RewardsProvider
{
    public string m_rewardsSetName = "";

    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) =>
        participant.Session is { } session
            ? session.TowerSettings.GetRewardsByName(m_rewardsSetName, session.BoardSaveData.TowerState.m_currentSessionFloorIndex) ?? []
            : [];
}
