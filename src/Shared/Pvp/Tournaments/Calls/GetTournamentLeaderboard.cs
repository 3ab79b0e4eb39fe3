namespace MORV.Shared;

/// <summary>Asks for a host's board, and with it for that of the season.</summary>
public sealed class GetTournamentLeaderboardRequest(int hostTID)
{
    public int HostTID { get; set; } = hostTID;
}

public sealed class GetTournamentLeaderboardResponse : PlayerDataResponseMessage
{
    public TournamentLeaderboardContainer? Leaderboard { get; set; }
}
