namespace MORV.Client;

/// <summary>The game is in this phase, and the phase has laid out its board or battle.</summary>
public sealed class GamePhaseRequirement : Requirement
{
    public enum PhaseType { None = -1, Combat, Board, Lobby }

    public PhaseType m_phase = PhaseType.None;

    public override bool TestRequirement(EventParticipant participant) => IsInPhase();

    public bool IsInPhase() => GameManager.HasInstance && (m_phase, GameManager.Instance.CurrentGamePhase)
        is (PhaseType.Lobby, LobbyPhase)
        or (PhaseType.Board, BoardGamePhase { Initialized: true })
        or (PhaseType.Combat, CombatPhase { Combat.InitCompleted: true });
}
