namespace MORV.Client;

public sealed class WaitForGamePhaseAction : OverlayAction
{
    private readonly PhaseType m_phase = PhaseType.None;
    private readonly bool m_showOverlay = true;

    public enum PhaseType { None = -1, Combat, Board, Lobby }

    protected override bool ShowsOverlay => m_showOverlay;

    /// <summary>Not only entered, but ready to be played.</summary>
    public bool IsInPhase() => m_phase switch
    {
        PhaseType.Lobby => IsGameManagerUsable && GameManager.Instance.CurrentGamePhase is LobbyPhase,
        PhaseType.Board => BoardPhase is { Initialized: true },
        PhaseType.Combat => CombatPhase is { Combat.InitCompleted: true },
        _ => true,
    };

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(IsInPhase());
}

/// <summary>Waits until a fighter of that side is at turn.</summary>
public sealed class WaitForActiveCombatantFromTeamOverlayAction : OverlayAction
{
    private readonly CombatTeamID m_teamID = CombatTeamID.Invalid;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(CombatPhase?.Combat?.ActiveCombatant is { } fighter && fighter.OriginalTeam == m_teamID);
}

/// <summary>Waits until it is decided what the fighter at turn does.</summary>
public sealed class WaitForCombatantTargetSelectedAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(CombatPhase?.Combat?.ActiveCombatant is { Waiting: false });
}

/// <summary>Waits until no call is under way that the player has to wait for.</summary>
public sealed class WaitForNetworkAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        StartsIf(PlayerDataManager.IsUsable, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(!ServiceManager.Instance.BlockingNetworkCommunicationsActive);
}

/// <summary>Keeps the player waiting for so many seconds of game time.</summary>
public sealed class TimedOverlayAction : OverlayAction
{
    private readonly float m_timeDuration;
    [NonSerialized] private double m_startTime;

    public override bool StartAction(EventParticipant participant)
    {
        m_startTime = Clock.Now;
        return base.StartAction(participant);
    }

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(m_timeDuration <= Clock.Now - m_startTime);

    public override void CleanUp(EventParticipant participant)
    {
        m_startTime = 0;
        base.CleanUp(participant);
    }
}
