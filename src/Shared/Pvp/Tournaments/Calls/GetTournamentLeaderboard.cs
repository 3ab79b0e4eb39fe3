namespace MORV.Shared;

/// <summary>Requests the leaderboards of a host and of the whole season.</summary>
public sealed class GetTournamentLeaderboardRequest(int hostTID)
{
    public GetTournamentLeaderboardRequest() : this(tid.NULL) { }

    public int HostTID { get; set; } = hostTID;
}

public sealed class GetTournamentLeaderboardResponse : PlayerDataResponseMessage
{
    public TournamentLeaderboardContainer? Leaderboard { get; set; }
}
