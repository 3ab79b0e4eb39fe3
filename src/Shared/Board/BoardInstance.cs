namespace MORV.Shared;

/// <summary>A board in play: the linked tiles of one story step, their decks, and the step's quests.</summary>
public sealed partial class BoardInstance
{
    private readonly List<TileInstance> m_tiles = [];
    private readonly List<DeckInstance> m_decks = [];
    private readonly bool m_simulated;

    private BoardInstance(BoardTemplate template, BoardGameInitInfo initInfo, GameSession session)
    {
        Template = template;
        SaveData = initInfo.SaveData;
        StartingTileIndex = initInfo.StartingTileIndex;
        GameSession = session;
        m_simulated = initInfo.IsSimulated;
        TowerRNG = SaveData.TowerSeed == -1 ? null : new RNGContainer(SaveData.TowerSeed);
    }

    /// <summary>Raised with the index of the new story step.</summary>
    [PublicAPI] public event Action<int>? OnNewBoardLayout;

    /// <summary>Raised when the layout is complete and the token is on its tile.</summary>
    public event Action? OnLayoutInitComplete;

    /// <summary>Raised when a tile was added, or has changed into another one.</summary>
    public event Action<TileInstance>? OnTileShown;

    public event Action<TileInstance>? OnTileCleared;
    public event Action<TileInstance>? OnTilePassed;
    public event Action<TileInstance>? OnTileLanded;
    public event Action<TileInstance>? OnBlockadeResolved;

    /// <summary>Raised before a tiered tile changes to the template of its new tier.</summary>
    public event Action<TileInstance, TieredTileFunction.TierDefinition>? OnTierReached;

    public BoardTemplate Template { get; }
    public GameBoardStateSaveData SaveData { get; }
    public GameSession GameSession { get; }
    public int StartingTileIndex { get; }

    /// <summary>The generator that lays out a floor of the tower; null on other boards.</summary>
    public RNGContainer? TowerRNG { get; }

    /// <summary>The current story step; -1 before the board is laid out.</summary>
    public int CurrentStoryStepIndex { get; private set; } = -1;

    /// <summary>The current move; null between moves.</summary>
    public MoveInfo? MoveInfo { get; private set; }

    /// <summary>Created again for each roll, because the player can choose another die in between.</summary>
    public DieCollection MovementDieCollection => CreateBoardDice();

    /// <inheritdoc cref="MovementDieCollection"/>
    public DieCollection StashRewardDieCollection => CreateBoardDice();

    public IReadOnlyList<TileInstance> Tiles => m_tiles;
    public IReadOnlyList<DeckInstance> Decks => m_decks;
    public int BoardTemplateTID => Template.TID;
    public bool IsActive => m_tiles.Count > 0;

    /// <summary>Whether tiles are being added and removed over several frames. Set by the stage that shows this.</summary>
    public bool IsBoardLayoutChanging { get; set; }

    public BoardStoryStep? CurrentStoryStep => Template.GetStoryStep(CurrentStoryStepIndex);
    public int LastAcceptedStoryGoalIndex => SaveData.LastAcceptedStoryGoalIndex;
    public TurnRecord? CurrentTurn => SaveData.CurrentTurn;

    /// <returns>Null if the board or the saved story step no longer exists in the content.</returns>
    public static BoardInstance? Create(BoardGameInitInfo initInfo, GameSession session) =>
        session.Loader.LoadAsset<BoardTemplate>(initInfo.BoardTID) is { } template
        && initInfo.StoryStepIndex >= 0 && initInfo.StoryStepIndex <= template.StoryStepCount
            ? new BoardInstance(template, initInfo, session)
            : null;

    public T? GetCurrentTurnState<T>() where T : TurnState => CurrentTurn?.GetState<T>();

    public EventParticipant CreateParticipant() => new(new BoardInstanceEventData(this), GameSession);

    /// <summary>Switches to a story step, or to the last one if the story is complete. The old tiles are dropped, but not cleared.</summary>
    /// <param name="initTiles">If false, the caller must add the tiles one by one and link them.</param>
    /// <returns>False if there is no such step.</returns>
    public bool InitLayout(int index, IReadOnlyDictionary<int, DeckInitInfo>? deckInitInfo, bool initTiles, bool throwExceptions = false)
    {
        index = Math.Min(index, Math.Max(0, Template.StoryStepCount - 1));
        if (index == CurrentStoryStepIndex)
            return true;
        if (Template.GetStoryStep(index) is not { } step)
            return false;

        CurrentStoryStepIndex = index;
        m_tiles.Clear();
        if (initTiles)
        {
            foreach (var (tileIndex, placement) in Template.Tiles.Index())
                AddNewTile(placement, step.GetTileTemplateByIndex(GameSession.Loader, tileIndex), step.ConnectionIndex, throwExceptions);
            LinkAllTiles();
        }

        CreateDecks(step, deckInitInfo);
        RegisterQuests(step);
        OnNewBoardLayout?.Invoke(index);
        return true;
    }

    /// <returns>Null if the step has no tile there.</returns>
    public TileInstance? AddNewTile(TilePlacementData placement, TileTemplate? template, int connectionIndex, bool throwExceptions = false)
    {
        if (TileInstance.Create(placement, template, connectionIndex, this, throwExceptions) is not { } tile)
            return null;

        m_tiles.Add(tile);
        RaiseTileShown(tile);
        return tile;
    }

    /// <summary>Keeps a tile of the previous step.</summary>
    public void RestoreTile(TileInstance tile)
    {
        if (!m_tiles.Contains(tile))
            m_tiles.Add(tile);
    }

    /// <summary>Links the tiles of each path, beginning with its first one. Tiles without a previous tile then get a link back.</summary>
    public void LinkAllTiles()
    {
        m_tiles.Sort((left, right) => left.TileIndex.CompareTo(right.TileIndex));
        m_tiles.ForEach(tile => tile.ClearLinkedTiles());

        var visited = new HashSet<TileInstance>();
        foreach (var first in m_tiles)
        {
            for (var tile = first; tile is not null && visited.Add(tile); tile = tile.GetLinkedTile(TileLocalDirection.NextTile))
                tile.CurrentConnectionPolicy?.ConnectNextTile(tile, this);
        }

        foreach (var tile in m_tiles.Where(tile => tile.GetLinkedTile(TileLocalDirection.PreviousTile) is null))
            LinkBack(tile);
    }

    /// <param name="playerTilePosition">Null for the tile on which the board was entered.</param>
    public void FinalizeBoard(BoardTokenInstance token, TilePlacementData? playerTilePosition)
    {
        if ((playerTilePosition is null ? GetStartTile() : FindTileByPlacementData(playerTilePosition)) is { } tile)
            token.MoveToTile(tile);
        OnLayoutInitComplete?.Invoke();
    }

    public MoveInfo OnBeginMovement() => MoveInfo = new MoveInfo();

    public void OnMovementFinalized() => MoveInfo = null;

    public int GetOverridePlayerTokenVisualTID() => Template.GetOverridePlayerTokenVisualTID(SaveData.PlayerTileIndex);

    public TileInstance? FindTileByIndex(int index) => m_tiles.Find(tile => tile.TileIndex == index);

    /// <summary>Appends the tiles in the order of the board, not of the indexes.</summary>
    public void FindTilesByIndices(IReadOnlyCollection<int> indices, List<TileInstance>? outTiles) =>
        outTiles?.AddRange(m_tiles.Where(tile => indices.Contains(tile.TileIndex)));

    public TileInstance? FindTile(Predicate<TileInstance>? match) => match is null ? null : m_tiles.Find(match);

    /// <summary>Returns null if there are no tiles.</summary>
    [PublicAPI]
    public List<TileInstance>? CopyTileList() => m_tiles.Clone();

    public TileInstance? FindTileByPlacementData(TilePlacementData placement) => m_tiles.Find(tile => tile.PositionData == placement);

    public int GetTileIndex(TilePlacementData placement) => Template.Tiles.IndexOf(placement);

    public TileInstance? GetStartTile() => FindTileByIndex(StartingTileIndex);

    [PublicAPI]
    public bool ContainsTileType(int descriptorTID) => m_tiles.Any(tile => tile.ContainsDescriptor(descriptorTID));

    /// <summary>Counts the positions that have this tile, either by a random choice or by the story step.</summary>
    public int CountTiles(int tileTID) => Enumerable.Range(0, Template.Tiles.Count).Count(index =>
        (SaveData.GetTileSaveData<RandomizedTileSaveData>(index)?.m_tileTID
            ?? CurrentStoryStep?.Tiles.ElementAtOrDefault(index)) == tileTID);

    /// <summary>Removes all tiles and decks.</summary>
    public void Reset()
    {
        m_tiles.ForEach(tile => tile.Clear());
        m_tiles.Clear();
        m_decks.Clear();
        CurrentStoryStepIndex = -1;
        IsBoardLayoutChanging = false;
    }

    internal void RaiseTileShown(TileInstance tile) => OnTileShown?.Invoke(tile);

    internal void RaiseTileCleared(TileInstance tile) => OnTileCleared?.Invoke(tile);

    internal void RaiseTilePassed(TileInstance tile) => OnTilePassed?.Invoke(tile);

    internal void RaiseTileLanded(TileInstance tile) => OnTileLanded?.Invoke(tile);

    internal void RaiseBlockadeResolved(TileInstance tile) => OnBlockadeResolved?.Invoke(tile);

    internal void RaiseTierReached(TileInstance tile, TieredTileFunction.TierDefinition tier) => OnTierReached?.Invoke(tile, tier);

    private static void LinkBack(TileInstance tile)
    {
        foreach (var side in TileCardinalDirectionUtils.ALL_DIRECTIONS.ExpandDirections())
        {
            if (!tile.HasLink(side) && tile.GetAdjacentTile(side) is { CurrentConnectionPolicy: { } policy } neighbour
                && policy.CanReceiveConnection(side, TileLocalDirection.PreviousTile))
            {
                tile.ConnectTile(side, TileLocalDirection.PreviousTile, neighbour);
                return;
            }
        }
    }

    private DieCollection CreateBoardDice() => DieCollection.Create(GameSession.SelectedBoardDieInventoryItemTID, GameSession);

    private void CreateDecks(BoardStoryStep step, IReadOnlyDictionary<int, DeckInitInfo>? deckInitInfo)
    {
        var deckTIDs = Enumerable.Range(0, Template.Tiles.Count)
            .SelectMany(index => step.GetTileTemplateByIndex(GameSession.Loader, index)?.Function?.GetDeckFunctions(this, index) ?? [])
            .Select(function => function.m_deckTID)
            .Distinct();

        // The first shuffle of a deck uses a seed of the board, so that game and service get the same order.
        var boardSeed = TowerRNG is null ? SaveData.m_RNG?.Seed ?? 0 : SaveData.TowerSeed;
        m_decks.Clear();
        foreach (var deckTID in deckTIDs)
        {
            var initInfo = deckInitInfo?.GetValueOrDefault(deckTID) ?? new DeckInitInfo(unchecked(deckTID + boardSeed), []);
            if (DeckInstance.CreateDeckInstance(deckTID, initInfo, GameSession.Loader) is { } deck)
                m_decks.Add(deck);
        }
    }
}
