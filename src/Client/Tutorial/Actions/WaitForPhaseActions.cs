namespace MORV.Client;

public sealed class WaitForGamePhaseAction : OverlayAction
{
    private readonly PhaseType m_phase = PhaseType.None;
    private readonly bool m_showOverlay = true;

    public enum PhaseType { None = -1, Combat, Board, Lobby }

    protected override bool ShowsOverlay => m_showOverlay;

    /// <summary>Whether the phase has been entered and is ready to be played.</summary>
    public bool IsInPhase() => m_phase switch
    {
        PhaseType.Lobby => IsGameManagerUsable && GameManager.Instance.CurrentGamePhase is LobbyPhase,
        PhaseType.Board => BoardPhase is { Initialized: true },
        PhaseType.Combat => CombatPhase is { Combat.InitCompleted: true },
        _ => true,
    };

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(IsInPhase());
}

/// <summary>Waits for the turn of a fighter from a certain team.</summary>
public sealed class WaitForActiveCombatantFromTeamOverlayAction : OverlayAction
{
    private readonly CombatTeamID m_teamID = CombatTeamID.Invalid;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(CombatPhase?.Combat?.ActiveCombatant is { } fighter && fighter.OriginalTeam == m_teamID);
}

/// <summary>Waits until the fighter whose turn it is has decided what to do.</summary>
public sealed class WaitForCombatantTargetSelectedAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(CombatPhase?.Combat?.ActiveCombatant is { Waiting: false });
}

/// <summary>Waits until no request is running that blocks the player's input.</summary>
public sealed class WaitForNetworkAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        StartsIf(PlayerDataManager.IsUsable, out failReason);

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(!ServiceManager.Instance.BlockingNetworkCommunicationsActive);
}

/// <summary>Blocks the player's input for a number of seconds in game time.</summary>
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
