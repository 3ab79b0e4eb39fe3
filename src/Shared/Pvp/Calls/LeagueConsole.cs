namespace MORV.Shared;

// League calls for developers.

public sealed class CSRSetPvPLeagueRequestMessage(int leagueTID)
{
    public CSRSetPvPLeagueRequestMessage() : this(tid.NULL) { }

    public int LeagueTID { get; set; } = leagueTID;
}

public sealed class CSRSetPvPLeagueResponseMessage : PvPResponse
{
    /// <summary>0 for no change.</summary>
    public int LeagueTID { get; set; }

    public string? LeaderboardID { get; set; }
    public List<PvPOpponentData>? NewOpponents { get; set; }

    [JsonIgnore] public bool SaysNothingNew => LeagueTID == 0 && string.IsNullOrEmpty(LeaderboardID) && NewOpponents is not { Count: > 0 };

    public override void Apply(GameSession session, AnsweredCall call)
    {
        Update(session.PvPSaveData, session.UtcNow);
        base.Apply(session, call);
    }

    public void Update(PvPSaveData pvp, DateTime utcNow)
    {
        if (LeagueTID != 0)
            pvp.LeagueTID = LeagueTID;
        if (!string.IsNullOrEmpty(LeaderboardID))
            pvp.LeaderboardID = LeaderboardID;
        pvp.UpdateRequestedOpponents(NewOpponents, utcNow.ToUnixSeconds());
    }
}

public sealed class CSRSetPvPLeaderboardRequestMessage(string? leaderboardID)
{
    public CSRSetPvPLeaderboardRequestMessage() : this(null) { }

    public string? LeaderboardID { get; set; } = leaderboardID;
}

public sealed class CSRSetPvPRankPointsRequestMessage(long newRankPoints)
{
    public CSRSetPvPRankPointsRequestMessage() : this(0) { }

    public long NewRankPoints { get; set; } = newRankPoints;
}

/// <param name="opponentID">Null for a generated team.</param>
public sealed class CSRForcePvPOpponentRequestMessage(string? opponentID, PvPDifficultyGroup difficulty)
{
    public CSRForcePvPOpponentRequestMessage() : this(null, default) { }

    public string? OpponentID { get; set; } = opponentID;

    /// <summary>Determines which opponent in the list is replaced.</summary>
    public PvPDifficultyGroup Difficulty { get; set; } = difficulty;
}

public sealed class CSRForcePvPOpponentResponseMessage : PvPResponse
{
    public List<PvPOpponentData>? NewOpponents { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        session.PvPSaveData.UpdateRequestedOpponents(NewOpponents, session.UtcNow.ToUnixSeconds());
        base.Apply(session, call);
    }
}

/// <summary>The errors in generated teams, by league and by difficulty.</summary>
public sealed class CSRVerifyEnemyTeamGenerationResponseMessage : PvPResponse
{
    public Dictionary<int, Dictionary<PvPDifficultyGroup, TeamGenerationStats>>? Stats { get; set; }
}

public sealed class VerifyTournamentEnemyTeamGenerationRequestMessage(int factionTID)
{
    public VerifyTournamentEnemyTeamGenerationRequestMessage() : this(tid.NULL) { }

    /// <summary>The faction of the tournament's host.</summary>
    public int FactionTID { get; set; } = factionTID;
}

/// <summary>The errors in generated tournament teams, by division and by league.</summary>
public sealed class CSRVerifyTournamentEnemyTeamGenerationResponseMessage : PvPResponse
{
    public Dictionary<int, Dictionary<int, TeamGenerationStats>>? Stats { get; set; }
}
