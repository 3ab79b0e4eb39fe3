namespace MORV.Shared;

/// <summary>One chapter of a board: its tiles, its quests, and how strong its enemies are.</summary>
public sealed class BoardStoryStep : PolymorphicListEntry
{
    /// <summary>The index of the connection policy that every position uses in this step.</summary>
    private readonly int m_connectionIndex;

    /// <summary>The tile at each position of the board; 0 for none.</summary>
    [TemplateIDField(typeof(TileTemplate))] private readonly List<int> m_tiles = [];

    [TemplateIDField] private readonly int m_introDialogueTID;

    /// <summary>The story quests. Concluding any of them ends the step.</summary>
    private readonly BoardStoryQuestList m_questList = [];

    private readonly ProgressionDataProvider? m_combatantProgression;
    [ReorderableListField] private readonly List<BoardRewardSet> m_boardRewardSets = [];
    private readonly BoardSideQuestProvider? m_sideQuestProvider;

    /// <summary>A note for designers: the dice for which the step was designed. Players roll the die that they have chosen.</summary>
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly List<int> m_diceTIDs = [];

    public int ConnectionIndex => m_connectionIndex;
    public IReadOnlyList<int> Tiles => m_tiles;
    public BoardStoryQuestList QuestList => m_questList;
    public ProgressionDataProvider? CombatantProgression => m_combatantProgression;
    public IReadOnlyList<BoardRewardSet> BoardRewardSets => m_boardRewardSets;
    [PublicAPI] public int QuestCount => m_questList.Count;
    public int IntroDialogueTID => m_introDialogueTID;
    public IReadOnlyList<int> DiceTIDs => m_diceTIDs;
    public BoardSideQuestProvider? SideQuestProvider => m_sideQuestProvider;

    public BoardStoryQuest? GetQuest(int index) => m_questList.ElementAtOrDefault(index);

    public IReadOnlyList<(BoardSideQuest Quest, int ID)> GetSideQuests(EventParticipant participant) =>
        m_sideQuestProvider?.GetSideQuests(participant) ?? [];

    public TileTemplate? GetTileTemplateByIndex(AssetLoader loader, int index) =>
        loader.LoadAsset<TileTemplate>(m_tiles.ElementAtOrDefault(index));

    /// <returns>-1 if no position is reserved for a game mode's tile.</returns>
    public int FindProxyTileIndex(AssetLoader loader) =>
        m_tiles.FindIndex(tileTID => loader.LoadAsset<TileTemplate>(tileTID)?.Function is ProxyTileFunction);

    public SerializedProgressionState? GetCombatantProgression(EventParticipant participant) =>
        m_combatantProgression?.GetProgression(participant);

    public IReadOnlyList<SKUAmount>? GetRewardsByName(string setName) =>
        m_boardRewardSets.Find(set => set?.RewardSetName == setName)?.RewardSetSKUs;
}

public sealed class BoardStoryStepList : PolymorphicListBase<BoardStoryStep>;

/// <summary>A named set of rewards, so that the same card can pay more as the story goes on.</summary>
public sealed class BoardRewardSet : AutoPropertyBase
{
    public string m_rewardSetName = "";
    public List<SKUAmount> m_rewardSetSKUs = [];

    public string RewardSetName => m_rewardSetName;
    public IReadOnlyList<SKUAmount> RewardSetSKUs => m_rewardSetSKUs;
}

/// <summary>Pays the rewards that a named set has in the current story step.</summary>
public sealed class BoardSetRewardsProvider : RewardsProvider
{
    public string m_rewardsSetName = "";

    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) =>
        participant.GetDataByType<BoardInstanceEventData>()?.CurrentBoardInstance.CurrentStoryStep
            ?.GetRewardsByName(m_rewardsSetName) ?? [];
}
