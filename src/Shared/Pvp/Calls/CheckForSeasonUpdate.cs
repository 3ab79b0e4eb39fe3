namespace MORV.Shared;

/// <summary>Where the player stands in the season that runs now.</summary>
public sealed class CheckForSeasonUpdateResponseMessage : PvPResponse
{
    public string? SeasonID { get; set; }

    /// <summary>0: the player is in no league any more.</summary>
    public int LeagueTID { get; set; }

    public string? LeaderboardID { get; set; }
    public long RankPoints { get; set; }

    /// <summary>When the next season begins, in Unix seconds; 0: not told.</summary>
    public long SeasonUpdateTime { get; set; }

    /// <summary>Null: there is no new result.</summary>
    public PvPSeasonCompleteInfo? SeasonCompleteInfo { get; set; }

    /// <summary>Only for a new season.</summary>
    public List<PvPOpponentData>? OpponentList { get; set; }

    /// <summary>When that was drawn, in Unix seconds.</summary>
    public long OpponentListTime { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        Update(session.PvPSaveData);
        base.Apply(session, call);
    }

    /// <returns>True: a new season has begun for the player, or they have left the leagues.</returns>
    public bool Update(PvPSaveData pvp)
    {
        if (LeagueTID == 0)
        {
            pvp.RemoveFromPvP();
            pvp.m_seasonCompleteInfo = null;
            return true;
        }

        pvp.m_leagueTID = LeagueTID;
        pvp.m_leaderboardID = LeaderboardID;
        pvp.RankPoints = RankPoints;
        var isNew = pvp.UpdateSeason(SeasonID);

        // An old result that nobody has claimed ends with the next season: the service pays it by letter.
        if (isNew || SeasonCompleteInfo is not null)
            pvp.m_seasonCompleteInfo = SeasonCompleteInfo;
        if (isNew)
            pvp.UpdateRequestedOpponents(OpponentList, OpponentListTime);
        return isNew;
    }
}
