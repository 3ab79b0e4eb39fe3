namespace MORV.Shared;

/// <summary>One chapter of a board: its tiles, its quests, and how strong its enemies are.</summary>
public sealed class BoardStoryStep : PolymorphicListEntry
{
    /// <summary>Which of its connection policies every place uses in this step.</summary>
    public int m_connectionIndex;

    /// <summary>The tile on each place of the board; 0: none.</summary>
    [TemplateIDField(typeof(TileTemplate))] public List<int> m_tiles = [];

    [TemplateIDField] public int m_introDialogueTID;

    /// <summary>Concluding any one of them ends the step.</summary>
    public BoardStoryQuestList m_questList = [];

    public ProgressionDataProvider? m_combatantProgression;
    [ReorderableListField] public List<BoardRewardSet> m_boardRewardSets = [];
    public BoardSideQuestProvider? m_sideQuestProvider;

    /// <summary>For designers: the dice that the step was laid out for. The player throws the die of their own choice.</summary>
    [TemplateIDField(typeof(InventoryItemTemplate))] public List<int> m_diceTIDs = [];

    public int QuestCount => m_questList.Count;
    public int IntroDialogueTID => m_introDialogueTID;
    public IReadOnlyList<int> DiceTIDs => m_diceTIDs;
    public BoardSideQuestProvider? SideQuestProvider => m_sideQuestProvider;

    public BoardStoryQuest? GetQuest(int index) => m_questList.ElementAtOrDefault(index);

    public IReadOnlyList<(BoardSideQuest Quest, int ID)> GetSideQuests(EventParticipant participant) =>
        m_sideQuestProvider?.GetSideQuests(participant) ?? [];

    public TileTemplate? GetTileTemplateByIndex(AssetLoader loader, int index) =>
        loader.LoadAsset<TileTemplate>(m_tiles.ElementAtOrDefault(index));

    /// <returns>-1 when no place is held for a game mode's tile.</returns>
    public int FindProxyTileIndex(AssetLoader loader) =>
        m_tiles.FindIndex(tileTID => loader.LoadAsset<TileTemplate>(tileTID)?.m_function is ProxyTileFunction);

    public SerializedProgressionState? GetCombatantProgression(EventParticipant participant) =>
        m_combatantProgression?.GetProgression(participant);

    public IReadOnlyList<SKUAmount>? GetRewardsByName(string setName) =>
        m_boardRewardSets.Find(set => set.m_rewardSetName == setName)?.m_rewardSetSKUs;
}

public sealed class BoardStoryStepList : PolymorphicListBase<BoardStoryStep>;

/// <summary>Rewards under a name, so that one card can pay more as the story goes on.</summary>
public sealed class BoardRewardSet
{
    public string m_rewardSetName = "";
    public List<SKUAmount> m_rewardSetSKUs = [];

    public string RewardSetName => m_rewardSetName;
    public IReadOnlyList<SKUAmount> RewardSetSKUs => m_rewardSetSKUs;
}

/// <summary>Pays the reward set of this name in the step that the board is on.</summary>
public sealed class BoardSetRewardsProvider : RewardsProvider
{
    public string m_rewardsSetName = "";

    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) =>
        participant.GetDataByType<BoardInstanceEventData>()?.CurrentBoardInstance.CurrentStoryStep
            ?.GetRewardsByName(m_rewardsSetName) ?? [];
}
