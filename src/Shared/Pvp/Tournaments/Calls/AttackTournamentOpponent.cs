namespace MORV.Shared;

/// <summary>Begins a fight against somebody on the host's card. It is answered like a new defence.</summary>
/// <param name="opponentIndex">Their place on the card.</param>
/// <param name="combatants">The heroes' inventory ids, place by place over all teams.</param>
public sealed class AttackTournamentOpponentRequest(int hostTID, int opponentIndex, List<string>? combatants) : ITournamentEntry
{
    public int HostTID { get; set; } = hostTID;
    public int OpponentIndex { get; set; } = opponentIndex;
    public List<string>? Combatants { get; set; } = combatants;
}
