namespace MORV.Shared;

/// <summary>Claims the rewards of the last season.</summary>
public sealed class CollectSeasonCompleteRewardsRequestMessage
{
    /// <summary>Always null, because there is only one result at a time.</summary>
    public string? RewardKey { get; set; }
}

/// <summary>Contains the granted rewards, and additional lists of them for the screens.</summary>
public sealed class CollectSeasonCompleteRewardsResponseMessage : PvPResponse
{
    public CollectSeasonCompleteRewardsResponseMessage() => Modifications = new();

    /// <summary>The rewards of the new league, if the player has reached it for the first time.</summary>
    public List<SKUAmount>? OneTimeRewards { get; set; }

    public List<SKUAmount>? RepeatingRewards { get; set; }

    /// <summary>Null for no change.</summary>
    public string? SeasonID { get; set; }

    public int OldLeagueTID { get; set; }

    /// <summary>0 for no change.</summary>
    public int NewLeagueTID { get; set; }

    public int HighestCollectedLeagueRewardsIndex { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        Conclude(session.PvPSaveData);
        base.Apply(session, call);
    }

    /// <summary>Updates the player's data. The rewards aren't included, because the service grants them separately.</summary>
    public void Conclude(PvPSaveData pvp)
    {
        if (!string.IsNullOrEmpty(SeasonID) && pvp.UpdateSeason(SeasonID))
            pvp.ClearRequestedOpponents();
        if (NewLeagueTID != 0)
            pvp.LeagueTID = NewLeagueTID;
        pvp.HighestCollectedLeagueRewardIndex = Math.Max(pvp.HighestCollectedLeagueRewardIndex, HighestCollectedLeagueRewardsIndex);
        pvp.SeasonCompleteInfo = null;
    }
}
