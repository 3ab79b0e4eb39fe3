using Platform.Goals;

namespace MORV.Shared;

/// <summary>A board game in progress: the board, the token, and the quests completed during the turn.</summary>
public sealed class BoardGameInstance
{
    private readonly List<BoardSideQuestGoalInstance> m_completedSideGoals = [];

    private BoardGameInstance(BoardInstance board) => CurrentBoardInstance = board;

    public event Action<BoardGameInstance>? OnEndTurn;

    /// <summary>Raised so that the marks can be removed from the tiles that this side quest needed.</summary>
    public event Action<BoardSideQuestGoalInstance>? OnSideQuestCompleted;

    public BoardInstance CurrentBoardInstance { get; }
    public BoardTokenInstance PlayerToken { get; } = new();

    /// <summary>Null if the game isn't shown, and after <see cref="ResetGameBoard"/>.</summary>
    public IBoardStage? Stage { get; private set; }

    /// <summary>The story quest that was completed, until its conclusion has been shown.</summary>
    public BoardStoryQuestGoalInstance? CompletedStoryGoal { get; private set; }

    public IReadOnlyList<BoardSideQuestGoalInstance> CompletedSideGoals => m_completedSideGoals;
    public GameSession GameSession => CurrentBoardInstance.GameSession;
    public GameBoardStateSaveData SaveData => CurrentBoardInstance.SaveData;
    public int BoardTID => CurrentBoardInstance.BoardTemplateTID;
    public DieCollection BoardMovementDieCollection => CurrentBoardInstance.MovementDieCollection;
    public bool IsActive => CurrentBoardInstance.IsActive;
    public bool IsTurnActive => SaveData.CurrentTurn is not null;
    public bool IsFinalCampaignBoard => GameSession.BoardSettings.IsFinalCampaignBoard(BoardTID);
    public bool HasPlayerTokenMovesQueued => Stage?.HasMovementSteps() == true;
    public bool PlayerStandingOnActiveBlockadeTile => PlayerToken.CurrentTile?.HasActiveBlockade == true;

    public bool PlayerStandingOnTowerBossTile
    {
        get
        {
            var boss = GameSession.BoardSettings.TowerBossTileDescriptorTID;
            var authored = CurrentBoardInstance.CurrentStoryStep?.GetTileTemplateByIndex(GameSession.Loader, SaveData.PlayerTileIndex);
            return PlayerToken.CurrentTile is { } tile
                && (tile.ContainsDescriptor(boss) || authored?.DescriptorTIDs.Contains(boss) == true);
        }
    }

    private bool IsStoryComplete => SaveData.StoryStepIndex >= CurrentBoardInstance.Template.StoryStepCount;

    /// <summary>Creates a game that is shown. It has no tiles until its stage plays the first action, which lays out the board.</summary>
    /// <returns>Null if the board or the saved story step no longer exists in the content.</returns>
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

    /// <summary>Creates a game that isn't shown, with its board already laid out.</summary>
    public static BoardGameInstance? CreateLaidOut(BoardGameInitInfo initInfo, GameSession session)
    {
        if (BoardInstance.Create(initInfo, session) is not { } board)
            return null;

        var game = new BoardGameInstance(board);
        board.InitLayout(initInfo.StoryStepIndex, initInfo.DeckInitInfo, initTiles: true);
        board.FinalizeBoard(game.PlayerToken, null);
        return game;
    }

    public void QueueAction(BoardAction action) => Stage?.QueueAction(action);

    public EventParticipant CreateBoardParticipant() => new(new BoardInstanceEventData(this), GameSession);

    /// <summary>Called when all tiles are in place.</summary>
    /// <param name="restoreFromPersistence">Whether the board was just entered, so that the saved turn must be continued.</param>
    /// <param name="finalizeBoard">Whether to put the token on its tile.</param>
    public void CompleteBoardInit(TilePlacementData? playerTilePosition, bool restoreFromPersistence, bool finalizeBoard)
    {
        if (finalizeBoard)
            CurrentBoardInstance.FinalizeBoard(PlayerToken, playerTilePosition);
        if (!restoreFromPersistence)
            return;

        if (IsStoryComplete && GameSession.CurrentCampaignBoard == BoardTID)
            QueueAction(new CampaignStoryCompleteAction());
        else if (SaveData.CurrentTurn is { } turn)
            turn.ClientExecuteState(this);
        else
            NotifyEndTurn();
    }

    public void ResolveTile(int tileIndex, bool isSuccess)
    {
        if (isSuccess)
            CurrentBoardInstance.FindTileByIndex(tileIndex)?.Resolve(this);
    }

    /// <summary>Shows the quests that were completed during the turn: first the side quests, the latest one first, then the story quest.</summary>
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

    /// <summary>Ends the game. The instance can't be used again.</summary>
    public void ResetGameBoard()
    {
        // Skip everything that hasn't been shown yet. The service didn't wait for it either.
        Stage = null;
        OnEndTurn = null;
        SaveData.SkipDisplay(this);
        if (GameSession.BoardGame == this)
            GameSession.BoardGame = null;
        GameSession.GoalSystem.OnGoalCompleted -= OnGoalCompleted;
        CurrentBoardInstance.Reset();
    }

    public void PresentQuestCompletion(BoardQuestGoalInstance quest, Action onUIClosed) =>
        QueueAction(new ConcludeBoardQuestAction(quest, onUIClosed));

    /// <summary>Keeps a completed story goal until the turn ends.</summary>
    public void OnStoryGoalCompleted(BoardStoryQuestGoalInstance? goal)
    {
        if (!IsStoryComplete)
            CompletedStoryGoal ??= goal;
    }

    /// <summary>Keeps a completed side goal until the turn ends.</summary>
    public void OnSideGoalCompleted(BoardSideQuestGoalInstance? goal)
    {
        if (IsStoryComplete || goal?.ShouldCollect(GameSession) != true || m_completedSideGoals.Exists(held => held.ID == goal.ID))
            return;
        m_completedSideGoals.Add(goal);
        OnSideQuestCompleted?.Invoke(goal);
    }

    /// <summary>Ignores goals that aren't quests of the current story step.</summary>
    private void OnGoalCompleted(GoalInstance goal)
    {
        if (goal is not BoardQuestGoalInstance { IsCompleted: true } quest
            || quest.BoardTID != BoardTID || quest.StoryStepIndex != CurrentBoardInstance.CurrentStoryStepIndex)
            return;

        if (quest is BoardStoryQuestGoalInstance story)
            OnStoryGoalCompleted(story);
        else if (quest is BoardSideQuestGoalInstance side)
            OnSideGoalCompleted(side);
    }
}
