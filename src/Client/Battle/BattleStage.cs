namespace MORV.Client;

/// <summary>Shows a battle on the table: its scenery, its figures, its dice and finally its summary. Also controls its speed.</summary>
public sealed class BattleStage : IBattleStage, IDisposable
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(BattleStage));

    private SceneObject? m_bossBars;
    private BattleConclusion? m_conclusion;

    public BattleStage(GameSession session, CombatPhaseInitInfo initInfo)
    {
        Combat = new CombatInstance(session, initInfo, this);
        Combat.OnStarted += OnStarted;
        Combat.OnEnded += OnEnded;
        Combat.OnSpeedChanged += OnSpeedChanged;
    }

    public CombatInstance Combat { get; }

    /// <summary>How long the battle has lasted. Stops when the battle is over.</summary>
    public TimerAbsolute BattleTimer { get; } = new(float.PositiveInfinity, enabled: false);

    /// <summary>Null until the first fighter enters, and if the battle's scenery is missing.</summary>
    public WaveBackdropVisual? Backdrop { get; private set; }

    public float DeltaTime => TimeManager.Instance.DeltaTimeScaledPause;

    public bool IsReady => Combat.InitCompleted
        ? !Combat.AllCombatants.Exists(static fighter => fighter.Visual is CombatantAppearanceVisual { IsBusy: true })
        : !PrefillHelper.AsyncCaching;

    /// <summary>The row at the top of the screen for the bars of bosses. It covers the texts that rise from figures.</summary>
    public SceneObject BossBars
    {
        get
        {
            m_bossBars ??= GameObjectPool.GetFromPool(MORVUISettings.Instance.BossBarsTID, UICanvas.GetUICanvas("HUD")!.Owner)!;
            m_bossBars.IsActive = true;
            return m_bossBars;
        }
    }

    public SceneObject? GetNodeNamed(string name) => Backdrop?.GetNodeNamed(name);

    /// <param name="number">For positions, 1 is the side's first and 0 its centre. Melee places are counted from 0.</param>
    public SceneObject? GetNode(CombatTeamID side, CombatLocationType kind, int number) =>
        Backdrop?.GetNode(side, kind.ToString(), number);

    public IFighterVisual? Enter(CombatantInstance fighter)
    {
        Backdrop ??= WaveBackdropVisual.Open(Combat);
        var figure = GameObjectPool.GetFromPool<CombatantAppearanceVisual>(fighter.Template!.Appearance?.VisualTID ?? tid.NULL);
        figure?.Initialize(fighter, this, GetNode(fighter.OriginalTeam, CombatLocationType.Position, fighter.PositionIndex + 1));
        return figure;
    }

    public IFighterInput Ask(CombatantInstance fighter) => new PlayerInputHandler(fighter);

    /// <summary>Returns forced dice results, if any. Outside tutorials they come from the console, which the battle notes.</summary>
    public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRolls()
    {
        var forced = DiceVisualizationManager.Instance.GetForcedRolls();
        Combat.CSRCommandUsed |= forced is not null && !ITutorialService.IsTeaching;
        return forced;
    }

    public void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed)
    {
        if (Backdrop?.GetDiceNode(side) is not { } place)
        {
            landed();
            return;
        }
        var rotation = place.Rotation * Combat.GetDiceRotation(side);
        DiceVisualizationManager.Instance.ShowRoll(
            DiceVisualizationType.COMBAT, dice, Backdrop.Camera, place.Position, rotation, TimeManager.Instance.TimeScale, landed);
    }

    public bool Conclude()
    {
        m_conclusion ??= new BattleConclusion(Combat);
        if (!(m_conclusion.PlayerWentOn || Combat.RestartCombat) || !LoadingScreen.IsShown)
            return false;
        ClearTheTable();
        return true;
    }

    /// <summary>Called once per frame.</summary>
    public void Update()
    {
        Combat.BattleLedger?.TimeInBattle += TimeManager.Instance.DeltaTimeReal;
        Combat.Update();
    }

    /// <summary>Cleans up, even if the player has left in the middle of the battle.</summary>
    public void Dispose()
    {
        if (!Combat.HasCompleted)
        {
            Combat.SetCombatRestart(false);
            Combat.SetStep(Combat.CleanUpStep);
            Combat.Update();
        }
        ClearTheTable();
        GameObjectPool.ReleaseToPool(m_bossBars);
        m_bossBars = null;
    }

    private void OnStarted()
    {
        BattleTimer.Reset();
        Combat.SetCombatSpeed(SaveDataManager.Instance.PlaySpeed);
        Combat.SetAutoPlay(SaveDataManager.Instance.AutoPlay);
        sm_log.Status($"{Combat.InitInfo.Owner?.GetAnalyticCombatType()} {Combat.InitInfo.EncounterCard?.name} begins, "
            + $"seed {Combat.RNG.StartSeed}");
    }

    private void OnEnded()
    {
        sm_log.Status($"{Combat.EndState} after {Combat.CurrentTurn + 1} turns and {BattleTimer.ElapsedTime:0} s, "
            + $"{Combat.WaveManager.GetAnalyticPercDamage():P0} of the way");
        BattleTimer.Disable();
        DiceVisualizationManager.Instance.Clear();
        Backdrop?.ShowEnding(Combat);
    }

    private void OnSpeedChanged() => TimeManager.Instance.TimeScale = CombatInstance.PlaySpeed(Combat.CombatSpeed);

    private void ClearTheTable()
    {
        DiceVisualizationManager.Instance.Clear();
        EffectHelper.KillAllEffects();
        Backdrop?.Deinit();
        Backdrop = null;
        m_conclusion = null;
    }
}

/// <summary>The place where a fighter stands, or the one where its attacker stands to strike.</summary>
public enum CombatLocationType { Position, Melee }
