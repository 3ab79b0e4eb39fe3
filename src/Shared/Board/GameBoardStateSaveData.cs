namespace MORV.Shared;

/// <summary>The player's progress on one board. Default values aren't written to the save.</summary>
public sealed partial class GameBoardStateSaveData
{
    public int m_boardTID;

    /// <summary>The current story step, or the number of steps once the story is complete.</summary>
    public int m_storyStepIndex;

    /// <summary>The latest step whose quest was introduced; -1 for none.</summary>
    public int m_lastAcceptedStoryGoalIndex = -1;

    public int m_playerTileIndex;
    public Dictionary<int, DeckSaveData> m_decks = [];
    public List<TileSaveData> m_tileData = [];

    /// <summary>Null between turns.</summary>
    public TurnRecord? m_currentTurn;

    private int m_tileAppearanceSeed;

    /// <summary>The generator with which the service rolls all dice on this board.</summary>
    public RNGSaveData? m_RNG;

    /// <summary>-1 outside the tower.</summary>
    public int m_towerSeed = -1;

    /// <summary>Gives every stash the same content, for the developer console; 0 if not used.</summary>
    private int m_csrStashSeed;

    /// <summary>Whether a developer has opened the board, so that it is available regardless of the player's progress.</summary>
    public bool m_csrOpened;

    public int m_lastStashSeed;

    /// <summary>A tile index; -1 if the token hasn't been teleported yet.</summary>
    public int m_lastTeleportDesintation = -1;

    public List<TileEventBehaviorSaveData> m_tileEventBehaviorData = [];
    public List<DynamicStateSaveData> m_dynamicStates = [];
    public AdventureNodeSaveData? m_adventureNodeData;

    /// <summary>What the next full stash will offer.</summary>
    public List<SKUAmount> m_forgeSKUs = [];

    public List<int> m_sabotagedForgeIndexes = [];
    public List<int> m_prevSabotagedForgeIndexes = [];

    /// <summary>An augment for the next battle on this board.</summary>
    public EncounterModifierSaveData? m_encounterModifier;

    public GameBoardStateSaveData() { }

    /// <summary>Creates the state of a board that is entered for the first time.</summary>
    /// <param name="seeds">Provides the seeds for the board's dice and appearance.</param>
    public GameBoardStateSaveData(int boardTID, RNGContainer seeds)
    {
        m_boardTID = boardTID;
        m_RNG = new RNGSaveData(seeds.Next(int.MaxValue));
        m_tileAppearanceSeed = seeds.Next(1, int.MaxValue);
        New = true;
    }

    [PublicAPI] public event Action? OnEncounterModifierChanged;

    /// <summary>Whether the state was just created, and not read from a save or an answer.</summary>
    [JsonIgnore] public bool New { get; set; }

    /// <summary>Whether the story step has changed since this was last cleared. Nothing reads or clears it.</summary>
    [JsonIgnore] public bool StoryStepChanged { get; set; }

    public int StoryStepIndex
    {
        get => m_storyStepIndex;
        set
        {
            StoryStepChanged |= value != m_storyStepIndex;
            m_storyStepIndex = value;
        }
    }

    public bool PlayerStandingOnActiveBlockadeTile => TileHasActiveBlockade(m_playerTileIndex);
    public IReadOnlyList<SKUAmount> ForgeSKUs => m_forgeSKUs;
    public IReadOnlyList<int> SabotagedForgeIndices => m_sabotagedForgeIndexes;
    public IReadOnlyList<int> PrevSabotagedForgeIndices => m_prevSabotagedForgeIndexes;

    public int BoardTID => m_boardTID;
    public int LastAcceptedStoryGoalIndex { get => m_lastAcceptedStoryGoalIndex; set => m_lastAcceptedStoryGoalIndex = value; }
    public int PlayerTileIndex { get => m_playerTileIndex; set => m_playerTileIndex = value; }
    public TurnRecord? CurrentTurn { get => m_currentTurn; set => m_currentTurn = value; }
    public int LastStashSeed { get => m_lastStashSeed; set => m_lastStashSeed = value; }
    public EncounterModifierSaveData? EncounterModifier { get => m_encounterModifier; set => SetEncounterModifier(value); }
    public AdventureNodeSaveData? AdventureNodeData { get => m_adventureNodeData; set => m_adventureNodeData = value; }
    public int TileAppearanceSeed { get => m_tileAppearanceSeed; set => m_tileAppearanceSeed = value; }
    public int LastTeleportDestination { get => m_lastTeleportDesintation; set => m_lastTeleportDesintation = value; }
    public int TowerSeed { get => m_towerSeed; set => m_towerSeed = value; }
    public int CSRStashSeed { get => m_csrStashSeed; set => m_csrStashSeed = value; }

    public BoardGameInitInfo CreateBoardGameInitInfo(bool fromCombat) => new(this, fromCombat);

    /// <summary>Creates a game that isn't shown, with the board laid out as in this state.</summary>
    public BoardGameInstance? CreateBoardGameInstance(GameSession session, bool isSimulated) =>
        BoardGameInstance.CreateLaidOut(new BoardGameInitInfo(this, fromCombat: false, isSimulated), session);

    public IReadOnlyDictionary<int, DeckInitInfo> GetDeckInitInfo() =>
        m_decks.ToDictionary(deck => deck.Key, deck => deck.Value.GetInitInfo());

    public DeckSaveData GetOrAddDeck(int deckTID) => m_decks[deckTID] = m_decks.GetValueOrDefault(deckTID) ?? new DeckSaveData();

    [PublicAPI]
    public bool HasSeenCard(int deckTID, int cardID) => m_decks.GetValueOrDefault(deckTID)?.HasSeenCard(cardID) == true;

    /// <summary>Adds the record of a tile, unless the tile already has one of the same class.</summary>
    public void AddTileSaveData(TileSaveData tileData)
    {
        if (!m_tileData.Any(held => held.m_tileIndex == tileData.m_tileIndex && held.GetType() == tileData.GetType()))
            m_tileData.Add(tileData);
    }

    public T? GetTileSaveData<T>(int tileIndex) where T : TileSaveData =>
        m_tileData.OfType<T>().FirstOrDefault(held => held.m_tileIndex == tileIndex);

    public void ResetTileSaveData() => m_tileData.Clear();

    [PublicAPI]
    public void UpdateTileData(IEnumerable<TileSaveData>? records) => m_tileData = [.. records ?? []];

    public int? GetTieredTileHitCount(int tileIndex) => GetTileSaveData<TieredTileSaveData>(tileIndex)?.m_hitCount;

    public TileEventBehaviorSaveData? GetTileEventBehaviorSaveData(int tileIndex, int behaviorIndex) =>
        m_tileEventBehaviorData.Find(held => held.TileIndex == tileIndex && held.BehaviorIndex == behaviorIndex);

    public T? GetTileEventBehaviorSaveDataByType<T>(int tileIndex) where T : TileEventBehaviorSaveData =>
        m_tileEventBehaviorData.OfType<T>().FirstOrDefault(held => held.TileIndex == tileIndex);

    /// <summary>Adds the record of a behaviour, unless it already has one.</summary>
    public void AddTileEventBehaviorSaveData(TileEventBehaviorSaveData? data)
    {
        if (data is not null && GetTileEventBehaviorSaveData(data.TileIndex, data.BehaviorIndex) is null)
            m_tileEventBehaviorData.Add(data);
    }

    public void RemoveTileEventBehaviorSaveData(int tileIndex, int behaviorIndex) =>
        m_tileEventBehaviorData.RemoveAll(held => held.TileIndex == tileIndex && held.BehaviorIndex == behaviorIndex);

    public void UpdateBehaviorData(IEnumerable<TileEventBehaviorSaveData>? records) => m_tileEventBehaviorData = [.. records ?? []];

    public void ResetTileEventBehaviorData() => m_tileEventBehaviorData.Clear();

    public bool TileHasActiveBlockade(int tileIndex) =>
        GetTileEventBehaviorSaveDataByType<BlockadeTileEventBehaviorSaveData>(tileIndex) is { Resolved: false };

    public IReadOnlyList<(int StateTID, int Index)> GetDynamicStateInitInfo() =>
        m_dynamicStates.ConvertAll(state => (state.m_tid, state.m_index));

    public DynamicStateSaveData? GetDynamicState(int stateTID) => m_dynamicStates.Find(state => state.m_tid == stateTID);

    public void UpdateDynamicStates(IEnumerable<DynamicStateSaveData>? changes)
    {
        foreach (var change in changes?.Where(change => change.m_tid != 0) ?? [])
        {
            m_dynamicStates.RemoveAll(state => state.m_tid == change.m_tid);
            m_dynamicStates.Add(change);
        }
    }

    public void ResetDynamicState(int stateTID) => GetDynamicState(stateTID)?.m_index = 0;

    public void ResetAllDynamicStates() => m_dynamicStates.ForEach(state => state.m_index = 0);

    public void SetForgeOutcomes(List<SKUAmount>? outcomes) => m_forgeSKUs = outcomes ?? [];

    /// <summary>Changes nothing if both are null.</summary>
    public void UpdateSabotagedForge(IEnumerable<int>? sabotaged, IEnumerable<int>? previous)
    {
        if (sabotaged is not null || previous is not null)
        {
            m_sabotagedForgeIndexes = [.. sabotaged ?? []];
            m_prevSabotagedForgeIndexes = [.. previous ?? []];
        }
    }

    /// <summary>Returns the stash's rewards. Broken ones are halved, but are at least 1.</summary>
    public List<SKUAmount> GetForgeOutcomes(IReadOnlyCollection<int> broken) =>
        [.. m_forgeSKUs.Select((sku, index) => broken.Contains(index) ? new SKUAmount(sku.ID, Math.Max(sku.Amount / 2, 1)) : sku)];

    public void ClearForgeSabotage() => UpdateSabotagedForge([], m_sabotagedForgeIndexes);

    /// <summary>Adds stash XP, if this board has a stash. The counter is shared by all boards, and starts again when it is full.</summary>
    public void AddStashXP(int value, GameSession session)
    {
        if (value != 0 && session.Loader.LoadAsset<BoardTemplate>(m_boardTID)?.Stash is not null)
            session.BoardSaveData.AddStashXP(value);
    }

    public void SetEncounterModifier(EncounterModifierSaveData? modifier)
    {
        m_encounterModifier = modifier;
        OnEncounterModifierChanged?.Invoke();
    }

    public void ClearEncounterModifiers() => SetEncounterModifier(null);

    public bool IsStoryComplete(AssetLoader loader) => m_storyStepIndex >= loader.LoadAsset<BoardTemplate>(m_boardTID)?.StoryStepCount;

    public bool IsAdventureComplete() => m_adventureNodeData?.HasBeenCompleted == true;

    /// <summary>Marks the board as completed if the value is true. False changes nothing.</summary>
    public void MarkComplete(bool value) => (m_adventureNodeData ??= new AdventureNodeSaveData()).m_hasBeenCompleted |= value;

    /// <summary>Marks the board as completed and deletes the run's data, except for the story step.</summary>
    public void CompleteBoard()
    {
        MarkComplete(true);
        m_lastAcceptedStoryGoalIndex = -1;
        m_towerSeed = -1;
        m_lastTeleportDesintation = -1;
        m_playerTileIndex = 0;
        m_tileAppearanceSeed = 0;
        m_csrStashSeed = 0;
        m_lastStashSeed = 0;
        m_currentTurn = null;
        m_RNG = null;
        m_encounterModifier = null;
        m_decks = [];
        m_tileData = [];
        m_tileEventBehaviorData = [];
        m_dynamicStates = [];
        m_forgeSKUs = [];
        m_sabotagedForgeIndexes = [];
        m_prevSabotagedForgeIndexes = [];
    }

    public bool BlockadeRepeatsOnDefeat(GameSession session) =>
        session.Loader.LoadAsset<BoardTemplate>(m_boardTID)?.BlockadeRepeatsOnDefeat == true;

    public bool ShouldSerializem_lastAcceptedStoryGoalIndex() => m_lastAcceptedStoryGoalIndex != -1;
    public bool ShouldSerializem_playerTileIndex() => m_playerTileIndex != 0;
    public bool ShouldSerializem_decks() => m_decks.Count > 0;
    public bool ShouldSerializem_tileData() => m_tileData.Count > 0;
    public bool ShouldSerializem_tileAppearanceSeed() => m_tileAppearanceSeed != 0;
    public bool ShouldSerializem_towerSeed() => m_towerSeed != -1;
    public bool ShouldSerializem_csrStashSeed() => m_csrStashSeed != 0;
    public bool ShouldSerializem_csrOpened() => m_csrOpened;
    public bool ShouldSerializem_lastStashSeed() => m_lastStashSeed != 0;
    public bool ShouldSerializem_lastTeleportDesintation() => m_lastTeleportDesintation != -1;
    public bool ShouldSerializem_tileEventBehaviorData() => m_tileEventBehaviorData.Count > 0;
    public bool ShouldSerializem_dynamicStates() => m_dynamicStates.Count > 0;
    public bool ShouldSerializem_forgeSKUs() => m_forgeSKUs.Count > 0;
    public bool ShouldSerializem_sabotagedForgeIndexes() => m_sabotagedForgeIndexes.Count > 0;
    public bool ShouldSerializem_prevSabotagedForgeIndexes() => m_prevSabotagedForgeIndexes.Count > 0;
}

/// <summary>The current level of a part of the board's scenery that changes.</summary>
public sealed class DynamicStateSaveData
{
    public int m_tid;
    public int m_index;
}
