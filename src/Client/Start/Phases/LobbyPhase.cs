namespace MORV.Client;

/// <summary>
/// The first phase: the title screen. If the player has unlocked the hub, the game goes there by itself, or first asks whether to continue an
/// interrupted run. For all other players, the title has a button that leads to the board.
/// </summary>
/// <param name="overrideAction">Called instead of going on, if the player has unlocked the hub.</param>
public sealed class LobbyPhase(Action? overrideAction = null) : GamePhase
{
    private const string STARTUP_CR = "LobbyStartup";
    private const string START_GAME_CR = "StartGameCR";

    private TitleUI? m_titleUI;
    private bool m_isGameStarting, m_hasAskedToContinue;

    public override string Name => nameof(LobbyPhase);

    /// <summary>If this is set in time, players who have unlocked the hub stay at a title without buttons.</summary>
    public bool CancelStartup { get; set; }

    private static ITutorialService? Tutorials => CoreManagers.FindManager<ITutorialService>();

    /// <summary>The offer manager appears when the store opens. Without it, the hub would greet the player before there are any offers.</summary>
    private static bool AreManagersReady => SaveDataManager.Instance.IsReady && OfferManager.HasInstance
        && ManagerStart.Started.OfType<IAwaitedByLobby>().All(manager => manager.IsReady);

    public static bool HomePhaseUnlocked() =>
        !GameManager.ShuttingDown && RequirementsHelper.TestRequirement(Session.GameSettings.HomePhaseUnlockRequirementsTID, new(Session));

    public static bool AllGameModesReadyForTryRestore(GameSession session) => GameModesOf(session).All(mode => mode.IsReadyToRestore);

    /// <returns>True if a mode had an interrupted run, and decides what happens next. The modes after it aren't asked.</returns>
    public static bool TryRestoreGameModes(GameSession session) => GameModesOf(session).Any(mode => mode.TryRestoreSession(session));

    public override bool Start()
    {
        // If a loading screen already leads to another phase, it stays.
        if (GameManager.Instance.NextGamePhase is null)
        {
            LoadingScreen.Hide(atOnce: true);
            m_titleUI = TitleUI.OpenUI();
        }
        if (m_titleUI is not null)
            AssetFactoryPatcher.OnTitleReached();
        LocalPlayerHandle.RelationshipPollingPause(true);
        GameManager.Instance.StartOfferManager();
        RunStartup();
        return true;
    }

    public override bool Uninitialize()
    {
        Runnable.Cancel(STARTUP_CR);
        Runnable.Cancel(START_GAME_CR);
        SaveDataManager.OnPlayerDataLoaded -= RunStartup;
        LocalPlayerHandle.RelationshipPollingPause(false);

        // The next title asks again what to do with an interrupted run. If nothing was asked, an open message explains why the player's data
        // was reloaded, and has to stay.
        if (m_hasAskedToContinue)
            MessageBox.CloseQuestions();
        m_titleUI = null;
        return base.Uninitialize();
    }

    public void StartGame()
    {
        m_titleUI?.ShowButtons(false);
        if (m_isGameStarting)
            return;
        m_isGameStarting = true;
        Runnable.Run(StartGameCR(), START_GAME_CR);
    }

    public void ShowLoadingIndicator(bool show) => m_titleUI?.ShowLoadingIndicator(show);

    private static IEnumerable<IGameModeOnScreen> GameModesOf(GameSession session) => session.GameSettings.GameModeTIDs
        .Select(modeTID => OnScreen.Of<IGameModeOnScreen>(session.Loader.LoadAsset<TemplateObject>(modeTID)))
        .OfType<IGameModeOnScreen>();

    private void RunStartup()
    {
        Runnable.Cancel(STARTUP_CR);
        Runnable.Cancel(START_GAME_CR);
        m_isGameStarting = false;
        m_titleUI?.ShowButtons(false);
        Runnable.Run(StartupCR(), STARTUP_CR);
    }

    private IEnumerator StartupCR()
    {
        while (m_titleUI is { IsLive: true } && !m_titleUI.IsOpen())
            yield return null;
        ShowLoadingIndicator(true);
        while (!AreManagersReady)
            yield return null;
        ShowLoadingIndicator(false);

        if (HomePhaseUnlocked())
        {
            if (CancelStartup)
                yield break;
            if (overrideAction is not null)
                overrideAction();
            else
                yield return RestoreOrGoHomeCR();
            yield break;
        }
        SaveDataManager.OnPlayerDataLoaded -= RunStartup;
        SaveDataManager.OnPlayerDataLoaded += RunStartup;
        m_titleUI?.ShowButtons(true);
    }

    private IEnumerator RestoreOrGoHomeCR()
    {
        ShowLoadingIndicator(true);
        Tutorials?.Initialize(Session.TutorialSaveData);
        while (!AllGameModesReadyForTryRestore(Session))
            yield return null;
        ShowLoadingIndicator(false);

        // Another phase may have been requested in the meantime.
        if (GameManager.Instance.NextGamePhase is not null)
            yield break;
        m_hasAskedToContinue = TryRestoreGameModes(Session);
        if (!m_hasAskedToContinue)
            SessionRestoreHelpers.GoToHomePhase();
    }

    private IEnumerator StartGameCR()
    {
        ShowLoadingIndicator(true);
        Tutorials?.Initialize(Session.TutorialSaveData);
        var queued = Tutorials is { HasQueuedTutorials: true } ? Tutorials : null;
        while (queued is not null && IsSettling(queued))
            yield return null;
        ShowLoadingIndicator(false);

        // A tutorial that has ended in the meantime may have requested a phase itself.
        if (GameManager.Instance.NextGamePhase is null)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(Session.CurrentCampaignBoard)));
        m_titleUI?.CloseUI();
    }

    private static bool IsSettling(ITutorialService tutorials) =>
        tutorials is { IsStartingTutorial: true } or { HasActiveTutorial: false, CanStartQueuedTutorial: true }
        || ServiceManager.Instance.IsBlockingRequestInFlight;
}
