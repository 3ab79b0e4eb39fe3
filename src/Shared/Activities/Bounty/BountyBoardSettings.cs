namespace MORV.Shared;

/// <summary>The bounty board: small boards with one wanted foe each, a few tries a day, new notices every few hours.</summary>
public sealed class BountyBoardSettings : TemplateObject, IGameMode
{
    /// <summary>Each set gives one notice.</summary>
    public List<BoardSet> m_boardSets = [];

    /// <summary>By the player's level.</summary>
    [TemplateIDField(typeof(BaseEnemyDifficultyList))] public int m_enemyDifficultyListTID;

    /// <summary>The wanted foes: one of them takes the place of the board's proxy tile.</summary>
    [TemplateIDField(typeof(TileTemplate))] public List<int> m_blockadeBountyTileTIDs = [];

    public BoardSideQuestList m_sideQuests = [];
    public List<LootSet> m_mainQuestLootSets = [];
    public List<LootSet> m_bountyLootSets = [];
    public List<LootSet> m_sideQuestLootSets = [];
    public int m_defaultMaxAttempts;

    /// <summary>In seconds.</summary>
    public double m_bountyRefreshTime;

    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;
    [TemplateIDField] public int m_boardHUDUITID;

    // The camera's visit to the wanted foe. Times are in seconds.
    public float m_bountyPanSmoothTime;
    public float m_bountyPanMaxSpeed;
    public float m_bountyFloatTextWaitTime;
    public float m_bountyPauseTime;
    [TemplateIDField] public int m_floatTextTID;
    public LocalizationText? m_bountyLocatedText;

    public SerializedProgressionState? PlayerOverrideProgression => null;
    public bool HealthPersistsAcrossCombats => false;
    public int OverrideBoardHUDUITID => m_boardHUDUITID;
    public LocalizationText? CombatExitPrompt => null;

    /// <summary>The loot of the first set that has some and whose requirements pass.</summary>
    public static IReadOnlyList<SKUAmount>? SelectLootSet(IEnumerable<LootSet> lootSets, EventParticipant participant) =>
        lootSets.FirstOrDefault(set => set.m_lootType.Count > 0 && RequirementsHelper.TestRequirement(set.m_requirementsTID, participant))
            ?.m_lootType;

    public int GetMaxAttempts(GameSession session) => m_defaultMaxAttempts + session.GetAdditionalBountyBoardAttemptsGrantedByVIP();

    public bool AreBountyBoardsUnlocked(GameSession session) =>
        RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new EventParticipant(session));

    public bool IsBountyBoard(int boardTID) => m_boardSets.Any(set => set.m_boardTIDs.Contains(boardTID));

    public BoardSideQuest? GetSideQuest(int index) => m_sideQuests.ElementAtOrDefault(index);

    public IInitialHealthEvaluator? GetInitialHealthEvaluator(GameSession session) => null;

    public void PopulateBoardProgressionParticipant(EventParticipant participant, BoardGameInstance boardGame)
    {
    }

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => IsBountyBoard(board.TID);

    public EncounterOwner? CreateEncounterOwner(GameSession session) => null;

    public sealed class BoardSet
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] public List<int> m_boardTIDs = [];
    }

    public sealed class LootSet
    {
        [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;
        public List<SKUAmount> m_lootType = [];
    }
}
