using Platform.Reporting;

namespace MORV.Client;

/// <summary>Creates the managers, and takes the game from phase to phase. It starts with the scene "MainMenu", after the boot.</summary>
public sealed partial class GameManager : MonoSingleton<GameManager>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GameManager));
    private static GameSession? sm_session;

    /// <summary>False in scenes that only display something. They have no managers that need the service, and no phases.</summary>
    [FromLayout] private readonly bool m_fullSetup = true;

    [FromLayout, TemplateIDField] private readonly int m_skipFTUESequenceID;
    [FromLayout] private readonly CombatAnimationTester? m_animationTester;

    private PhaseSubSection m_currSub;
    private Routine? m_returnToLobbyCR;
    private bool m_hasPhaseFailed;

    static GameManager() => AppStatics.OnReset(() =>
    {
        sm_session = null;
        OnCurrentPhaseSet = null;
    });

    /// <summary>Raised when another phase has become the current one. It isn't initialised yet.</summary>
    public static event Action? OnCurrentPhaseSet;

    /// <summary>The player's state as the service last sent it. It exists before this manager does, because the login fills it.</summary>
    public static GameSession Session =>
        sm_session ??= new(new AssetLoader(AssetCacher.Instance), ServerTimeManager.Instance.Time) { Analytics = Analytics };

    /// <summary>Receives reports from the game's rules and screens.</summary>
    public static AnalyticsReporting Analytics { get; } = new(LoginAnalytics.LogEvent);

    /// <summary>The tutorial sequence with which players continue if they skip the first ones.</summary>
    public int SkipFTUESequenceID => m_skipFTUESequenceID;

    /// <summary>Used in a developers' scene for testing animations. Null in the game itself.</summary>
    public CombatAnimationTester? AnimationTester => m_animationTester;

    public GamePhase? CurrentGamePhase { get; private set; }

    public GamePhase? NextGamePhase { get; private set; }

    public GamePhase? PreviousGamePhase { get; private set; }

    public bool PhaseIsUpdating => m_currSub == PhaseSubSection.Update;

    public bool PhaseIsShuttingDown => m_currSub > PhaseSubSection.Update;

    /// <summary>True from <see cref="NotifyPlayerDataReload"/> until the data has arrived.</summary>
    public bool IsReloading { get; private set; }

    /// <summary>Set when memory is low, so that everything that the phase has loaded is released at its end.</summary>
    public bool ClearAssetsAtPhaseEnd { get; set; }

    /// <summary>
    /// Whether the game is about to return to the lobby. No phase is initialised, started or updated then, because its data may be gone.
    /// </summary>
    public bool ArePhasesHalted => IsReloading || m_hasPhaseFailed || m_returnToLobbyCR is { IsDone: false };

    /// <summary>The hub. Null if the player is elsewhere.</summary>
    private HomeUI? OpenHome => CurrentGamePhase is HomePhase && UIManager.Instance.GetUI<HomeUI>() is { IsLive: true } home ? home : null;

    /// <summary>Does nothing while a call blocks the player's input.</summary>
    /// <param name="denyTutorialActive">Whether the key is also ignored while a tutorial is starting or running.</param>
    public static void BackButtonPressed(bool denyTutorialActive)
    {
        if (!(denyTutorialActive && CoreManagers.FindManager<ITutorialService>() is { HasActiveTutorial: true } or { IsStartingTutorial: true })
            && !ServiceManager.Instance.IsBlockingRequestInFlight)
            DeviceBackHelper.OnBackPressed();
    }

    /// <summary>A later request replaces an earlier one. While a phase is being left, requests are ignored.</summary>
    public void SetNextPhase(GamePhase phase)
    {
        if (!PhaseIsShuttingDown)
            NextGamePhase = phase;
    }

    /// <param name="reloadLobbyPhase">Whether to do this even if the lobby is the current phase.</param>
    public void ReturnToLobby(bool reloadLobbyPhase)
    {
        var mustLeave = CurrentGamePhase is not null && (reloadLobbyPhase || CurrentGamePhase is not LobbyPhase);
        if (mustLeave && m_returnToLobbyCR is not { IsDone: false })
            m_returnToLobbyCR = Runnable.Run(ReturnToLobbyCR(), nameof(ReturnToLobby));
    }

    /// <summary>Called at the end of a reload, when the player's data and segments are available again.</summary>
    public void OnPlayerDataLoadSegmentationUpdateComplete(bool reloadLobbyPhase)
    {
        IsReloading = false;
        AlertDispatcher.Reset();
        ReturnToLobby(reloadLobbyPhase);
    }

    /// <summary>
    /// Called when all player data is being reloaded. The phase is hidden and paused until that has finished. Then the game returns to the
    /// lobby.
    /// </summary>
    public void NotifyPlayerDataReload()
    {
        if (CurrentGamePhase is null)
            return;
        IsReloading = true;
        LoadingScreen.Show();
        CurrentGamePhase.OnPlayerDataReload();
    }

    /// <summary>Called when a league's season has ended. Away from home this does nothing, because the hub checks for rewards when it opens.</summary>
    public void OnSeasonCompletePending() => OpenHome?.OnSeasonCompletePending();

    /// <summary>Called when tournaments have paid something. See <see cref="OnSeasonCompletePending"/>.</summary>
    public void OnTournamentRewardsPending() => OpenHome?.OnTournamentRewardsPending();

    /// <param name="frameCount">0 to execute it at once.</param>
    [PublicAPI]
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
            // Objects that are left over are better than a loading screen that never ends.
            sm_log.Error($"{CurrentGamePhase!.Name} failed while it was closed", fault);
            SetCurrentPhase(NextGamePhase!);
        }
    }

    protected override void OnAppFocus(bool focused) => CurrentGamePhase?.OnAppFocus(focused);

    protected override void OnDestroyed()
    {
        // When the app ends, everything that a phase would clean up is destroyed anyway.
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

        // The next load may be for another player, who hasn't unlocked the alerts yet.
        Listen(typeof(SaveDataManager), nameof(SaveDataManager.OnPlayerDataLoaded), AlertDispatcher.Reset);
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonCompletePending), OnSeasonCompletePending);
        Listen(PlayerDataManager.Instance, nameof(PlayerDataManager.OnTournamentRewardsPending), OnTournamentRewardsPending);
        TimeTracking.Instance.SendGameStartedEvent([]);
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
                // This phase has loaded the pictures that it needs by now, so those of the previous one can be released.
                if (PreviousGamePhase is not null)
                    Content.UnloadUnused();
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

    /// <summary>The phase would fail again in each frame, so the player is told, and returns to the lobby.</summary>
    private void LeaveFailedPhase(Exception fault)
    {
        sm_log.Error($"{CurrentGamePhase!.Name} failed, and can't continue", fault);
        m_hasPhaseFailed = true;
        if (MessageBox.OK(Session.LocSettings.DataLoadErrorText, GoOn) is null)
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

        // Leaves the phase at once, so that no later request can replace the lobby.
        SetNextPhase(new LobbyPhase());
        m_currSub = PhaseSubSection.UninitializeShowLoading;
    }

    private static IEnumerator ExecuteAfterFramesCR(int frameCount, Action action)
    {
        for (var frame = 0; frame < frameCount; frame++)
            yield return null;
        action();
    }

    private static void OnInputBackEvent() => BackButtonPressed(denyTutorialActive: true);

    /// <summary>Releases the layout together with its pool.</summary>
    private static void OnPoolUnloaded(int layoutTID) => AssetCacher.Instance.ReduceCachedItemTTL(layoutTID, 1);

    private static void LowMemoryCallback()
    {
        if (HasInstance)
            Instance.ClearAssetsAtPhaseEnd = true;
        GameObjectPool.UnloadEmptyPools();
        Content.UnloadUnused();
    }

    private static void TrimMemoryCallback(int level)
    {
        if (level <= 0)
            return;
        GC.Collect(Math.Min(level, GC.MaxGeneration), GCCollectionMode.Optimized);
        Content.UnloadUnused();
    }
}
