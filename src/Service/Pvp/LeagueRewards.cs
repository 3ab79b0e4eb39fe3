namespace MORV.Service;

/// <summary>What a season pays to who has reached a league.</summary>
internal static class LeagueRewards
{
    /// <summary>For who claims it in time.</summary>
    public static CollectSeasonCompleteRewardsResponseMessage Collect(Call call, PvPSeasonCompleteInfo result)
    {
        var (settings, pvp) = (call.Session.PvPSettings, call.Session.PvPSaveData);
        var index = settings.m_leagueTIDs.IndexOf(result.m_newLeagueTID);
        var league = settings.GetLeagueByIndex(call.Session, index) ?? throw new Refusal(PvPErrorCode.InvalidLeague);

        // Also those of a league that was reached while the player was away.
        var oneTime = settings.m_leagueTIDs.Take(index + 1).Skip(pvp.m_highestCollectedLeagueRewardIndex + 1)
            .SelectMany(reached => call.Session.Loader.Require<PvPLeagueTemplate>(reached).m_oneTimeRewards);
        var answer = new CollectSeasonCompleteRewardsResponseMessage
        {
            OneTimeRewards = call.Changes.GrantOpened(oneTime, AccountingHelpers.PVP_SEASON_NEW_LEAGUE_REWARD),
            RepeatingRewards = call.Changes.GrantOpened(league.m_repeatingRewards, AccountingHelpers.PVP_SEASON_REPEATING_REWARD),
            SeasonID = pvp.m_seasonID,
            OldLeagueTID = result.m_oldLeagueTID,
            NewLeagueTID = result.m_newLeagueTID,
            HighestCollectedLeagueRewardsIndex = index,
        };
        answer.Conclude(pvp);
        return answer;
    }

    /// <summary>For who was away for so long that the result is no longer offered. What a league pays once can wait.</summary>
    public static void SendByMail(Call call, PvPLeagueTemplate league) =>
        new Mailbox(call.Transaction, call.PlayerID).SendLeagueResults(league.m_repeatingRewards);
}
