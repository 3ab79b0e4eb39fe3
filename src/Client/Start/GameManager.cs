namespace MORV.Client;

/// <summary>Where the phase machine stands. Each step takes a frame at least.</summary>
public enum PhaseSubSection
{
    None,
    InitializeShowLoading,
    InitializeWaitForLoading,
    InitializePhase,
    Start,
    Update,
    UninitializeShowLoading,
    UninitializeWaitForLoading,
    UninitializePhase,
}

/// <summary>Moves the game from phase to phase. It begins with the scene "MainMenu", when the boot stages are through.</summary>
public sealed class GameManager : MonoSingleton<GameManager>
{
    private static GameSession? sm_session;

    private PhaseSubSection m_currSub;
    private Routine? m_returnToLobbyCR;

    static GameManager() => AppStatics.OnReset(() => sm_session = null);

    public event Action? OnCurrentPhaseSet;

    /// <summary>The player's state as the service last told it. It is there before the manager is: the login fills it.</summary>
    public static GameSession Session => sm_session ??= new(new AssetLoader(AssetCacher.Instance), ServerTimeManager.Instance.Time);

    public GamePhase? CurrentGamePhase { get; private set; }

    public GamePhase? NextGamePhase { get; private set; }

    public GamePhase? PreviousGamePhase { get; private set; }

    public bool PhaseIsUpdating => m_currSub == PhaseSubSection.Update;

    public bool PhaseIsShuttingDown => m_currSub > PhaseSubSection.Update;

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

    public void NotifyPlayerDataReload() => CurrentGamePhase?.OnPlayerDataReload();

    protected override void OnCreateInstance()
    {
        LoadingScreen.Show();
        InputSystem.VerifyCreate();
        SKUTravel.VerifyCreate();
        InputSystem.OnBackEvent += BackButtonPressed;
        App.Current.MemoryLow += OnMemoryLow;
        StartRoutine(WaitForRequiredManagers());
    }

    protected override void OnUpdate()
    {
        if (CurrentGamePhase is { } phase && Step(phase))
            m_currSub++;
    }

    protected override void OnAppFocus(bool focused) => CurrentGamePhase?.OnAppFocus(focused);

    protected override void OnDestroyed()
    {
        InputSystem.OnBackEvent -= BackButtonPressed;
        App.Current.MemoryLow -= OnMemoryLow;
    }

    private IEnumerator WaitForRequiredManagers()
    {
        yield return Wait.Until(() => SaveDataManager.Instance.IsReady);
        SetCurrentPhase(NextGamePhase ?? new LobbyPhase());
    }

    /// <returns>Whether the present sub-step is over.</returns>
    private bool Step(GamePhase phase)
    {
        switch (m_currSub)
        {
            case PhaseSubSection.InitializePhase:
                return phase.Initialize();
            case PhaseSubSection.Start:
                // By now this phase holds the pictures that it needs; those of the last one may go.
                Content.Sweep();
                if (!phase.Start())
                    LoadingScreen.Hide();
                return true;
            case PhaseSubSection.Update:
                phase.Update();
                return NextGamePhase is not null;
            case PhaseSubSection.UninitializeShowLoading:
                phase.OnUninitializeShowLoading();
                LoadingScreen.Show(NextGamePhase!.LoadingScreenTID);
                return true;
            case PhaseSubSection.UninitializeWaitForLoading:
                return LoadingScreen.IsShown;
            case PhaseSubSection.UninitializePhase:
                if (phase.Uninitialize())
                    SetCurrentPhase(NextGamePhase!);
                return false;
            default:
                return true;
        }
    }

    private void SetCurrentPhase(GamePhase phase)
    {
        m_currSub = PhaseSubSection.InitializeShowLoading;
        (PreviousGamePhase, CurrentGamePhase, NextGamePhase) = (CurrentGamePhase, phase, null);
        OnCurrentPhaseSet?.Invoke();
    }

    private IEnumerator ReturnToLobbyCR()
    {
        yield return Wait.Until(() => PhaseIsUpdating);
        SetNextPhase(new LobbyPhase());
    }

    private static void BackButtonPressed()
    {
        if (!ServiceManager.Instance.IsBlockingRequestInFlight)
            DeviceBackHelper.OnBackPressed();
    }

    private static void OnMemoryLow(MemoryNotice notice)
    {
        if (notice == MemoryNotice.Low)
            GameObjectPool.UnloadEmptyPools();
        Content.Sweep();
    }
}
