namespace MORV.Shared;

/// <summary>The player's progress on all boards, with the stash, the tower and the bounties.</summary>
public sealed class GameBoardSaveData : CGSSaveData
{
    public const string OBJECT_NAME = "GameBoard";

    /// <summary>The campaign board (counted from 0) and story step for which <see cref="FixupBoard5StoryStep23"/> exists.</summary>
    public const int STUCK_BOARD = 5, STUCK_STEP = 23;

    /// <summary>The tiles whose hits were used up.</summary>
    public static readonly IReadOnlyList<int> STUCK_MARKS = [8, 14];

    private List<GameBoardStateSaveData> m_boardStates = [];
    private TowerStateSaveData m_towerState = new();
    private BountyBoardSaveData m_bountyBoardData = new();
    private Dictionary<string, int> m_usedConsumables = [];
    private int m_stashXP;
    private bool m_stashInitialized;
    private readonly int m_currentTowerFloorIndex = -1;

    /// <summary>The board that the campaign has reached.</summary>
    public int m_currentBoard;

    /// <summary>The current journey; 0 for none.</summary>
    public int m_currentJourneyBoard;

    public int m_farthestTowerFloorUnlocked;

    public event Action? OnStashXPChanged;

    public override string PersistObjectName => OBJECT_NAME;

    public IReadOnlyList<GameBoardStateSaveData> BoardStates => m_boardStates;
    public TowerStateSaveData TowerState => m_towerState;
    public BountyBoardSaveData BountyBoardData => m_bountyBoardData;
    public IReadOnlyDictionary<string, int> UsedConsumables => m_usedConsumables;

    /// <summary>The stash XP, which all boards share. It is always less than the maximum.</summary>
    public int StashXP => m_stashXP;

    /// <summary>The floor in saves from before the tower had its own state; -1 in all later ones.</summary>
    public int DeprecatedTowerFloorIndex => m_currentTowerFloorIndex;

    public int CurrentBoard { get => m_currentBoard; set => m_currentBoard = value; }
    public int CurrentJourneyBoard { get => m_currentJourneyBoard; set => m_currentJourneyBoard = value; }
    public int FarthestTowerFloorUnlocked { get => m_farthestTowerFloorUnlocked; set => m_farthestTowerFloorUnlocked = value; }

    public override void EnsureValid()
    {
        m_boardStates ??= [];
        m_towerState ??= new();
        m_bountyBoardData ??= new();
        m_usedConsumables ??= [];
    }

    public GameBoardStateSaveData? GetBoardState(int boardTID) =>
        boardTID == 0 ? null : m_boardStates.Find(state => state.BoardTID == boardTID);

    /// <summary>Replaces the state of a board. The new one becomes the last.</summary>
    public void AddBoardState(GameBoardStateSaveData state)
    {
        m_boardStates.RemoveAll(held => held.BoardTID == state.BoardTID);
        m_boardStates.Add(state);
    }

    // The next six methods concern one tile of a board. Boards that were never entered have no tiles.

    [PublicAPI]
    public void AddTileSaveData(int boardTID, TileSaveData tileData) => GetBoardState(boardTID)?.AddTileSaveData(tileData);

    [PublicAPI]
    public T? GetTileSaveData<T>(int boardTID, int tileIndex) where T : TileSaveData =>
        GetBoardState(boardTID)?.GetTileSaveData<T>(tileIndex);

    [PublicAPI]
    public int? GetTieredTileHitCount(int boardTID, int tileIndex) => GetBoardState(boardTID)?.GetTieredTileHitCount(tileIndex);

    [PublicAPI]
    public TileEventBehaviorSaveData? GetTileEventBehaviorSaveData(int boardTID, int tileIndex, int behaviorIndex) =>
        GetBoardState(boardTID)?.GetTileEventBehaviorSaveData(tileIndex, behaviorIndex);

    [PublicAPI]
    public void AddTileEventBehaviorSaveData(int boardTID, TileEventBehaviorSaveData? data) =>
        GetBoardState(boardTID)?.AddTileEventBehaviorSaveData(data);

    [PublicAPI]
    public void RemoveTileEventBehaviorSaveData(int boardTID, TileEventBehaviorSaveData data) =>
        GetBoardState(boardTID)?.RemoveTileEventBehaviorSaveData(data.TileIndex, data.BehaviorIndex);

    /// <returns>False if the stash had already been initialized, so that nothing has changed.</returns>
    public bool InitStashXP()
    {
        if (m_stashInitialized)
            return false;

        var settings = Session.BoardSettings;
        m_stashXP = Math.Clamp(settings.StartingStashXP, 0, Math.Max(0, settings.MaxStashXP - 1));
        m_stashInitialized = true;
        return true;
    }

    public void SetStashXP(int value)
    {
        m_stashXP = value;
        OnStashXPChanged?.Invoke();
    }

    /// <summary>Returns how often a consumable was used in the current tower run.</summary>
    public int GetConsumableUseCount(string currencyID) => m_usedConsumables.GetValueOrDefault(currencyID);

    public void SetConsumableUseCount(string currencyID, int count) => m_usedConsumables[currencyID] = count;

    public void IncrementConsumableUseCount(string currencyID) => SetConsumableUseCount(currencyID, GetConsumableUseCount(currencyID) + 1);

    public void ClearConsumableUseCounts() => m_usedConsumables.Clear();

    public void UpdateUsedConsumables(Dictionary<string, int>? uses) => m_usedConsumables = uses ?? m_usedConsumables;

    public void UpdateTowerData(TowerStateSaveData? towerState) => m_towerState = towerState ?? m_towerState;

    public void StartTowerSession(int floorIndex)
    {
        ClearConsumableUseCounts();
        m_towerState.StartSession(floorIndex);
    }

    public void EndTowerSession() => m_towerState.EndSession();

    public void UpdateTowerBoardComplete()
    {
        m_farthestTowerFloorUnlocked = Math.Max(m_farthestTowerFloorUnlocked, m_towerState.CurrentSessionFloorIndex);
        m_towerState.UpdateTowerBoardComplete(Session.TowerSettings);
    }

    public void UpdateBountyBoardData(BountyBoardSaveData? data) => m_bountyBoardData = data ?? m_bountyBoardData;

    [PublicAPI]
    public void GetBoards(List<GameBoardStateSaveData> outList) => outList.AddRange(m_boardStates);

    public void UpdateBounty(BountyBoardSaveData.BountySaveData bounty) => m_bountyBoardData.UpdateBounty(bounty);

    public void SetBountyAttemptsRemaining(int count) => m_bountyBoardData.m_attemptsRemaining = count;

    public void CSRUnlockAllTowerFloors() => m_farthestTowerFloorUnlocked = Session.TowerSettings.NumFloors - 1;

    /// <summary>Frees players who are stuck because both tiles were used up before the quest was complete. The quest starts again.</summary>
    /// <param name="boardState">The state of the campaign board with the index <see cref="STUCK_BOARD"/>.</param>
    /// <returns>Whether the player was stuck.</returns>
    public static bool FixupBoard5StoryStep23(GameSession session, GameBoardStateSaveData boardState)
    {
        int[] scenery = [614982626, 866757831];

        var boardTID = boardState.BoardTID;
        if (session.Loader.LoadAsset<BoardTemplate>(boardTID)?.GetStoryStep(STUCK_STEP)?.GetQuest(0) is not { } quest
            || session.GoalSaveData.GetGoalSaveDataByID(BoardStoryQuestGoalInstance.GenerateID(boardTID, STUCK_STEP, 0)) is not { } record)
        {
            return false;
        }

        var goal = new BoardStoryQuestGoalInstance(quest, boardTID, STUCK_STEP, 0);
        goal.InitSaveData(record);
        if (goal.IsCompleted || !STUCK_MARKS.All(tile => boardState.GetTieredTileHitCount(tile) >= 1))
            return false;

        foreach (var tile in STUCK_MARKS)
            boardState.GetTileSaveData<TieredTileSaveData>(tile)!.m_hitCount = 0;
        goal.Progress = 0;
        Array.ForEach(scenery, boardState.ResetDynamicState);
        return true;
    }

    internal void AddStashXP(int value)
    {
        var max = Session.BoardSettings.MaxStashXP;
        var raw = Math.Max((long)m_stashXP + value, 0);
        if (raw != m_stashXP)
            SetStashXP(max < 1 ? 0 : (int)(raw % max));
    }
}
