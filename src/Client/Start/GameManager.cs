using Platform.Reporting;

namespace MORV.Client;

/// <summary>Makes the managers, and moves the game from phase to phase. It begins with the scene "MainMenu", after the boot.</summary>
public sealed partial class GameManager : MonoSingleton<GameManager>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GameManager));
    private static GameSession? sm_session;

    /// <summary>False in a scene that only shows something: no manager needs the service, and no phase is entered.</summary>
    private readonly bool m_fullSetup = true;

    [TemplateIDField] private readonly int m_skipFTUESequenceID;
    private readonly CombatAnimationTester? m_animationTester;

    private PhaseSubSection m_currSub;
    private Routine? m_returnToLobbyCR;
    private bool m_hasPhaseFailed;

    static GameManager() => AppStatics.OnReset(() =>
    {
        sm_session = null;
        OnCurrentPhaseSet = null;
        OnGameStarted = null;
    });

    /// <summary>Another phase has become the current one. It isn't initialised yet.</summary>
    public static event Action? OnCurrentPhaseSet;

    /// <summary>Once: the player is logged in and loaded, and the first phase follows.</summary>
    public static event Action? OnGameStarted;

    /// <summary>The player's state as the service last told it. It is there before the manager is: the login fills it.</summary>
    public static GameSession Session =>
        sm_session ??= new(new AssetLoader(AssetCacher.Instance), ServerTimeManager.Instance.Time) { Analytics = Analytics };

    /// <summary>What the rules and screens tell of themselves.</summary>
    public static AnalyticsReporting Analytics { get; } = new(LoginAnalytics.LogEvent);

    /// <summary>The tutorial sequence at which a player goes on who skips the first ones.</summary>
    public int SkipFTUESequenceID => m_skipFTUESequenceID;

    /// <summary>What a developer's scene tries animations with; null in the game's own.</summary>
    public CombatAnimationTester? AnimationTester => m_animationTester;

    public GamePhase? CurrentGamePhase { get; private set; }

    public GamePhase? NextGamePhase { get; private set; }

    public GamePhase? PreviousGamePhase { get; private set; }

    public bool PhaseIsUpdating => m_currSub == PhaseSubSection.Update;

    public bool PhaseIsShuttingDown => m_currSub > PhaseSubSection.Update;

    /// <summary>From <see cref="NotifyPlayerDataReload"/> until the data has come.</summary>
    public bool IsReloading { get; private set; }

    /// <summary>Memory is short: what the phase has read is let go with it.</summary>
    public bool ClearAssetsAtPhaseEnd { get; set; }

    /// <summary>The way leads to the lobby anyway: no phase is set up, started or updated on data that may be gone.</summary>
    public bool ArePhasesHalted => IsReloading || m_hasPhaseFailed || m_returnToLobbyCR is { IsDone: false };

    /// <summary>Not while a call blocks the player's input.</summary>
    /// <param name="denyTutorialActive">Nor while a tutorial lays its veil over the screens, or waits for an answer to its note.</param>
    public static void BackButtonPressed(bool denyTutorialActive)
    {
        if (!(denyTutorialActive && IsHeldByTutorial()) && !ServiceManager.Instance.IsBlockingRequestInFlight)
            DeviceBackHelper.OnBackPressed();
    }

    /// <summary>The later of two wishes counts; one that comes while a phase is being left is dropped.</summary>
    public void SetNextPhase(GamePhase phase)
    {
        if (!PhaseIsShuttingDown)
            NextGamePhase = phase;
    }

    /// <param name="reloadLobbyPhase">Also from the lobby itself.</param>
    public void ReturnToLobby(bool reloadLobbyPhase)
    {
        var mustLeave = CurrentGamePhase is not null && (reloadLobbyPhase || CurrentGamePhase is not LobbyPhase);
        if (mustLeave && m_returnToLobbyCR is not { IsDone: false })
            m_returnToLobbyCR = Runnable.Run(ReturnToLobbyCR(), nameof(ReturnToLobby));
    }

    /// <summary>The reload is over: the player's data and segments are there again.</summary>
    public void OnPlayerDataLoadSegmentationUpdateComplete(bool reloadLobbyPhase)
    {
        IsReloading = false;
        AlertDispatcher.Reset();
        ReturnToLobby(reloadLobbyPhase);
    }

    /// <summary>All player data is being loaded anew. The phase is covered and stands still until it has come; the lobby follows.</summary>
    public void NotifyPlayerDataReload()
    {
        if (CurrentGamePhase is null)
            return;
        IsReloading = true;
        LoadingScreen.Show();
        CurrentGamePhase.OnPlayerDataReload();
    }

    /// <param name="frameCount">0: at once.</param>
    public void ExecuteAfterFrames(int frameCount, Action? action)
    {
        if (action is not null)
            StartRoutine(ExecuteAfterFramesCR(frameCount, action));
    }

    protected override void OnCreateInstance()
    {
        LoadingScreen.Show();
        Device.VerticalSync = false;
        OS.SetLowMemoryCallback(LowMemoryCallback);
        OS.SetTrimMemoryCallback(TrimMemoryCallback);
        GameObjectPool.OnLoadAsset = id => AssetCacher.Instance.CacheAsset(id);
        GameObjectPool.OnPoolUnloaded += OnPoolUnloaded;
        ManagerStart.CreateManagers(m_fullSetup);
        if (m_fullSetup)
            StartRoutine(WaitForRequiredManagers());
        else
            SetTargetFrameRate();
    }

    protected override void OnUpdate()
    {
        try
        {
            if (CurrentGamePhase is { } phase && Step(phase))
                m_currSub++;
        }
        catch (Exception fault) when (m_currSub is PhaseSubSection.InitializePhase or PhaseSubSection.Start or PhaseSubSection.Update)
        {
            LeaveFailedPhase(fault);
        }
        catch (Exception fault) when (m_currSub == PhaseSubSection.UninitializePhase)
        {
            // What it leaves lying is better than a loading screen that never ends.
            sm_log.Error($"{CurrentGamePhase!.Name} can't be put away: {fault}");
            SetCurrentPhase(NextGamePhase!);
        }
    }

    protected override void OnAppFocus(bool focused) => CurrentGamePhase?.OnAppFocus(focused);

    protected override void OnDestroyed()
    {
        // When the app ends, all that a phase would put away is going anyway.
        if (!ShuttingDown)
        {
            CurrentGamePhase?.Uninitialize();
            GameObjectPool.ClearAll();
        }
        GameObjectPool.OnLoadAsset = null;
        GameObjectPool.OnPoolUnloaded -= OnPoolUnloaded;
        CurrentGamePhase = null;
    }

    private IEnumerator WaitForRequiredManagers()
    {
        yield return Wait.Until(() =>
            ClientConfig.Instance.IsInitialized && LoginManager.Instance.HasLoggedIn && SaveDataManager.Instance.IsReady);
        Listen(typeof(InputSystem), nameof(InputSystem.OnBackEvent), OnInputBackEvent);
        LoadingOverlay.Pop(LoginManager.LOAD_LOGIN);
        AlertDispatcher.Initialize(AlertHelpers.AlertsEnabled);

        // The next load may be another player's, for whom the alerts aren't open yet.
        Listen(typeof(SaveDataManager), nameof(SaveDataManager.OnPlayerDataLoaded), AlertDispatcher.Reset);
        TimeTracking.Instance.SendGameStartedEvent([]);
        OnGameStarted?.Invoke();
        SetCurrentPhase(NextGamePhase ?? new LobbyPhase());
    }

    /// <returns>Whether the present sub-step is over.</returns>
    private bool Step(GamePhase phase)
    {
        switch (m_currSub)
        {
            case <= PhaseSubSection.Update when ArePhasesHalted:
                return !PhaseIsUpdating;
            case PhaseSubSection.InitializePhase:
                MORVPatchingTransitionUI.Instance?.Hide();
                return phase.Initialize();
            case PhaseSubSection.Start:
                // By now this phase holds the pictures that it needs; those of the last one may go.
                if (PreviousGamePhase is not null)
                    Content.Sweep();
                if (!phase.Start())
                    LoadingScreen.Hide();
                if (PreviousGamePhase is null)
                    SetTargetFrameRate();
                return true;
            case PhaseSubSection.Update:
                phase.Update();
                return NextGamePhase is not null;
            case PhaseSubSection.UninitializeShowLoading:
                phase.OnUninitializeShowLoading();
                LoadingScreen.Show(NextGamePhase!.OverrideLoadingScreenUITID);
                return true;
            case PhaseSubSection.UninitializeWaitForLoading:
                return LoadingScreen.IsShown;
            case PhaseSubSection.UninitializePhase:
                if (!phase.Uninitialize())
                    return false;
                if (ClearAssetsAtPhaseEnd)
                    AssetCacher.Instance.ClearCache(reclaimMemory: true);
                ClearAssetsAtPhaseEnd = false;
                SetCurrentPhase(NextGamePhase!);
                return false;
            default:
                return true;
        }
    }

    /// <summary>It would fail again in each frame, so the player is told, and the lobby follows.</summary>
    private void LeaveFailedPhase(Exception fault)
    {
        sm_log.Error($"{CurrentGamePhase!.Name} can't go on: {fault}");
        m_hasPhaseFailed = true;
        if (MessageBox.OK(Session.LocSettings.m_dataLoadErrorText, GoOn) is null)
            GoOn();

        void GoOn()
        {
            m_hasPhaseFailed = false;
            ReturnToLobby(reloadLobbyPhase: true);
        }
    }

    private void SetCurrentPhase(GamePhase phase)
    {
        m_currSub = PhaseSubSection.InitializeShowLoading;
        PreviousGamePhase = CurrentGamePhase;
        CurrentGamePhase = phase;
        NextGamePhase = null;
        OnCurrentPhaseSet?.Invoke();
    }

    private IEnumerator ReturnToLobbyCR()
    {
        LoadingScreen.Show();
        CoreManagers.FindManager<ITutorialService>()?.MORVShutdown();
        yield return Wait.Until(() => PhaseIsUpdating && !IsReloading);

        // Leaving begins at once, so that no later wish takes the lobby's place.
        SetNextPhase(new LobbyPhase());
        m_currSub = PhaseSubSection.UninitializeShowLoading;
    }

    private static IEnumerator ExecuteAfterFramesCR(int frameCount, Action action)
    {
        for (var frame = 0; frame < frameCount; frame++)
            yield return null;
        action();
    }

    private static bool IsHeldByTutorial() => CoreManagers.FindManager<ITutorialService>() switch
    {
        { IsStartingTutorial: true } => true,
        { HasActiveTutorial: true } => DialogPopup.Asking is { IsUnseen: false } || Scene.All<TutorialVeil>().Exists(veil => veil is { IsLive: true, GivesWay: false }),
        _ => false,
    };

    private static void OnInputBackEvent()
    {
        if (ServiceManager.Instance.BlockingNetworkCommunicationsActive && !IsHeldByTutorial())
            DeviceBackHelper.OnBackPressedWhileWaiting();
        else
            BackButtonPressed(denyTutorialActive: true);
    }

    /// <summary>The layout is let go with its pool.</summary>
    private static void OnPoolUnloaded(int layoutTID) => AssetCacher.Instance.ReduceCachedItemTTL(layoutTID, 1);

    private static void LowMemoryCallback()
    {
        if (HasInstance)
            Instance.ClearAssetsAtPhaseEnd = true;
        GameObjectPool.UnloadEmptyPools();
        Content.Sweep();
    }

    private static void TrimMemoryCallback(int level)
    {
        if (level <= 0)
            return;
        GC.Collect(Math.Min(level, GC.MaxGeneration), GCCollectionMode.Optimized);
        Content.Sweep();
    }
}
