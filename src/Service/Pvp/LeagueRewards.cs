namespace MORV.Service;

/// <summary>The rewards for reaching a league in a season.</summary>
internal static class LeagueRewards
{
    /// <summary>Grants the rewards to a player who collects them in time.</summary>
    public static CollectSeasonCompleteRewardsResponseMessage Collect(Call call, PvPSeasonCompleteInfo result)
    {
        var settings = call.Session.PvPSettings;
        var pvp = call.Session.PvPSaveData;
        var index = settings.LeagueTIDs.IndexOf(result.NewLeagueTID);
        var league = settings.GetLeagueByIndex(call.Session, index) ?? throw new Refusal(PvPErrorCode.InvalidLeague);

        // This includes leagues that the player has reached while they were away.
        var oneTime = settings.LeagueTIDs.Take(index + 1).Skip(pvp.HighestCollectedLeagueRewardIndex + 1)
            .SelectMany(reached => call.Session.Loader.Require<PvPLeagueTemplate>(reached).OneTimeRewards);
        var answer = new CollectSeasonCompleteRewardsResponseMessage
        {
            OneTimeRewards = call.Changes.GrantOpened(oneTime, AccountingHelpers.PVP_SEASON_NEW_LEAGUE_REWARD),
            RepeatingRewards = call.Changes.GrantOpened(league.RepeatingRewards, AccountingHelpers.PVP_SEASON_REPEATING_REWARD),
            SeasonID = pvp.SeasonID,
            OldLeagueTID = result.OldLeagueTID,
            NewLeagueTID = result.NewLeagueTID,
            HighestCollectedLeagueRewardsIndex = index,
        };
        answer.Conclude(pvp);
        return answer;
    }

    /// <summary>Sends the rewards to a player who was away for too long. One-time rewards can still be collected later.</summary>
    public static void SendByMail(Call call, PvPLeagueTemplate league) =>
        new Mailbox(call.Transaction, call.PlayerID).SendLeagueResults(league.RepeatingRewards);
}
