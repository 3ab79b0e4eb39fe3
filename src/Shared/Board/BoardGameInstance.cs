using Platform.Goals;

namespace MORV.Shared;

/// <summary>A board game in progress: the board, the token, and the quests completed during the turn.</summary>
public sealed class BoardGameInstance
{
    private readonly List<BoardSideQuestGoalInstance> m_completedSideGoals = [];

    private BoardGameInstance(BoardInstance board) => CurrentBoardInstance = board;

    public event Action<BoardGameInstance>? OnEndTurn;

    /// <summary>The tiles that this side quest asked for need their mark no longer.</summary>
    public event Action<BoardSideQuestGoalInstance>? OnSideQuestCompleted;

    public BoardInstance CurrentBoardInstance { get; }
    public BoardTokenInstance PlayerToken { get; } = new();

    /// <summary>Null when nobody watches, and after <see cref="ResetGameBoard"/>.</summary>
    public IBoardStage? Stage { get; private set; }

    /// <summary>Held from its completion until its conclusion has been shown.</summary>
    public BoardStoryQuestGoalInstance? CompletedStoryGoal { get; private set; }

    public IReadOnlyList<BoardSideQuestGoalInstance> CompletedSideGoals => m_completedSideGoals;
    public GameSession GameSession => CurrentBoardInstance.GameSession;
    public GameBoardStateSaveData SaveData => CurrentBoardInstance.SaveData;
    public int BoardTID => CurrentBoardInstance.BoardTemplateTID;
    public DieCollection BoardMovementDieCollection => CurrentBoardInstance.MovementDieCollection;
    public bool IsActive => CurrentBoardInstance.IsActive;
    public bool IsTurnActive => SaveData.m_currentTurn is not null;
    public bool IsFinalCampaignBoard => GameSession.BoardSettings.IsFinalCampaignBoard(BoardTID);
    public bool HasPlayerTokenMovesQueued => Stage?.HasMoves == true;
    public bool PlayerStandingOnActiveBlockadeTile => PlayerToken.CurrentTile?.HasActiveBlockade == true;

    public bool PlayerStandingOnTowerBossTile
    {
        get
        {
            var boss = GameSession.BoardSettings.m_towerBossTileDescriptorTID;
            var authored = CurrentBoardInstance.CurrentStoryStep?.GetTileTemplateByIndex(GameSession.Loader, SaveData.m_playerTileIndex);
            return PlayerToken.CurrentTile is { } tile
                && (tile.ContainsDescriptor(boss) || authored?.m_descriptorTIDs.Contains(boss) == true);
        }
    }

    private bool IsStoryComplete => SaveData.m_storyStepIndex >= CurrentBoardInstance.Template.StoryStepCount;

    /// <summary>A game that is shown. It has no tiles until its stage plays the first action, which lays them out.</summary>
    /// <returns>Null when the board, or the saved story step, isn't in the content.</returns>
    public static BoardGameInstance? Create(
        BoardGameInitInfo initInfo, GameSession session, Func<BoardGameInstance, IBoardStage> createStage)
    {
        if (BoardInstance.Create(initInfo, session) is not { } board)
            return null;

        var game = new BoardGameInstance(board);
        game.Stage = createStage(game);
        session.BoardGame = game;
        session.GoalSystem.OnGoalCompleted += game.OnGoalCompleted;
        board.OnBoardQuestRegistered += game.OnGoalCompleted;
        game.QueueAction(new InitBoardLayoutAction(initInfo));
        return game;
    }

    /// <summary>A game that nobody watches, laid out at once.</summary>
    public static BoardGameInstance? CreateLaidOut(BoardGameInitInfo initInfo, GameSession session)
    {
        if (BoardInstance.Create(initInfo, session) is not { } board)
            return null;

        var game = new BoardGameInstance(board);
        board.InitLayout(initInfo.StoryStepIndex, initInfo.DeckInitInfo, initTiles: true);
        board.FinalizeBoard(game.PlayerToken, null);
        return game;
    }

    public void QueueAction(BoardAction action) => Stage?.Queue(action);

    public EventParticipant CreateBoardParticipant() => new(new BoardInstanceEventData(this), GameSession);

    /// <summary>Called when the tiles lie.</summary>
    /// <param name="restoreFromPersistence">The board was just entered: go on where the player left it.</param>
    /// <param name="finalizeBoard">Put the token on its tile.</param>
    public void CompleteBoardInit(TilePlacementData? playerTilePosition, bool restoreFromPersistence, bool finalizeBoard)
    {
        if (finalizeBoard)
            CurrentBoardInstance.FinalizeBoard(PlayerToken, playerTilePosition);
        if (!restoreFromPersistence)
            return;

        // An open turn comes first even on a finished board: nothing else would ever end it.
        if (SaveData.m_currentTurn is { } turn)
            turn.ClientExecuteState(this);
        else if (IsStoryComplete && GameSession.CurrentCampaignBoard == BoardTID)
            QueueAction(new CampaignStoryCompleteAction());
        else
            NotifyEndTurn();
    }

    public void ResolveTile(int tileIndex, bool isSuccess)
    {
        if (isSuccess)
            CurrentBoardInstance.FindTileByIndex(tileIndex)?.Resolve(this);
    }

    /// <summary>Shows the quests that were completed during the turn: the last side quest first, the story quest last.</summary>
    public void NotifyEndTurn()
    {
        foreach (var goal in m_completedSideGoals.AsEnumerable().Reverse().ToList())
        {
            PresentQuestCompletion(goal, () =>
            {
                m_completedSideGoals.Remove(goal);
                goal.OnComplete(GameSession);
            });
        }

        if (CompletedStoryGoal is not null)
            PresentQuestCompletion(CompletedStoryGoal, () => CompletedStoryGoal = null);
        OnEndTurn?.Invoke(this);
    }

    public void StartNewStoryStepSequence(int storyStepIndex)
    {
        var template = CurrentBoardInstance.Template;
        if (storyStepIndex == template.StoryStepCount)
        {
            QueueAction(new CampaignStoryCompleteAction());
        }
        else if (template.GetStoryStep(storyStepIndex) is not null)
        {
            QueueAction(new SwitchBoardStoryStepIndexAction(storyStepIndex, SaveData.GetDeckInitInfo()));
            CheckForBountyBoardPanAction(storyStepIndex);
        }
    }

    /// <summary>On a bounty board, shows where the wanted foe has turned up.</summary>
    public void CheckForBountyBoardPanAction(int storyStepIndex)
    {
        if (!GameSession.IsBountyMode || CurrentBoardInstance.Template.GetStoryStep(storyStepIndex) is not { } step)
            return;

        var tileIndex = step.FindProxyTileIndex(GameSession.Loader);
        if (tileIndex != -1)
            QueueAction(new PanCameraToBountyTileAction(tileIndex));
    }

    /// <summary>Ends the game. It is not used again.</summary>
    public void ResetGameBoard()
    {
        // The service has never waited for what was still to be shown.
        (Stage, OnEndTurn) = (null, null);
        SaveData.SkipDisplay(this);
        if (GameSession.BoardGame == this)
            GameSession.BoardGame = null;
        GameSession.GoalSystem.OnGoalCompleted -= OnGoalCompleted;
        CurrentBoardInstance.Reset();
    }

    /// <summary>Holds a completed quest of this board's story step until the turn ends. Any other goal is ignored.</summary>
    private void OnGoalCompleted(GoalInstance goal)
    {
        if (goal is not BoardQuestGoalInstance { IsCompleted: true } quest || IsStoryComplete
            || quest.BoardTID != BoardTID || quest.StoryStepIndex != CurrentBoardInstance.CurrentStoryStepIndex)
            return;

        if (quest is BoardStoryQuestGoalInstance story)
        {
            CompletedStoryGoal ??= story;
        }
        else if (quest is BoardSideQuestGoalInstance side && side.ShouldCollect(GameSession)
                 && m_completedSideGoals.All(held => held.ID != side.ID))
        {
            m_completedSideGoals.Add(side);
            OnSideQuestCompleted?.Invoke(side);
        }
    }

    private void PresentQuestCompletion(BoardQuestGoalInstance quest, Action onUIClosed) =>
        QueueAction(new ConcludeBoardQuestAction(quest, onUIClosed));
}
