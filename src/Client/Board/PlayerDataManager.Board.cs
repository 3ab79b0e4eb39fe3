namespace MORV.Client;

// The service calls to enter a board, to move on it, and for its story.
public sealed partial class PlayerDataManager
{
    private readonly HashSet<int> m_boardsToResync = [];

    /// <summary>Marks a board, so that its state is loaded from the service before it is played again.</summary>
    public void QueueBoardResync(int boardTID)
    {
        if (boardTID != 0)
            m_boardsToResync.Add(boardTID);
    }

    public bool BoardNeedsResync(int boardTID) => m_boardsToResync.Contains(boardTID);

    public void BoardResyncComplete(int boardTID) => m_boardsToResync.Remove(boardTID);

    /// <summary>Returns null if the player has never entered the board. The next methods then return null or -1.</summary>
    public GameBoardStateSaveData? GetBoardSaveData(int boardTID) => Session.GetBoardState(boardTID);

    public TurnRecord? GetCurrentTurn(int boardTID) => GetBoardSaveData(boardTID)?.CurrentTurn;

    [PublicAPI]
    public int GetPlayerTileIndex(int boardTID) => GetBoardSaveData(boardTID)?.PlayerTileIndex ?? -1;

    public int GetStoryStepIndex(int boardTID) => GetBoardSaveData(boardTID)?.StoryStepIndex ?? -1;

    [PublicAPI]
    public void SetStoryStepIndex(int boardTID, int index) => GetBoardSaveData(boardTID)?.StoryStepIndex = index;

    [PublicAPI]
    public void UpdateBehaviorData(int boardTID, IEnumerable<TileEventBehaviorSaveData>? records) =>
        GetBoardSaveData(boardTID)?.UpdateBehaviorData(records);

    [PublicAPI]
    public IReadOnlyDictionary<int, DeckInitInfo>? GetDeckInitInfo(int boardTID) => GetBoardSaveData(boardTID)?.GetDeckInitInfo();

    [PublicAPI]
    public int GetLastTeleportDestination(int boardTID) => GetBoardSaveData(boardTID)?.LastTeleportDestination ?? -1;

    public BoardGameInitInfo? GetBoardGameInitInfo(int boardTID, bool fromCombat) =>
        GetBoardSaveData(boardTID)?.CreateBoardGameInitInfo(fromCombat);

    /// <param name="onComplete">Receives null after an error, which the error handler has received already.</param>
    public void LoadNewBoard(int boardTID, Action<BoardGameInitInfo?> onComplete, NetworkErrorHandler errorHandler) =>
        RequestAndApply<LoadNewBoardResponseMessage>(
            BOARD_SERVICE, nameof(LoadNewBoard), new LoadNewBoardRequestMessage { BoardTID = boardTID }, errorHandler, answer =>
        {
            BoardResyncComplete(boardTID);
            onComplete(answer.NewBoardData!.CreateBoardGameInitInfo(fromCombat: false));
        }, _ => onComplete(null));

    /// <summary>Rolls the dice. The answer starts a turn, which queues the dice's animation and the token's movement.</summary>
    public void RollMovementDice(BoardGameInstance game, NetworkErrorHandler errorHandler)
    {
        var message = new RollMovementDiceRequestMessage { BoardTID = game.BoardTID, ForcedDieRoll = TakeForcedRolls().FirstOrDefault() };
        RequestAndApply<RollMovementDiceResponseMessage>(BOARD_SERVICE, nameof(RollMovementDice), message, errorHandler,
            answer => answer.NewTurn!.ClientExecuteState(game));
    }

    public void UseInventoryCard(BoardGameInstance game, int cardTID, Action? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new UseInventoryCardRequestMessage { BoardTID = game.BoardTID, CardTID = cardTID };
        RequestAndApply<UseInventoryCardResponseMessage>(BOARD_SERVICE, nameof(UseInventoryCard), message, errorHandler, answer =>
        {
            answer.NewTurn?.ClientExecuteState(game);
            onSuccess?.Invoke();
        });
    }

    /// <param name="onSuccess">Receives the turn to which the movement belonged. It may be over by then.</param>
    public void FinalizePlayerMovement(BoardGameInstance game, Action<TurnRecord>? onSuccess, NetworkErrorHandler errorHandler)
    {
        if (game.CurrentBoardInstance is not { CurrentTurn: { } turn, MoveInfo: { } move })
        {
            errorHandler.NetworkError(PlayerDataResponseStatus.ClientInvalidRequest);
            return;
        }

        var message = new FinalizePlayerMovementRequestMessage { BoardTID = game.BoardTID, MoveInfo = move };
        RequestAndApply<FinalizePlayerMovementResponseMessage>(BOARD_SERVICE, nameof(FinalizePlayerMovement), message, errorHandler, _ =>
        {
            BoardHUDUI.Current?.UpdateCSRDisplay(turn.GetState<PlayCardState>());
            if (game.IsActive)
                onSuccess?.Invoke(turn);
            else
                QueueBoardResync(message.BoardTID);
        }, queueCurrencyTravel: true);
    }

    /// <summary>Saves which quest was introduced last. This counts even if the call fails, as each quest is only introduced once.</summary>
    public void SetLastAcceptedStoryGoalIndex(int boardTID, int index, NetworkErrorHandler errorHandler)
    {
        Session.GetBoardState(boardTID)?.m_lastAcceptedStoryGoalIndex = index;
        var message = new SetLastAcceptedStoryGoalIndexRequestMessage { BoardTID = boardTID, Index = index };
        Report<PlayerDataResponseMessage>(BOARD_SERVICE, nameof(SetLastAcceptedStoryGoalIndex), message, errorHandler);
    }

    /// <summary>Ends a quest of the story. If its board is open, the answer queues the next story step, or the end of the story.</summary>
    public void ConcludeStoryQuest(BoardStoryQuestGoalInstance storyQuest, Action? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ConcludeStoryQuestRequestMessage
        {
            BoardTID = storyQuest.BoardTID,
            StoryStepIndex = storyQuest.StoryStepIndex,
            QuestIndex = storyQuest.QuestIndex,
        };
        var hadStar = Session.WasStoryEverCompletedForBoard(message.BoardTID);
        RequestAndApply<ConcludeStoryQuestResponseMessage>(BOARD_SERVICE, nameof(ConcludeStoryQuest), message, errorHandler, answer =>
        {
            NoteCompletedMapBoard(message.BoardTID, hadStar);
            Session.GetGameShowing(Session.GetBoardState(message.BoardTID))?.StartNewStoryStepSequence(answer.NewStoryStepIndex);
            Session.DungeonsUpdated();
            onSuccess?.Invoke();
        });
    }

    public void EnterBoardJourney(int boardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(EnterBoardJourney), new EnterBoardRequestMessage { BoardTID = boardTID },
            errorHandler, onSuccess);

    public void ResetBoardJourney(IEnumerable<int> boardTIDs, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<ResetBoardJourneyResponseMessage>(BOARD_SERVICE, nameof(ResetBoardJourney),
            new ResetBoardJourneyRequestMessage { BoardTIDs = [.. boardTIDs] }, errorHandler, _ => onSuccess?.Invoke());

    public void PerformRelicSweep(int boardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(PerformRelicSweep), new PerformRelicSweepRequestMessage { BoardTID = boardTID },
            errorHandler, onSuccess);

    public void BuyCard(int cardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(BuyCard), new BuyCardRequestMessage { CardTID = cardTID }, errorHandler, onSuccess);

    [StartsWithGame]
    private void ForgetResyncsWithThePlayer() => OnCachedDataCleared += m_boardsToResync.Clear;

    /// <summary>Returns the names of the forced rolls that a tutorial or the developer console has requested.</summary>
    private static IReadOnlyList<string> TakeForcedRolls() =>
        DiceVisualizationManager.HasInstance ? DiceVisualizationManager.Instance.GetNextServiceForcedDiceRolls() ?? [] : [];
}
