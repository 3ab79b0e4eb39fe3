namespace MORV.Shared;

/// <summary>A call that enters the player into a host's tournament, if they aren't there yet.</summary>
public interface ITournamentEntry
{
    int HostTID { get; }
}

/// <summary>Sets up who defends the player at a host.</summary>
/// <param name="combatants">The heroes' inventory ids, place by place over all teams.</param>
public sealed class SetTournamentDefenseTeamRequest(int hostTID, int teamIndex, List<string>? combatants) : ITournamentEntry
{
    public int HostTID { get; set; } = hostTID;

    /// <summary>From which team on the list goes. Those before it stay.</summary>
    public int TeamIndex { get; set; } = teamIndex;

    public List<string>? Combatants { get; set; } = combatants;
}

/// <summary>The new team comes with the changes to teams. So does the seed, where a fight was begun.</summary>
public sealed class SetTournamentDefenseTeamResponse : InventoryModifyingResponseMessage
{
    /// <summary>By this call the player has entered the tournament.</summary>
    public bool PlayerAdded { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (PlayerAdded && call.Request is ITournamentEntry asked)
            session.TournamentSaveData.AddPlayerToHost(asked.HostTID);
        if (call.Request is AttackTournamentOpponentRequest attack)
            session.TournamentSaveData.AttackOpponent(attack.HostTID, attack.OpponentIndex);
    }
}
