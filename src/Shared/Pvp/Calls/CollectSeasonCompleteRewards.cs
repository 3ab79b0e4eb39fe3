namespace MORV.Shared;

/// <summary>Claims what the last season has brought.</summary>
public sealed class CollectSeasonCompleteRewardsRequestMessage
{
    /// <summary>Always null: there is one result at a time.</summary>
    public string? RewardKey { get; set; }
}

/// <summary>The rewards, both as they were granted and as the screens show them.</summary>
public sealed class CollectSeasonCompleteRewardsResponseMessage : PvPResponse
{
    /// <summary>Of the new league, if the player has reached it for the first time.</summary>
    public List<SKUAmount>? OneTimeRewards { get; set; }

    public List<SKUAmount>? RepeatingRewards { get; set; }

    /// <summary>Null: no change.</summary>
    public string? SeasonID { get; set; }

    public int OldLeagueTID { get; set; }

    /// <summary>0: no change.</summary>
    public int NewLeagueTID { get; set; }

    public int HighestCollectedLeagueRewardsIndex { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        Conclude(session.PvPSaveData);
        base.Apply(session, call);
    }

    /// <summary>All but the rewards, which the service grants on its way.</summary>
    public void Conclude(PvPSaveData pvp)
    {
        if (!string.IsNullOrEmpty(SeasonID) && pvp.UpdateSeason(SeasonID))
            pvp.ClearRequestedOpponents();
        if (NewLeagueTID != 0)
            pvp.m_leagueTID = NewLeagueTID;
        pvp.m_highestCollectedLeagueRewardIndex = Math.Max(pvp.m_highestCollectedLeagueRewardIndex, HighestCollectedLeagueRewardsIndex);
        pvp.m_seasonCompleteInfo = null;
    }
}
