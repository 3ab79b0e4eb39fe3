namespace MORV.Client;

/// <summary>Requires the game to be in a certain phase, and the board or battle of that phase to be set up.</summary>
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
