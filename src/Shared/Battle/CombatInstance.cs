namespace MORV.Shared;

public enum CombatEndState { None, Victory, Defeat, PlayerQuit }

public enum CombatPlaySpeed { OneX, TwoX, FourX }

/// <summary>
/// One battle: a sequence of steps, of which one is current. With a stage it is updated once a frame and waits for what is shown; without
/// one it is a simulation. Both give the same result, because a battle depends only on its seed and the choices made.
/// </summary>
public sealed partial class CombatInstance
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CombatInstance));

    private readonly LinkedList<Action<CombatPlaySpeed>> m_combatSpeedCallbacks = [];
    private BooleanOrdinal m_paused;
    private float m_suspendedFor;

    public CombatInstance(GameSession session, CombatPhaseInitInfo initInfo, IBattleStage? stage = null)
    {
        GameSession = session;
        Settings = session.CombatSettings;
        InitInfo = initInfo;
        Stage = stage;
        Targeting = new TargetingBuffers(session);
        AugmentParticipants = new AugmentParticipantPool(session);
        WaveManager = new WaveManager(this);
        ExecutingCombatStep = new CombatStepExecutingCombat(this);
        ShowSummary = new CombatStepShowSummary(this);
        CleanUpStep = new CombatStepCleanup(this);
        UninitStep = new CombatStepUninitialized(this);
        PlayerDataReloadStep = new CombatStepPrepareForPlayerDataReload(this);
        CurrentStep = InitStep = new CombatStepInit(this);
    }

    /// <summary>Raised once both teams are in place, and again after a restart.</summary>
    public event Action? OnStarted;

    public event Action? OnCombatantTurnStart;
    public event Action<CombatTeamID, int>? OnWaveChanged;
    public event Action? OnSpeedChanged;
    public event Action? OnAutoPlayChanged;

    /// <summary>Raised when the last turn is over and <see cref="EndState"/> is final.</summary>
    public event Action? OnEnded;

    public GameSession GameSession { get; }
    public CombatSettings Settings { get; }
    public CombatPhaseInitInfo InitInfo { get; private set; }
    public IBattleStage? Stage { get; }
    public bool IsSimulation => Stage is null;

    public CombatStep CurrentStep { get; private set; }
    public CombatStepInit InitStep { get; }
    public CombatStepExecutingCombat ExecutingCombatStep { get; }
    public CombatStepShowSummary ShowSummary { get; }
    public CombatStepCleanup CleanUpStep { get; }
    public CombatStepUninitialized UninitStep { get; }
    public CombatStepPrepareForPlayerDataReload PlayerDataReloadStep { get; }
    public bool InitCompleted => CurrentStep != InitStep;
    public bool HasCompleted => CurrentStep == UninitStep;
    public bool RestartCombat { get; private set; }

    /// <summary>The only random generator that influences the outcome. It is seeded by the first update.</summary>
    public RNGContainer RNG { get; private set; } = null!;

    /// <summary>Whether a tutorial has forced dice, killed a fighter or kept one alive. A replay would then have a different result.</summary>
    public bool WasArranged { get; private set; }

    public WaveManager WaveManager { get; private set; }
    public EventParticipant? CombatantCreateParticipant { get; private set; }
    public CombatEndState EndState { get; private set; }

    public CombatPlaySpeed CombatSpeed { get; private set; }
    public bool AutoPlay { get; private set; }

    /// <summary>Whether this turn is auto-played. Switching auto-play on takes effect at once, switching it off with the next turn.</summary>
    public bool AutoPlayTurnStart { get; internal set; }

    public bool SkillSelectedByUI { get; internal set; }
    public bool TutorialHoldUpTurn { get; set; }

    /// <summary>Whether new turns are held back. Reference-counted: everyone who sets it must clear it again.</summary>
    public bool Paused { get => m_paused.Value; set => m_paused.Value = value; }

    /// <summary>Whether the current turn is frozen. Nobody can die meanwhile.</summary>
    public bool Suspended { get; private set; }

    public bool Verbose => InitInfo.Verbose;

    /// <summary>Null unless the battle is verbose, so that <c>Log?.Invoke($"...")</c> doesn't even compose its line.</summary>
    public Action<string>? Log => Verbose ? LogCombatStatus : null;

    internal TargetingBuffers Targeting { get; }
    internal AugmentParticipantPool AugmentParticipants { get; }
    internal Stack<SkillSequenceStepPlayer> SequencePlayerPool { get; } = [];
    internal Stack<SingleHitDamageData> HitPool { get; } = [];

    /// <summary>How many hits are currently nested, each caused by the one before.</summary>
    internal int NestedHits { get; set; }

    public static int PlaySpeedToInt(CombatPlaySpeed speed) => speed switch
    {
        CombatPlaySpeed.FourX => 4,
        CombatPlaySpeed.TwoX => 2,
        _ => 1,
    };

    public static float PlaySpeed(CombatPlaySpeed speed) => PlaySpeedToInt(speed);

    public void Update()
    {
        if (Suspended && (Stage is null || (m_suspendedFor -= Stage.DeltaTime) <= 0))
            Resume();
        CurrentStep.Update();
    }

    public void SetStep(CombatStep step)
    {
        CurrentStep = step;
        step.Initialize();
    }

    /// <summary>Freezes the battle for some seconds of its own time. A simulation continues with its next update.</summary>
    public void Suspend(float seconds)
    {
        m_suspendedFor = Suspended ? Math.Min(m_suspendedFor, seconds) : seconds;
        Suspended = true;
    }

    public void Resume() => Suspended = false;

    public void SetEndState(CombatEndState state) => EndState = state;

    /// <summary>Ends the battle because the player quits. Once the result is decided, quitting has no effect.</summary>
    public void OnPlayerQuitCombat()
    {
        if (CurrentStep == ExecutingCombatStep && EndState == CombatEndState.None)
            SetEndState(CombatEndState.PlayerQuit);
    }

    /// <summary>Goes straight from the summary into the next battle.</summary>
    public void RestartCombatWithInitInfo(CombatPhaseInitInfo initInfo)
    {
        if (CurrentStep != ShowSummary)
            return;
        RestartCombat = true;
        InitInfo = initInfo;
    }

    /// <summary>Sets whether another battle follows the clean-up.</summary>
    public void SetCombatRestart(bool restart) => RestartCombat = restart;

    /// <summary>Registers a callback for speed changes. Effects register often, so the caller keeps the node and nothing is allocated.</summary>
    public void AddSpeedCallback(LinkedListNode<Action<CombatPlaySpeed>>? callback)
    {
        if (callback is { List: null })
            m_combatSpeedCallbacks.AddLast(callback);
    }

    public void RemoveSpeedCallback(LinkedListNode<Action<CombatPlaySpeed>>? callback)
    {
        if (callback?.List == m_combatSpeedCallbacks)
            m_combatSpeedCallbacks.Remove(callback);
    }

    public void SetCombatSpeed(CombatPlaySpeed speed)
    {
        if (speed == CombatSpeed)
            return;
        CombatSpeed = speed;
        BattleLedger?.HighestPlaySpeed = Math.Max(BattleLedger.HighestPlaySpeed, PlaySpeed(speed));
        foreach (var callback in m_combatSpeedCallbacks.ToList())
            callback(speed);
        OnSpeedChanged?.Invoke();
    }

    public void PlaySpeedClicked() => SetCombatSpeed(CombatSpeed == CombatPlaySpeed.FourX ? CombatPlaySpeed.OneX : CombatSpeed + 1);

    public void SetAutoPlay(bool on)
    {
        if (on == AutoPlay)
            return;
        AutoPlay = on;
        AutoPlayTurnStart |= on;
        BattleLedger?.AutoBattleActivated |= on;
        OnAutoPlayChanged?.Invoke();
    }

    public void LogCombatStatus(string line) => sm_log.Status(line);

    [PublicAPI]
    public void LogCombatError(string line) => sm_log.Error(line);

    /// <summary>Logs a team if the battle is verbose.</summary>
    public void LogTeam(CombatTeamID side) => Log?.Invoke(CombatLog.DescribeTeam(this, side));

    /// <summary>Returns what the player's dice must show in the next roll, by their index. Only tutorials and the console force them.</summary>
    internal IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRolls()
    {
        var forced = Stage?.TakeForcedRolls();
        WasArranged |= forced is not null;
        return forced;
    }

    internal void NotifyTurnStart() => OnCombatantTurnStart?.Invoke();

    internal void NotifyWaveChanged(CombatTeamID side, int index) => OnWaveChanged?.Invoke(side, index);

    /// <summary>Ends the battle. Wounds are recorded only now, because a turn is still played to its end after the player has quit.</summary>
    internal void End()
    {
        CalculateDamageDealtToEnemyTeam();
        OnEnded?.Invoke();
    }

    /// <summary>Seeds the battle, registers its runes and brings in both teams.</summary>
    internal void SetUp()
    {
        RNG = new RNGContainer(GameSession.GetCombatSeed()) { LoggingCallback = Log };
        EndState = CombatEndState.None;
        RestartCombat = CSRCommandUsed = AutoPlayTurnStart = WasArranged = false;
        CombatantCreateParticipant = CombatHelpers.CreateCombatantCreateParticipant(GameSession, InitInfo);
        ResetRoster();
        ResetResults();

        var overrides = InitInfo.EncounterCard?.GetOverrideSettings(GameSession);
        overrides?.SetCombatVars(GameSession.Switches, IsSimulation);
        CSRAutoWin = GameSession.Switches.AutoWinCombat && !IsSimulation && !InitInfo.CSRCombat;

        WaveManager = new WaveManager(this);
        WaveManager.Initialize();
        OpenLedger();
        foreach (var runeTID in overrides?.Runes ?? InitInfo.Owner?.GetRunes(GameSession) ?? [])
            RegisterRune(GameSession.Loader.LoadAsset<RuneTemplate>(runeTID));
        WaveManager.ReadyPlayerWave();
        WaveManager.ReadyEnemyWave();
        ActivateTalentTrigger<TeamInitCompleteTrigger>();
        ActivateTalentTrigger<TeamCountChangeTrigger>();

        LogTeam(CombatTeamID.Player);
        LogTeam(CombatTeamID.Enemy);
        OnStarted?.Invoke();

        // This comes last, because the report contains the player's saved speed and auto-play, which the stage applies in OnStarted.
        ReportStart();
    }

    internal void CleanUp()
    {
        if (IsSimulation)
            PackageSimulationResults();
        CloseLedger();
        SetAutoPlay(false);
        SetCombatSpeed(CombatPlaySpeed.OneX);
        ActiveCombatant = null;
        ClearRunes();
        ClearTalents();
        CleanupCombatants();
        WaveManager.Deinitialize();
        SetStep(RestartCombat ? InitStep : UninitStep);
    }
}
