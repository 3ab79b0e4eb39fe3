namespace MORV.Shared;

/// <summary>The bounty board: small boards with one wanted foe each, a few attempts a day, and new bounties every few hours.</summary>
[CreateETLObjectType("bountyboardsettings")]
public sealed class BountyBoardSettings : TemplateObject, IGameMode
{
    /// <summary>Each set provides one bounty.</summary>
    [ReorderableListField] public List<BoardSet> m_boardSets = [];

    /// <summary>The enemies' difficulty by player level.</summary>
    [TemplateIDField(typeof(BaseEnemyDifficultyList))] private readonly int m_enemyDifficultyListTID;

    /// <summary>The wanted foes: one of them takes the place of the board's proxy tile.</summary>
    [TemplateIDField(typeof(TileTemplate))] private readonly List<int> m_blockadeBountyTileTIDs = [];

    private readonly BoardSideQuestList m_sideQuests = [];
    [ReorderableListField] private readonly List<LootSet> m_mainQuestLootSets = [];
    [ReorderableListField] private readonly List<LootSet> m_bountyLootSets = [];
    [ReorderableListField] private readonly List<LootSet> m_sideQuestLootSets = [];
    public int m_defaultMaxAttempts;

    /// <summary>In seconds.</summary>
    public double m_bountyRefreshTime;

    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;

    /// <summary>The wall on which the bounties hang, and its lighting.</summary>
    [TemplateIDField(Required = true)] private readonly int m_bountyBoardMapTID;
    [TemplateIDField] private readonly int m_renderStateTID;

    /// <summary>0 for the usual HUD.</summary>
    [TemplateIDField] private readonly int m_bountyBoardHUDUITID;

    // The camera's pan to the wanted foe. Times are in seconds.
    private readonly float m_bountyPanSmoothTime;
    private readonly float m_bountyPanMaxSpeed;
    private readonly float m_bountyFloatTextWaitTime;
    private readonly float m_bountyPauseTime;
    [TemplateIDField] private readonly int m_floatTextTID;
    private readonly LocalizationText? m_bountyLocatedText;

    public IReadOnlyList<BoardSet> BoardSets => m_boardSets;
    public int EnemyDifficultyListTID => m_enemyDifficultyListTID;
    public IReadOnlyList<int> BlockadeBountyTileTIDs => m_blockadeBountyTileTIDs;
    public IReadOnlyList<BoardSideQuest> SideQuests => m_sideQuests;
    public IReadOnlyList<LootSet> MainQuestLootSets => m_mainQuestLootSets;
    public IReadOnlyList<LootSet> BountyLootSets => m_bountyLootSets;
    public IReadOnlyList<LootSet> SideQuestLootSets => m_sideQuestLootSets;
    [PublicAPI] public TimeSpan BountyRefreshTime => TimeSpan.FromSeconds(m_bountyRefreshTime);
    public int BountyBoardMapTID => m_bountyBoardMapTID;
    public int RenderStateTID => m_renderStateTID;
    public float BountyPanSmoothTime => m_bountyPanSmoothTime;
    public float BountyPanMaxSpeed => m_bountyPanMaxSpeed;
    public float BountyFloatTextWaitTime => m_bountyFloatTextWaitTime;
    public float BountyPauseTime => m_bountyPauseTime;
    public int FloatTextTID => m_floatTextTID;
    public LocalizationText? BountyLocatedText => m_bountyLocatedText;

    /// <summary>Copies of the lists, from which a random draw can remove entries.</summary>
    public List<int> BlockadeBountyTileTIDsWorkList => [.. m_blockadeBountyTileTIDs];
    [PublicAPI] public List<BoardSideQuest> SideQuestWorkList => [.. m_sideQuests];

    public int OverrideBoardHUDUITID => m_bountyBoardHUDUITID;

    /// <summary>Returns the loot of the first set that isn't empty and whose requirements pass.</summary>
    public static IReadOnlyList<SKUAmount>? SelectLootSet(IEnumerable<LootSet> lootSets, EventParticipant participant) =>
        lootSets.FirstOrDefault(set => set?.LootType.Count > 0 && RequirementsHelper.TestRequirement(set.m_requirementsTID, participant))
            ?.LootType;

    public IReadOnlyList<SKUAmount>? GetMainQuestLoot(EventParticipant participant) => SelectLootSet(m_mainQuestLootSets, participant);

    public IReadOnlyList<SKUAmount>? GetBountyLoot(EventParticipant participant) => SelectLootSet(m_bountyLootSets, participant);

    public IReadOnlyList<SKUAmount>? GetSideQuestLoot(EventParticipant participant) => SelectLootSet(m_sideQuestLootSets, participant);

    public int GetMaxAttempts(GameSession session) => m_defaultMaxAttempts + session.GetAdditionalBountyBoardAttemptsGrantedByVIP();

    public bool AreBountyBoardsUnlocked(GameSession session) =>
        RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new EventParticipant(session));

    public bool IsBountyBoard(int boardTID) => boardTID != tid.NULL && m_boardSets.Exists(set => set.ContainsBoard(boardTID));

    public BoardSideQuest? GetSideQuest(int index) => m_sideQuests.ElementAtOrDefault(index);

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => IsBountyBoard(board.TID);

    public sealed class BoardSet : AutoPropertyBase
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly List<int> m_boardTIDs = [];

        public IReadOnlyList<int> BoardTIDs => m_boardTIDs;
        [PublicAPI] public List<int> BoardTIDsWorkList => [.. m_boardTIDs];

        public bool ContainsBoard(int boardTID) => m_boardTIDs.Contains(boardTID);
    }

    public sealed class LootSet : AutoPropertyBase
    {
        [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;
        private readonly List<SKUAmount> m_lootType = [];

        public IReadOnlyList<SKUAmount> LootType => m_lootType;
    }
}
