namespace MORV.Shared;

/// <summary>Asks who defends another player at a host.</summary>
public sealed class GetOpponentDefenseTeamForHostRequest(string playerID, int hostTID)
{
    public string PlayerID { get; set; } = playerID;
    public int HostTID { get; set; } = hostTID;
}

public sealed class GetOpponentDefenseTeamForHostResponse : PlayerDataResponseMessage
{
    /// <summary>Null: they have none.</summary>
    public PvPDefenseTeam? Team { get; set; }

    /// <summary>Where they stand at that host.</summary>
    public TournamentPlayerInfo Player { get; set; } = new();
}
