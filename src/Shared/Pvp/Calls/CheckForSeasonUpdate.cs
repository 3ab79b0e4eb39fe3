namespace MORV.Shared;

/// <summary>The player's standing in the current season.</summary>
public sealed class CheckForSeasonUpdateResponseMessage : PvPResponse
{
    public string? SeasonID { get; set; }

    /// <summary>0 if the player is no longer in a league.</summary>
    public int LeagueTID { get; set; }

    public string? LeaderboardID { get; set; }
    public long RankPoints { get; set; }

    /// <summary>When the next season begins, in Unix seconds; 0 if unknown.</summary>
    public long SeasonUpdateTime { get; set; }

    /// <summary>Null if there is no new result.</summary>
    public PvPSeasonCompleteInfo? SeasonCompleteInfo { get; set; }

    /// <summary>Only set for a new season.</summary>
    public List<PvPOpponentData>? OpponentList { get; set; }

    /// <summary>When the opponents were chosen, in Unix seconds.</summary>
    public long OpponentListTime { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        Update(session.PvPSaveData);
        base.Apply(session, call);
    }

    /// <returns>Whether a new season has begun for the player, or they have been removed from the leagues.</returns>
    public bool Update(PvPSaveData pvp)
    {
        if (LeagueTID == 0)
        {
            pvp.RemoveFromPvP();
            pvp.SeasonCompleteInfo = null;
            return true;
        }

        pvp.LeagueTID = LeagueTID;
        pvp.LeaderboardID = LeaderboardID;
        pvp.RankPoints = RankPoints;
        var isNew = pvp.UpdateSeason(SeasonID);

        // An unclaimed result expires when the next season begins. The service then sends its rewards to the mailbox.
        if (isNew || SeasonCompleteInfo is not null)
            pvp.SeasonCompleteInfo = SeasonCompleteInfo;
        if (isNew)
            pvp.UpdateRequestedOpponents(OpponentList, OpponentListTime);
        return isNew;
    }
}
