namespace MORV.Shared;

/// <summary>Asks how the player and those near them stand in a host's tournament.</summary>
public sealed class GetTournamentDisplayInfoRequest(int hostTID)
{
    public int HostTID { get; set; } = hostTID;
}

public sealed class GetTournamentDisplayInfoResponse : InventoryModifyingResponseMessage
{
    public TournamentDisplayInfo? DisplayInfo { get; set; }

    /// <summary>What this answer has paid for leagues that were reached for the first time, by league.</summary>
    public Dictionary<int, List<SKUAmount>> FirstTimeRewards { get; set; } = [];

    public override bool IsWhole => DisplayInfo is not null;

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (call.Request is not GetTournamentDisplayInfoRequest asked)
            return;
        Update(session, asked.HostTID);
        session.TournamentSaveData.ClaimFirstTimeRewards(asked.HostTID, FirstTimeRewards.Keys);
    }

    /// <summary>Takes the player's standing. It may owe them more rewards.</summary>
    public void Update(GameSession session, int hostTID)
    {
        var (tournaments, player) = (session.TournamentSaveData, DisplayInfo!.LocalPlayerInfo);

        // A clock that was wrong, and was put right, has the game forget a tournament in which the player still has a place.
        if (player.LeaderboardIndex >= 0 && !tournaments.IsPlayerCompetingInHost(hostTID))
            tournaments.AddPlayerToHost(hostTID);
        tournaments.UpdateHostData(hostTID, player.Score, player.Division, player.LeaderboardIndex);
    }
}
