using static MORV.Shared.AccountingHelpers;

namespace MORV.Service;

/// <summary>Pays the rewards of tournaments: for reaching a league for the first time, for the final place at a host, and for a season.</summary>
internal static class TournamentRewards
{
    /// <summary>Pays everything that a player is still owed by hosts whose tournaments are over.</summary>
    public static CollectTournamentRewardsResponse Collect(Call call, TournamentSettings settings)
    {
        var tournaments = call.Session.TournamentSaveData;
        var answer = new CollectTournamentRewardsResponse
        {
            FirstTimeRewards = tournaments.HostsOwingOnlyFirstTimeRewards.ToDictionary(hostTID => hostTID, hostTID => PayFirstTimeRewards(call, hostTID)),
        };
        foreach (var told in tournaments.TournamentStatus?.AvailableRewards ?? [])
        {
            // The status is only what the game was told. Whether the reward is still owed is stored with the place.
            var place = call.Database.FindWithQuery<TournamentPlaceRow>(
                "SELECT * FROM tournament_places WHERE PlayerID = ? AND HostTID = ? AND IsOver AND NOT IsPaid ORDER BY Season DESC LIMIT 1",
                call.PlayerID, told.HostTID);
            answer.Placement[told.HostTID] = place?.FinalPlace ?? told.LeaderboardIndex;
            if (place is null)
                continue;
            place.IsPaid = true;
            call.Database.Update(place);
            if (Of(call.Session, settings, place) is not { Count: > 0 } rewards)
                continue;
            answer.CompletionRewards[told.HostTID] = call.Changes.GrantOpened(
                rewards, place.HostTID == tid.NULL ? TOURNAMENT_GLOBAL_END_OF_SEASON_REWARD : TOURNAMENT_END_OF_HOST_REWARD);
        }
        answer.Conclude(tournaments);
        return answer;
    }

    /// <summary>Pays the first-time rewards of a host. The caller must then clear them from the save, and so must the game.</summary>
    /// <returns>The rewards by league.</returns>
    public static Dictionary<int, List<SKUAmount>> PayFirstTimeRewards(Call call, int hostTID)
    {
        var host = call.Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID);
        return call.Session.TournamentSaveData.m_unclaimedFirstTimeRewards.GetValueOrDefault(hostTID, [])
            .ToDictionary(leagueTID => leagueTID, leagueTID => call.Changes.GrantOpened(
                Remap(call.Session, host, call.Session.Loader.LoadAsset<TournamentLeagueTemplate>(leagueTID)?.OneTimeRewards),
                TOURNAMENT_FIRST_TIME_REWARD));
    }

    /// <summary>Sends the rewards of older tournaments by mail. Only those of a host's latest one wait to be collected.</summary>
    public static void SendOldByMail(Call call, TournamentSettings settings)
    {
        var old = call.Database.Query<TournamentPlaceRow>(
            "SELECT * FROM tournament_places AS place WHERE PlayerID = ? AND IsOver AND NOT IsPaid AND EXISTS (SELECT 1 FROM tournament_places"
                + " WHERE PlayerID = place.PlayerID AND HostTID = place.HostTID AND IsOver AND Season > place.Season)", call.PlayerID);
        List<SKUAmount> owed = [.. old.SelectMany(place => Of(call.Session, settings, place))];
        if (owed.Count > 0)
            new Mailbox(call.Transaction, call.PlayerID).SendTournamentResults(new SKUAmountAccumulator(call.Session, owed).GetTotalsAsSKUAmount());
        foreach (var place in old)
        {
            place.IsPaid = true;
            call.Database.Update(place);
        }
    }

    private static List<SKUAmount> Of(GameSession session, TournamentSettings settings, TournamentPlaceRow place)
    {
        if (place.HostTID == tid.NULL)
            return [.. settings.GetEndOfSeasonRewardsForLeaderboardIndex(place.FinalPlace) ?? []];
        var division = session.Loader.LoadAsset<TournamentDivisionTemplate>(place.DivisionTID);
        var league = session.Loader.LoadAsset<TournamentLeagueTemplate>(
            settings.GetLeagueTID(session, place.DivisionTID, place.Trophies, place.FinalPlace));
        return Remap(session, session.Loader.LoadAsset<TournamentHostTemplate>(place.HostTID),
            [.. league?.EventEndRewards ?? [], .. division?.GetTopPlayersEndOfHostRewardsForLeaderboardIndex(place.FinalPlace) ?? []]);
    }

    private static List<SKUAmount> Remap(GameSession session, TournamentHostTemplate? host, IReadOnlyList<SKUAmount>? rewards) =>
        host?.RemapRewards(session, rewards) ?? [.. rewards ?? []];
}
