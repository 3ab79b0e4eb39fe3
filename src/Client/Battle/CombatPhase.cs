namespace MORV.Client;

/// <summary>
/// The phase in which a battle is played. It updates the battle, shows the HUD while turns are played, and finally goes where the battle's
/// owner says.
/// </summary>
public sealed class CombatPhase(CombatPhaseInitInfo? initInfo) : GamePhase
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CombatPhase));

    private BattleStage? m_stage;
    private CombatHUDUI? m_hud;
    private bool m_hasBegun, m_leaving;

    public override string Name => nameof(CombatPhase);

    public override BaseCamera? Camera => m_stage?.Backdrop?.Camera;

    /// <summary>If null, the phase only returns to the title screen.</summary>
    public CombatPhaseInitInfo? InitInfo { get; private set; } = initInfo;

    /// <summary>Null before the phase has begun and after it has ended.</summary>
    public CombatInstance? Combat => m_stage?.Combat;

    public override int OverrideLoadingScreenUITID => InitInfo?.EncounterCard is { m_overrideLoadingScreenUITID: not 0 and var own }
        ? own
        : MORVUISettings.Instance.LoadingScreenCombatIntroUITID;

    /// <summary>Determined on each call, because it may depend on the result.</summary>
    public GamePhase ReturnPhase => InitInfo?.OwnerOnScreen()?.GetReturnPhase() ?? new LobbyPhase();

    /// <summary>Creates a test battle of the board team against an encounter, without costs or rewards. Null if there is no such encounter.</summary>
    [PublicAPI]
    public static CombatPhase? CreateTestCombatPhase(int encounterTID) =>
        CombatHelpers.CreateTestCombatInitInfo(Session, encounterTID) is { } setUp ? new(setUp) : null;

    public override bool Initialize()
    {
        if (!m_hasBegun)
        {
            m_hasBegun = true;
            LocalPlayerHandle.RelationshipPollingPause(true);
            ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.CombatPhaseResourcesState);
            if (InitInfo is null)
                sm_log.Error("No combat set-up");
            else
                m_stage = new BattleStage(GameManager.Session, InitInfo);
        }
        m_stage?.Update();
        return m_stage is null || m_stage.Combat.InitCompleted;
    }

    // The phase hides the loading screen itself, because it's also shown in the middle of the phase: by a restart, and after the summary.
    public override bool Start() => true;

    public override void Update()
    {
        if (Combat is not { HasCompleted: false } battle)
        {
            Leave();
            return;
        }
        if (battle.CurrentStep == battle.PlayerDataReloadStep)
            return;

        if (m_hud is null && battle.CurrentStep == battle.ExecutingCombatStep)
        {
            m_hud = CombatHUDUI.OpenUI(battle);
            LoadingScreen.Hide();
        }

        m_stage!.Update();

        if (m_hud is not null && battle.CurrentStep != battle.ExecutingCombatStep)
        {
            CloseAllTrackedUIs();
            m_hud = null;
        }
        if (battle.HasCompleted)
            Leave();
    }

    /// <summary>Goes straight from the summary into the next battle.</summary>
    public void RestartCombatWithInitInfo(CombatPhaseInitInfo next)
    {
        if (Combat is not { } battle || battle.CurrentStep != battle.ShowSummary)
        {
            sm_log.Error("Battle cannot restart now");
            return;
        }
        InitInfo = next;
        CloseAllTrackedUIs();
        battle.RestartCombatWithInitInfo(next);
        LoadingScreen.Show(OverrideLoadingScreenUITID);
    }

    public override void OnPlayerDataReload()
    {
        if (Combat is { HasCompleted: false } battle)
            battle.SetStep(battle.PlayerDataReloadStep);
    }

    public override void OnUninitializeShowLoading() => InitInfo?.OwnerOnScreen()?.OnBattleLeft(GameManager.Instance.NextGamePhase!);

    public override bool Uninitialize()
    {
        var isDone = base.Uninitialize();
        m_stage?.Dispose();
        m_stage = null;
        ResourcesUI.PopResourcesState(this);
        LocalPlayerHandle.RelationshipPollingPause(false);
        return isDone;
    }

    private void Leave()
    {
        if (m_leaving)
            return;
        m_leaving = true;
        GameManager.Instance.SetNextPhase(ReturnPhase);
    }
}
