namespace MORV.Shared;

/// <summary>For developers.</summary>
public sealed class CSRSetTournamentTrophyCountRequest(int hostTID, long trophyCount)
{
    public int HostTID { get; set; } = hostTID;
    public long TrophyCount { get; set; } = trophyCount;
}

public sealed class CSRSetTournamentTrophyCountResponse : PlayerDataResponseMessage
{
    public TournamentPlayerInfo? NewPlayerInfo { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (NewPlayerInfo is { } player && call.Request is CSRSetTournamentTrophyCountRequest asked)
            session.TournamentSaveData.UpdateHostData(asked.HostTID, player.Score, player.Division, player.LeaderboardIndex);
    }
}

/// <summary>Resets the player's tournament data, as if there had never been a tournament.</summary>
public sealed class CSRStopTournamentSeasonResponse : PlayerDataResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call) => session.TournamentSaveData.Reset();
}
