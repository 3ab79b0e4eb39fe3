using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A board from <c>content/boards</c>: positions on a grid, and a story that decides which tile is at each of them.</summary>
[CreateETLObjectType("board")]
public sealed class BoardTemplate : TemplateObject
{
    /// <summary>Names the board that this one unlocks. 0 if none is announced at the end of the story.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_nextBoardUnlockedDescriptorTID;

    private readonly AppearanceComponent? m_appearance;
    private readonly BoardStoryStepList m_boardStorySteps = [];
    [ReorderableListField] private readonly List<TilePlacementData> m_tiles = [];

    /// <summary>Null if moves on this board don't fill a stash.</summary>
    private readonly StashInfo? m_stash;

    /// <summary>Parts of the scenery that change in levels, each given by a template.</summary>
    [TemplateIDField] private readonly List<int> m_dynamicStates = [];

    private readonly int m_mercenaryDifficultyIndex;
    [TemplateIDField] private readonly int m_storyCompleteDialogueTID;
    [ReorderableListField] private readonly List<BoardTokenOverride> m_playerTokenOverrideSettings = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_additionalUnlockDescriptorTIDs = [];
    private readonly CurrencyAmount? m_rollCost;

    /// <summary>Whether a lost battle at a blockade is offered again at once, without another movement roll.</summary>
    private readonly bool m_blockadeRepeatsOnDefeat = true;

    [TemplateIDField] private readonly List<int> m_backdropTIDs = [];

    /// <summary>Story steps that are reported as progress when they end.</summary>
    private readonly List<int> m_attributionMidpoints = [];

    private readonly int m_attributionEndPoint = -1;

    /// <summary>The price of sweeping a journey that was completed before.</summary>
    private readonly SKUAmount? m_sweepCost;

    [ReorderableListField] private readonly List<SKUAmount> m_sweepRewards = [];

    public AppearanceComponent? Appearance => m_appearance;
    public BoardStoryStepList BoardStorySteps => m_boardStorySteps;
    public IReadOnlyList<TilePlacementData> Tiles => m_tiles;
    public StashInfo? Stash => m_stash;
    public IReadOnlyList<int> DynamicStates => m_dynamicStates;
    public IReadOnlyList<BoardTokenOverride> PlayerTokenOverrideSettings => m_playerTokenOverrideSettings;
    public bool BlockadeRepeatsOnDefeat => m_blockadeRepeatsOnDefeat;
    public IReadOnlyList<int> BackdropTIDs => m_backdropTIDs;
    public IReadOnlyList<int> AttributionMidpoints => m_attributionMidpoints;
    public int AttributionEndPoint => m_attributionEndPoint;
    public int StoryStepCount => m_boardStorySteps.Count;
    public int StoryCompleteDialogueTID => m_storyCompleteDialogueTID;
    public int NextBoardUnlockedDescriptorTID => m_nextBoardUnlockedDescriptorTID;
    public IReadOnlyList<int> AdditionalUnlockDescriptorTIDs => m_additionalUnlockDescriptorTIDs;
    public CurrencyAmount? RollCost => m_rollCost;
    public int MercenaryDifficultyIndex => m_mercenaryDifficultyIndex;
    public SKUAmount? SweepCost => m_sweepCost;
    public IReadOnlyList<SKUAmount> SweepRewards => m_sweepRewards;

    [PublicAPI]
    public static ItemType GetItemType() => new("Board", PurchaseType.Durable);

    public BoardStoryStep? GetStoryStep(int index) => m_boardStorySteps.ElementAtOrDefault(index);

    public BoardStoryQuest? GetStoryQuest(int stepIndex, int questIndex) => GetStoryStep(stepIndex)?.GetQuest(questIndex);

    public TilePlacementData? GetTilePositionData(int index) => m_tiles.ElementAtOrDefault(index);

    [PublicAPI]
    public bool IsHomeTile(GameSession session, int tileIndex, int stepIndex) =>
        GetStoryStep(stepIndex)?.GetTileTemplateByIndex(session.Loader, tileIndex)?.DescriptorTIDs
            .Contains(session.BoardSettings.HomeTileDescriptorTID) == true;

    /// <returns>0 for the player's own token.</returns>
    public int GetOverridePlayerTokenVisualTID(int playerTileIndex) =>
        m_playerTokenOverrideSettings
            .Find(range => range.m_overrideFromTileIndex <= playerTileIndex && playerTileIndex <= range.m_overrideToTileIndex)
            ?.m_overrideTokenTID ?? 0;

    public List<SKUAmount>? RollStashRewardOutcomes(GameSession session, int seed) =>
        m_stash?.RollStashRewardOutcomes(session, ref seed)?.OfType<SKUAmount>().ToList();

    [PublicAPI]
    public IReadOnlyList<SKUAmount>? GetRewardsByName(string setName, int stepIndex) => GetStoryStep(stepIndex)?.GetRewardsByName(setName);

    /// <param name="looks">A generator that is used only for visuals.</param>
    public int SelectRandomBackdrop(RNGContainer looks) => m_backdropTIDs.ElementAtOrDefault(looks.Next(m_backdropTIDs.Count));

    public override void Check(ContentReport report)
    {
        if (StoryStepCount == 0)
            report.Error(this, nameof(m_boardStorySteps), "a board needs at least one story step");
        if (m_tiles.DistinctBy(tile => tile.TileCoord).Count() < m_tiles.Count)
            report.Error(this, nameof(m_tiles), "two tiles have the same coordinates");

        foreach (var (index, step) in m_boardStorySteps.Index())
        {
            if (step.Tiles.Count != m_tiles.Count)
                report.Error(this, nameof(m_boardStorySteps), $"step {index} lists {step.Tiles.Count} tiles, but the board has {m_tiles.Count}");
            if (step.QuestList.Any(quest => quest?.GetNextStoryStep(index) < 0 || quest?.GetNextStoryStep(index) > StoryStepCount))
                report.Error(this, nameof(m_boardStorySteps), $"a quest of step {index} leads to a step that doesn't exist");
        }
    }
}

/// <summary>Another token for a stretch of the board, both ends included.</summary>
public sealed class BoardTokenOverride : AutoPropertyBase
{
    [TemplateIDField(Required = true)] public int m_overrideTokenTID;
    public int m_overrideFromTileIndex;
    public int m_overrideToTileIndex;
}
