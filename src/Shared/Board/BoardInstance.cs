namespace MORV.Shared;

/// <summary>A board in play: the tiles of one story step, linked into a road, with their decks and the step's quests.</summary>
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
        TowerRNG = SaveData.m_towerSeed == -1 ? null : new RNGContainer(SaveData.m_towerSeed);
    }

    /// <summary>With the index of the story step.</summary>
    public event Action<int>? OnNewBoardLayout;

    /// <summary>The layout is complete, and the token stands on its tile.</summary>
    public event Action? OnLayoutInitComplete;

    /// <summary>A tile was put on the board, or has become another.</summary>
    public event Action<TileInstance>? OnTileShown;

    public event Action<TileInstance>? OnTileCleared;
    public event Action<TileInstance>? OnTilePassed;
    public event Action<TileInstance>? OnTileLanded;
    public event Action<TileInstance>? OnBlockadeResolved;

    /// <summary>Just before a tiered tile takes on the template of that tier.</summary>
    public event Action<TileInstance, TieredTileFunction.TierDefinition>? OnTierReached;

    public BoardTemplate Template { get; }
    public GameBoardStateSaveData SaveData { get; }
    public GameSession GameSession { get; }
    public int StartingTileIndex { get; }

    /// <summary>What lays out a floor of the tower; null on any other board.</summary>
    public RNGContainer? TowerRNG { get; }

    /// <summary>The step that is laid out; -1: none.</summary>
    public int CurrentStoryStepIndex { get; private set; } = -1;

    /// <summary>The move being walked; null between moves.</summary>
    public MoveInfo? MoveInfo { get; private set; }

    /// <summary>Made anew each time: the player may choose another die between two throws.</summary>
    public DieCollection MovementDieCollection => CreateBoardDice();

    /// <inheritdoc cref="MovementDieCollection"/>
    public DieCollection StashRewardDieCollection => CreateBoardDice();

    public IReadOnlyList<TileInstance> Tiles => m_tiles;
    public IReadOnlyList<DeckInstance> Decks => m_decks;
    public int BoardTemplateTID => Template.TID;
    public bool IsActive => m_tiles.Count > 0;

    /// <summary>Its tiles come and go over several frames; whoever stages that sets it.</summary>
    public bool IsBoardLayoutChanging { get; set; }

    public BoardStoryStep? CurrentStoryStep => Template.GetStoryStep(CurrentStoryStepIndex);
    public int LastAcceptedStoryGoalIndex => SaveData.m_lastAcceptedStoryGoalIndex;
    public TurnRecord? CurrentTurn => SaveData.m_currentTurn;

    /// <returns>Null when the board, or the saved story step, isn't in the content.</returns>
    public static BoardInstance? Create(BoardGameInitInfo initInfo, GameSession session) =>
        session.Loader.LoadAsset<BoardTemplate>(initInfo.BoardTID) is { } template
        && initInfo.StoryStepIndex >= 0 && initInfo.StoryStepIndex <= template.StoryStepCount
            ? new BoardInstance(template, initInfo, session)
            : null;

    public T? GetCurrentTurnState<T>() where T : TurnState => CurrentTurn?.GetState<T>();

    public EventParticipant CreateParticipant() => new(new BoardInstanceEventData(this), GameSession);

    /// <summary>Switches to a story step; a finished story shows its last. The old tiles are forgotten, not cleared.</summary>
    /// <param name="initTiles">False leaves it to the caller to add the tiles one by one and to link them.</param>
    /// <returns>False when there is no such step.</returns>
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
            foreach (var (tileIndex, placement) in Template.m_tiles.Index())
                AddNewTile(placement, step.GetTileTemplateByIndex(GameSession.Loader, tileIndex), step.m_connectionIndex, throwExceptions);
            LinkAllTiles();
        }

        CreateDecks(step, deckInitInfo);
        RegisterQuests(step);
        OnNewBoardLayout?.Invoke(index);
        return true;
    }

    /// <returns>Null where the step has no tile.</returns>
    public TileInstance? AddNewTile(TilePlacementData placement, TileTemplate? template, int connectionIndex, bool throwExceptions = false)
    {
        if (TileInstance.Create(placement, template, connectionIndex, this, throwExceptions) is not { } tile)
            return null;

        m_tiles.Add(tile);
        RaiseTileShown(tile);
        return tile;
    }

    /// <summary>Takes a tile of the step before over into this one.</summary>
    public void RestoreTile(TileInstance tile)
    {
        if (!m_tiles.Contains(tile))
            m_tiles.Add(tile);
    }

    /// <summary>Follows each road from its first tile, then gives the tiles that nothing leads into a way back.</summary>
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

    /// <param name="playerTilePosition">Null: the tile on which the board was entered.</param>
    public void FinalizeBoard(BoardTokenInstance token, TilePlacementData? playerTilePosition)
    {
        if ((playerTilePosition is null ? GetStartTile() : FindTileByPlacementData(playerTilePosition)) is { } tile)
            token.MoveToTile(tile);
        OnLayoutInitComplete?.Invoke();
    }

    public MoveInfo OnBeginMovement() => MoveInfo = new MoveInfo();

    public void OnMovementFinalized() => MoveInfo = null;

    public int GetOverridePlayerTokenVisualTID() => Template.GetOverridePlayerTokenVisualTID(SaveData.m_playerTileIndex);

    public TileInstance? FindTileByIndex(int index) => m_tiles.Find(tile => tile.TileIndex == index);

    /// <summary>Appends them in the order of the board, not of the indices.</summary>
    public void FindTilesByIndices(IReadOnlyCollection<int> indices, List<TileInstance>? outTiles) =>
        outTiles?.AddRange(m_tiles.Where(tile => indices.Contains(tile.TileIndex)));

    public TileInstance? FindTile(Predicate<TileInstance>? match) => match is null ? null : m_tiles.Find(match);

    /// <summary>Null while there are no tiles.</summary>
    public List<TileInstance>? CopyTileList() => m_tiles.Clone();

    public TileInstance? FindTileByPlacementData(TilePlacementData placement) => m_tiles.Find(tile => tile.PositionData == placement);

    public int GetTileIndex(TilePlacementData placement) => Template.m_tiles.IndexOf(placement);

    public TileInstance? GetStartTile() => FindTileByIndex(StartingTileIndex);

    public bool ContainsTileType(int descriptorTID) => m_tiles.Any(tile => tile.ContainsDescriptor(descriptorTID));

    /// <summary>How many places hold this tile, by a random choice or by the story step.</summary>
    public int CountTiles(int tileTID) => Enumerable.Range(0, Template.m_tiles.Count).Count(index =>
        (SaveData.GetTileSaveData<RandomizedTileSaveData>(index)?.m_tileTID
            ?? CurrentStoryStep?.m_tiles.ElementAtOrDefault(index)) == tileTID);

    /// <summary>Takes all tiles and decks off the table.</summary>
    public void Reset()
    {
        m_tiles.ForEach(tile => tile.Clear());
        m_tiles.Clear();
        m_decks.Clear();
        (CurrentStoryStepIndex, IsBoardLayoutChanging) = (-1, false);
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
        var deckTIDs = Enumerable.Range(0, Template.m_tiles.Count)
            .SelectMany(index => step.GetTileTemplateByIndex(GameSession.Loader, index)?.m_function?.GetDeckFunctions(this, index) ?? [])
            .Select(function => function.m_deckTID)
            .Distinct();

        // A deck that nobody has drawn from yet is shuffled by a seed of the board, so that game and service agree on it.
        var boardSeed = TowerRNG is null ? SaveData.m_RNG?.Seed ?? 0 : SaveData.m_towerSeed;
        m_decks.Clear();
        foreach (var deckTID in deckTIDs)
        {
            var initInfo = deckInitInfo?.GetValueOrDefault(deckTID) ?? new DeckInitInfo(unchecked(deckTID + boardSeed), []);
            if (DeckInstance.CreateDeckInstance(deckTID, initInfo, GameSession.Loader) is { } deck)
                m_decks.Add(deck);
        }
    }
}
