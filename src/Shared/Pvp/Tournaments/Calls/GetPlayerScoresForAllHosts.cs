namespace MORV.Shared;

/// <summary>Asks where somebody's trophies of this season come from.</summary>
public sealed class GetPlayerScoresForAllHostsRequest(string playerID)
{
    public string PlayerID { get; set; } = playerID;
}

public sealed class GetPlayerScoresForAllHostsResponse : PlayerDataResponseMessage
{
    public List<TournamentPlayerScoreInfo> Scores { get; set; } = [];
}
