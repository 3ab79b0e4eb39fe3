namespace MORV.Shared;

/// <summary>A request that also enters the player into a host's tournament if necessary.</summary>
public interface ITournamentEntry
{
    int HostTID { get; }
}

/// <summary>Sets one or more of the player's defence teams for a host.</summary>
/// <param name="combatants">The heroes' inventory ids, by position across these teams.</param>
public sealed class SetTournamentDefenseTeamRequest(int hostTID, int teamIndex, List<string>? combatants) : ITournamentEntry
{
    public SetTournamentDefenseTeamRequest() : this(tid.NULL, 0, null) { }

    public int HostTID { get; set; } = hostTID;

    /// <summary>The index of the first team to replace. Teams that aren't named are kept.</summary>
    public int TeamIndex { get; set; } = teamIndex;

    public List<string>? Combatants { get; set; } = combatants;
}

/// <summary>The team changes in this response include the new team and, if a fight was started, its random seed.</summary>
public sealed class SetTournamentDefenseTeamResponse : InventoryModifyingResponseMessage
{
    /// <summary>Whether this call has entered the player into the tournament.</summary>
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
