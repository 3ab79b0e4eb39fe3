namespace MORV.Shared;

/// <summary>One chapter of a board: its tiles, its quests, and how strong its enemies are.</summary>
public sealed class BoardStoryStep : PolymorphicListEntry
{
    /// <summary>The index of the connection policy that every position uses in this step.</summary>
    public int m_connectionIndex;

    /// <summary>The tile at each position of the board; 0 for none.</summary>
    [TemplateIDField(typeof(TileTemplate))] public List<int> m_tiles = [];

    [TemplateIDField] public int m_introDialogueTID;

    /// <summary>The story quests. Concluding any of them ends the step.</summary>
    public BoardStoryQuestList m_questList = [];

    public ProgressionDataProvider? m_combatantProgression;
    [ReorderableListField] public List<BoardRewardSet> m_boardRewardSets = [];
    public BoardSideQuestProvider? m_sideQuestProvider;

    /// <summary>A note for designers: the dice for which the step was designed. Players roll the die that they have chosen.</summary>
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

    /// <returns>-1 if no position is reserved for a game mode's tile.</returns>
    public int FindProxyTileIndex(AssetLoader loader) =>
        m_tiles.FindIndex(tileTID => loader.LoadAsset<TileTemplate>(tileTID)?.m_function is ProxyTileFunction);

    public SerializedProgressionState? GetCombatantProgression(EventParticipant participant) =>
        m_combatantProgression?.GetProgression(participant);

    public IReadOnlyList<SKUAmount>? GetRewardsByName(string setName) =>
        m_boardRewardSets.Find(set => set.m_rewardSetName == setName)?.m_rewardSetSKUs;
}

public sealed class BoardStoryStepList : PolymorphicListBase<BoardStoryStep>;

/// <summary>A named set of rewards, so that the same card can pay more as the story goes on.</summary>
public sealed class BoardRewardSet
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
