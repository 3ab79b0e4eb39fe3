namespace MORV.Shared;

/// <summary>Requests a player's trophies of this season for each host.</summary>
public sealed class GetPlayerScoresForAllHostsRequest(string playerID)
{
    public GetPlayerScoresForAllHostsRequest() : this("") { }

    public string PlayerID { get; set; } = playerID;
}

public sealed class GetPlayerScoresForAllHostsResponse : PlayerDataResponseMessage
{
    public List<TournamentPlayerScoreInfo> Scores { get; set; } = [];
}
