namespace MORV.Client;

// Entering a board, moving on it, and its story.
public sealed partial class PlayerDataManager
{
    private readonly HashSet<int> m_boardsToResync = [];

    /// <summary>The board's state is to be loaded from the service before it is played again.</summary>
    public void QueueBoardResync(int boardTID)
    {
        if (boardTID != 0)
            m_boardsToResync.Add(boardTID);
    }

    public bool BoardNeedsResync(int boardTID) => m_boardsToResync.Contains(boardTID);

    /// <param name="onComplete">Gets null after a failure, which the error handler has been told of.</param>
    public void LoadNewBoard(int boardTID, Action<BoardGameInitInfo?> onComplete, NetworkErrorHandler errorHandler)
    {
        var message = new LoadNewBoardRequestMessage { BoardTID = boardTID };
        Request<LoadNewBoardResponseMessage>(BOARD_SERVICE, nameof(LoadNewBoard), message, Fail, answer =>
        {
            if (answer.NewBoardData is not { } state)
            {
                Fail(PlayerDataResponseStatus.ServerResponseCorrupt);
                return;
            }

            Session.AddBoardState(state);
            Session.UpdateGoals(answer.GoalMods);
            m_boardsToResync.Remove(state.m_boardTID);
            onComplete(state.CreateBoardGameInitInfo(fromCombat: false));
        }, blockPlayerInput: true);

        void Fail(PlayerDataResponseStatus status)
        {
            errorHandler.NetworkError(status);
            onComplete(null);
        }
    }

    /// <summary>The answer opens a turn, which queues the dice and the walk.</summary>
    public void RollMovementDice(BoardGameInstance game, NetworkErrorHandler errorHandler)
    {
        var message = new RollMovementDiceRequestMessage { BoardTID = game.BoardTID, ForcedDieRoll = TakeForcedRolls().FirstOrDefault() };
        RequestOnBoard<RollMovementDiceResponseMessage>(nameof(RollMovementDice), message, errorHandler, (state, answer) =>
        {
            state.m_currentTurn = answer.NewTurn;
            if (answer.NewTurn is null)
                errorHandler.NetworkError(PlayerDataResponseStatus.ServerResponseCorrupt);
            answer.NewTurn?.ClientExecuteState(game);
        });
    }

    public void UseInventoryCard(BoardGameInstance game, int cardTID, Action? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new UseInventoryCardRequestMessage { BoardTID = game.BoardTID, CardTID = cardTID };
        RequestOnBoard<UseInventoryCardResponseMessage>(nameof(UseInventoryCard), message, errorHandler, (state, answer) =>
        {
            state.m_currentTurn = answer.NewTurn;
            if (answer.NewTurn is null)
                InventoryCardTemplate.PlayCard(cardTID, game);
            answer.NewTurn?.ClientExecuteState(game);
            onSuccess?.Invoke();
        });
    }

    /// <param name="onSuccess">Gets the turn that the move belonged to, which may be over by then.</param>
    public void FinalizePlayerMovement(BoardGameInstance game, Action<TurnRecord>? onSuccess, NetworkErrorHandler errorHandler)
    {
        if (game.CurrentBoardInstance is not { CurrentTurn: { } turn, MoveInfo: { } move })
        {
            errorHandler.NetworkError(PlayerDataResponseStatus.ClientInvalidRequest);
            return;
        }

        var message = new FinalizePlayerMovementRequestMessage { BoardTID = game.BoardTID, MoveInfo = move };
        RequestOnBoard<FinalizePlayerMovementResponseMessage>(nameof(FinalizePlayerMovement), message, errorHandler, (state, answer) =>
        {
            if (!game.IsActive)
            {
                // The player has left the board meanwhile. The gains are kept, and the rest is fetched with the next visit.
                state.AddStashXP(answer.BoardMods?.ActualTotalStashXPChange ?? 0, Session);
                QueueBoardResync(message.BoardTID);
                return;
            }

            state.ApplyFinalizedMove(game, move, answer);
            onSuccess?.Invoke(turn);
        }, answer => UpdateCache(nameof(FinalizePlayerMovement), answer, queueCurrencyTravel: game.IsActive));
    }

    /// <summary>Holds at once, and stays so if the call fails: a quest is introduced only once.</summary>
    public void SetLastAcceptedStoryGoalIndex(int boardTID, int index, NetworkErrorHandler errorHandler)
    {
        Session.GetBoardState(boardTID)?.m_lastAcceptedStoryGoalIndex = index;
        var message = new SetLastAcceptedStoryGoalIndexRequestMessage { BoardTID = boardTID, Index = index };
        Request<PlayerDataResponseMessage>(BOARD_SERVICE, nameof(SetLastAcceptedStoryGoalIndex), message, errorHandler, null);
    }

    /// <summary>On the board that is shown, the answer queues the next story step, or the end of the story.</summary>
    public void ConcludeStoryQuest(BoardStoryQuestGoalInstance storyQuest, Action? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ConcludeStoryQuestRequestMessage
        {
            BoardTID = storyQuest.BoardTID,
            StoryStepIndex = storyQuest.StoryStepIndex,
            QuestIndex = storyQuest.QuestIndex,
        };
        RequestOnBoard<ConcludeStoryQuestResponseMessage>(nameof(ConcludeStoryQuest), message, errorHandler, (state, answer) =>
        {
            ApplyConcludedStoryQuest(state, answer);
            GameShowing(state)?.StartNewStoryStepSequence(answer.NewStoryStepIndex);
            Session.DungeonsUpdated();
            onSuccess?.Invoke();
        }, answer => UpdateCache(nameof(ConcludeStoryQuest), answer, queueCurrencyTravel: true));
    }

    public void EnterBoardJourney(int boardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(EnterBoardJourney), new EnterBoardRequestMessage { BoardTID = boardTID },
            errorHandler, answer =>
        {
            Session.BoardSaveData.m_currentJourneyBoard = boardTID;
            onSuccess?.Invoke(answer);
        });

    public void ResetBoardJourney(IEnumerable<int> boardTIDs, Action? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ResetBoardJourneyRequestMessage { BoardTIDs = [.. boardTIDs] };
        Request<ResetBoardJourneyResponseMessage>(BOARD_SERVICE, nameof(ResetBoardJourney), message, errorHandler, answer =>
        {
            Session.UpdateGoals(answer.GoalMods);
            answer.NewBoardStates.ForEach(Session.AddBoardState);
            Session.UpdateTowerData(answer.NewTowerState);
            onSuccess?.Invoke();
        });
    }

    public void PerformRelicSweep(int boardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(PerformRelicSweep), new PerformRelicSweepRequestMessage { BoardTID = boardTID },
            errorHandler, onSuccess);

    public void BuyCard(int cardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(BuyCard), new BuyCardRequestMessage { CardTID = cardTID }, errorHandler, onSuccess);

    private static BoardGameInstance? GameShowing(GameBoardStateSaveData state) =>
        Session.BoardGame?.SaveData == state ? Session.BoardGame : null;

    /// <summary>The names of the rolls that a tutorial or the console wants next.</summary>
    private static IReadOnlyList<string> TakeForcedRolls() =>
        DiceVisualizationManager.HasInstance ? DiceVisualizationManager.Instance.GetNextServiceForcedDiceRolls() ?? [] : [];

    private void RequestOnBoard<T>(
        string call, BoardRequestMessage message, NetworkErrorHandler errorHandler, Action<GameBoardStateSaveData, T> onAnswer,
        Action<T>? apply = null)
        where T : InventoryModifyingResponseMessage =>
        RequestOnBoard(call, message, errorHandler.NetworkError, onAnswer, apply);

    /// <summary>Sends a call about a board, for its open turn if it is one that belongs to a turn.</summary>
    /// <param name="onAnswer">Applies the board's part, after all else.</param>
    /// <param name="apply">Applies all else; null: in the usual way.</param>
    private void RequestOnBoard<T>(
        string call, BoardRequestMessage message, Action<PlayerDataResponseStatus> onError,
        Action<GameBoardStateSaveData, T> onAnswer, Action<T>? apply = null)
        where T : InventoryModifyingResponseMessage
    {
        var state = Session.GetBoardState(message.BoardTID);
        var ofTurn = message as BoardTurnRequestMessage;
        ofTurn?.TurnID = state?.m_currentTurn?.ID;
        if (state is null || ofTurn is { TurnID: null })
        {
            onError(PlayerDataResponseStatus.ClientInvalidRequest);
            return;
        }

        Request<T>(BOARD_SERVICE, call, message, onError, answer =>
        {
            if (apply is null)
                UpdateCache(call, answer);
            else
                apply(answer);
            state.ApplyDraws(answer.BoardMods?.Draws);
            onAnswer(state, answer);
        }, blockPlayerInput: true);
    }
}
