namespace MORV.Shared;

/// <summary>Starts a fight against an opponent on the host's fight card. The answer is a <see cref="SetTournamentDefenseTeamResponse"/>.</summary>
/// <param name="opponentIndex">The opponent's index on the card.</param>
/// <param name="combatants">The heroes' inventory ids, by position across all teams.</param>
public sealed class AttackTournamentOpponentRequest(int hostTID, int opponentIndex, List<string>? combatants) : ITournamentEntry
{
    public AttackTournamentOpponentRequest() : this(tid.NULL, 0, null) { }

    public int HostTID { get; set; } = hostTID;
    public int OpponentIndex { get; set; } = opponentIndex;
    public List<string>? Combatants { get; set; } = combatants;
}
