namespace MORV.Client;

/// <param name="FromCombat">Back from a battle: the board lies there at once, and its turn goes on.</param>
/// <param name="Destination">The screen that opens over the board as soon as it is at rest.</param>
/// <param name="HeroPage">Among the heroes, the one whose sheet opens; null: the list of all.</param>
public sealed record BoardGamePhaseInitInfo(
    int BoardTID, bool FromCombat = false, BoardDestination Destination = BoardDestination.None, HeroPage? HeroPage = null);

/// <summary>The phase in which a board is played: it loads or rebuilds the board, plays its steps, and takes it off the table.</summary>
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

    public BoardDestination Destination => initInfo.Destination;

    public HeroPage? HeroPage => initInfo.HeroPage;

    /// <summary>Null before it is built, and after it has ended.</summary>
    public BoardGameInstance? BoardGame { get; private set; }

    /// <summary>There is a board, and the phase isn't being left.</summary>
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
            // A road that the player knows lies after two steps: it comes into view together with the token.
            m_processor?.Update();
            m_processor?.Update();
            return false;
        }

        // The loading screen stays up for the way home.
        GameManager.Instance.SetNextPhase(new HomePhase());
        return true;
    }

    public override void Update() => m_processor?.Update();

    /// <summary>Many a question of the board has to be answered. The options are open to the player all the same.</summary>
    public override bool OnUnhandledBack() => OptionsUI.OpenUI() is not null;

    public override void OnUninitializeShowLoading() => Initialized = false;

    public override bool Uninitialize()
    {
        TearDown();
        return base.Uninitialize();
    }

    public override void OnPlayerDataReload()
    {
        // A board that is still on its way never comes now.
        m_initState = InitState.Failed;
        TearDown();
        CloseAllTrackedUIs();
    }

    private void LoadNewBoard() => PlayerDataManager.Instance.LoadNewBoard(BoardTID, OnBoardLoaded,
        new CancelCallbackBoardNetworkErrorHandler(BoardTID, LoadNewBoard, () => m_initState = InitState.Failed));

    /// <summary>It is built in the phase's own step, where a fault is told. After a failure the error handler decides what follows.</summary>
    private void OnBoardLoaded(BoardGameInitInfo? boardInfo) => m_loadedBoard = boardInfo;

    private void Build(BoardGameInitInfo? boardInfo)
    {
        // Until all of it stands.
        m_initState = InitState.Failed;
        BoardGame = boardInfo is null ? null : BoardGameInstance.Create(boardInfo, Session, CreateStage);
        if (BoardGame is null)
            return;

        (Session.CurrentGameMode as IBoardCustomInitializer)?.PerformCustomInitialization(BoardGame);
        Initialized = true;
        BoardGame.OnEndTurn += AnnounceGoal;
        BoardGame.OnEndTurn += ShowSpenderRewards;
        Session.OnCustomizationSettingsChanged += DressToken;
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_boardPhaseResourcesState);
        var hudTID = Session.CurrentGameMode?.OverrideBoardHUDUITID is { } own and not tid.NULL
            ? own
            : MORVUISettings.Instance.m_boardHUDUITID;
        OpenAndTrackUI<BoardHUDUI>(hudTID)?.Initialize(this);
        m_initState = InitState.Done;
    }

    private BoardStepProcessor CreateStage(BoardGameInstance game)
    {
        var visualTID = game.CurrentBoardInstance.Template.m_appearance?.VisualTID ?? tid.NULL;
        var visual = GameObjectPool.GetFromPool<BoardAppearanceVisual>(visualTID);
        visual?.Initialize(game);
        return m_processor = new(game) { Visual = visual };
    }

    /// <summary>The quests of the board come first.</summary>
    private static void AnnounceGoal(BoardGameInstance game)
    {
        if (!PlayerPanel.Animating && game is { CompletedStoryGoal: null, CompletedSideGoals.Count: 0 })
            GoalToaster.Instance.TryPopToast();
    }

    /// <summary>
    /// Once, when the board first comes to rest: behind what a fight has brought, and before the next throw. A plate that was filled on a
    /// page which led straight into the fight, or to this board, couldn't be shown there any more.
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
        // What broke while it was built may lie on the table without a game.
        if (m_processor is not { } processor)
            return;

        var game = BoardGame;
        BoardGame = null;
        Initialized = false;
        Session.OnCustomizationSettingsChanged -= DressToken;
        processor.ClearAllData();

        // What its cards hadn't shown yet is the player's all the same.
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
