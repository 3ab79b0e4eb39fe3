namespace MORV.Shared;

/// <summary>Requests another player's defence team for a host.</summary>
public sealed class GetOpponentDefenseTeamForHostRequest(string playerID, int hostTID)
{
    public GetOpponentDefenseTeamForHostRequest() : this("", tid.NULL) { }

    public string PlayerID { get; set; } = playerID;
    public int HostTID { get; set; } = hostTID;
}

public sealed class GetOpponentDefenseTeamForHostResponse : PlayerDataResponseMessage
{
    /// <summary>Null if the player has no team.</summary>
    public PvPDefenseTeam? Team { get; set; }

    /// <summary>The player's standing in the host's tournament.</summary>
    public TournamentPlayerInfo Player { get; set; } = new();
}
