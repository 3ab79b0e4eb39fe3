namespace MORV.Client;

/// <param name="FromCombat">Whether the player returns from a battle. Then the board appears at once, and its turn continues.</param>
/// <param name="Destination">The screen that opens on top of the board.</param>
public sealed record BoardGamePhaseInitInfo(int BoardTID, bool FromCombat = false, BoardDestination Destination = BoardDestination.None);

/// <summary>The phase in which a board is played. It loads or restores the board, plays its steps, and finally removes it.</summary>
public sealed class BoardGamePhase(BoardGamePhaseInitInfo initInfo) : GamePhase
{
    private enum InitState { None, Loading, Done, Failed }

    private InitState m_initState;
    private BoardGameInitInfo? m_loadedBoard;
    private BoardStepProcessor? m_processor;

    public override string Name => "BoardPhase";

    public override BaseCamera? Camera => m_processor?.Visual?.Camera;

    public override bool AnimateProgressionByRequestOnly => true;

    public int BoardTID => initInfo.BoardTID;

    public bool IsFromCombat => initInfo.FromCombat;

    public BoardDestination Destination => initInfo.Destination;

    /// <summary>Null before the board was created, and after it has ended.</summary>
    public BoardGameInstance? BoardGame { get; private set; }

    /// <summary>Whether the board exists, and the phase isn't ending.</summary>
    public bool Initialized { get; private set; }

    public override bool Initialize()
    {
        if (m_initState == InitState.None)
        {
            base.Initialize();
            m_initState = InitState.Loading;
            Session.SetCurrentGameMode(Session.GetGameModeOfBoard(BoardTID));
            var boardInfo = PlayerDataManager.Instance.GetBoardGameInitInfo(BoardTID, initInfo.FromCombat);
            if (PlayerDataManager.Instance.BoardNeedsResync(BoardTID) || boardInfo is null && !initInfo.FromCombat)
                LoadNewBoard();
            else
                Build(boardInfo);
        }
        else if (m_initState == InitState.Loading && m_loadedBoard is not null)
            Build(m_loadedBoard);

        return m_initState != InitState.Loading;
    }

    public override bool Start()
    {
        if (m_initState != InitState.Failed)
        {
            // While the loading screen still covers the board, two updates lay it out if the player comes from a battle, and otherwise let the
            // first tile fall.
            m_processor?.Update();
            m_processor?.Update();
            if (Destination == BoardDestination.CharacterLibrary)
                BoardHUDUI.Current?.OpenLibrary();
            else if (Destination == BoardDestination.Summon)
                SummoningUI.OpenUI();
            return false;
        }

        // The loading screen stays visible until the hub appears.
        GameManager.Instance.SetNextPhase(new HomePhase());
        return true;
    }

    public override void Update() => m_processor?.Update();

    public override void OnUninitializeShowLoading()
    {
        Initialized = false;

        // The rest of a turn isn't played any more, so the service's state counts when the player comes back.
        if (m_processor is { IsProcessing: true } && GameManager.Instance.NextGamePhase is not CombatPhase)
            PlayerDataManager.Instance.QueueBoardResync(BoardTID);
    }

    public override bool Uninitialize()
    {
        TearDown();
        return base.Uninitialize();
    }

    public override void OnPlayerDataReload()
    {
        // If the board is still being loaded, don't use it any more.
        m_initState = InitState.Failed;
        TearDown();
        CloseAllTrackedUIs();
    }

    private void LoadNewBoard() => PlayerDataManager.Instance.LoadNewBoard(BoardTID, OnBoardLoaded,
        new CancelCallbackBoardNetworkErrorHandler(BoardTID, LoadNewBoard, () => m_initState = InitState.Failed));

    /// <summary>Stores the board for <see cref="Initialize"/>, which creates the game. The error handler deals with failures.</summary>
    private void OnBoardLoaded(BoardGameInitInfo? boardInfo) => m_loadedBoard = boardInfo;

    private void Build(BoardGameInitInfo? boardInfo)
    {
        // Counts as failed until everything was created.
        m_initState = InitState.Failed;
        BoardGame = boardInfo is null ? null : BoardGameInstance.Create(boardInfo, Session, CreateStage);
        if (BoardGame is null)
            return;

        (Session.CurrentGameMode as IBoardCustomInitializer)?.PerformCustomInitialization(BoardGame);
        Initialized = true;
        BoardGame.OnEndTurn += AnnounceGoal;
        BoardGame.OnEndTurn += ShowSpenderRewards;
        Session.OnCustomizationSettingsChanged += DressToken;
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.BoardPhaseResourcesState);
        var hudTID = Session.CurrentGameMode?.OverrideBoardHUDUITID is { } own and not tid.NULL
            ? own
            : MORVUISettings.Instance.BoardHUDUITID;
        OpenAndTrackUI<BoardHUDUI>(hudTID)?.Initialize(this);
        m_initState = InitState.Done;
    }

    private BoardStepProcessor CreateStage(BoardGameInstance game)
    {
        var visualTID = game.CurrentBoardInstance.Template.Appearance?.VisualTID ?? tid.NULL;
        var visual = GameObjectPool.GetFromPool<BoardAppearanceVisual>(visualTID);
        visual?.Initialize(game);
        return m_processor = new(game) { Visual = visual };
    }

    /// <summary>Announces a goal, unless one of the board's quests has just been completed.</summary>
    private static void AnnounceGoal(BoardGameInstance game)
    {
        if (!PlayerPanel.Animating && game is { CompletedStoryGoal: null, CompletedSideGoals.Count: 0 })
            GoalToaster.Instance.TryPopToast();
    }

    /// <summary>
    /// Shows the rewards of tiered spenders once, when the board comes to rest for the first time: after a fight's rewards, and before the
    /// next roll. They may have been earned on a screen that led directly to a fight or to this board.
    /// </summary>
    private static void ShowSpenderRewards(BoardGameInstance game)
    {
        game.OnEndTurn -= ShowSpenderRewards;
        List<MORVActivityInstance> spenders = [];
        Session.ActivityState.GetActivities<TieredSpenderActivityBase, MORVActivityInstance>(spenders);
        spenders.ForEach(spender => spender.CheckForUIToShow());
    }

    private void DressToken() => m_processor?.Visual?.UpdatePlayerTokenVisual();

    private void TearDown()
    {
        // After an error during creation, there may be a processor without a game.
        if (m_processor is not { } processor)
            return;

        var game = BoardGame;
        BoardGame = null;
        Initialized = false;
        Session.OnCustomizationSettingsChanged -= DressToken;
        processor.ClearAllData();

        // The player keeps rewards that the cards haven't shown yet, so count them now.
        SKUTravel.AbortAllQueued();
        if (DialogueManager.HasInstance && DialogueManager.Instance.DialogueRunning)
            DialogueManager.Instance.OnDialogueWindowSkipButton();
        DiceVisualizationManager.Instance.Clear();
        game?.ResetGameBoard();
        processor.Visual?.Deinit();
        m_processor = null;
        ResourcesUI.PopResourcesState(this);
    }
}
