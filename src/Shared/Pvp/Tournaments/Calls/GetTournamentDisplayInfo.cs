namespace MORV.Shared;

/// <summary>Requests the standings of the player and comparable players in a host's tournament.</summary>
public sealed class GetTournamentDisplayInfoRequest(int hostTID)
{
    public GetTournamentDisplayInfoRequest() : this(tid.NULL) { }

    public int HostTID { get; set; } = hostTID;
}

public sealed class GetTournamentDisplayInfoResponse : InventoryModifyingResponseMessage
{
    public TournamentDisplayInfo? DisplayInfo { get; set; }

    /// <summary>The rewards granted with this response for leagues that were reached for the first time, by league.</summary>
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

    /// <summary>Updates the player's standing, which may add unclaimed rewards.</summary>
    public void Update(GameSession session, int hostTID)
    {
        var tournaments = session.TournamentSaveData;
        var player = DisplayInfo!.LocalPlayerInfo;

        // If the clock was wrong and has been corrected, the game may have removed a tournament in which the player is still ranked.
        if (player.LeaderboardIndex >= 0 && !tournaments.IsPlayerCompetingInHost(hostTID))
            tournaments.AddPlayerToHost(hostTID);
        tournaments.UpdateHostData(hostTID, player.Score, player.Division, player.LeaderboardIndex);
    }
}
