using static MORV.Shared.AccountingHelpers;

namespace MORV.Service;

/// <summary>Keeps a player's tournaments up to date: attacks on the player, final places, and the keys that fight cards cost.</summary>
internal sealed class TournamentUpdater(Call call)
{
    private readonly TournamentPlayer m_player = new(call);

    private TournamentBoards Boards => m_player.Boards;
    private TournamentSettings Settings => m_player.Settings;

    /// <summary>Called when a player has started the game.</summary>
    public static void UpdateAtStart(Call call)
    {
        if (!call.Session.CMAControlledFeatures.EnableTournaments || !call.Session.HasUnlockedTournaments)
            return;
        var updater = new TournamentUpdater(call);
        updater.Advance();
        updater.ResetCardLimit();
    }

    /// <summary>Brings the player's tournaments up to date. The response makes the game do the same.</summary>
    /// <returns>The new status, which is sent to the game.</returns>
    public TournamentStatus Advance()
    {
        CatchUp();
        var before = m_player.SaveData.TournamentStatus;
        var status = new TournamentStatus
        {
            SeasonID = Boards.Season.ID,
            SeasonIndex = Boards.Season.Index,
            State = Boards.IsPaused ? TournamentState.INACTIVE : TournamentState.ACTIVE,
            ActiveHosts = Boards.IsPaused ? [] : [.. Boards.Season.Hosts.Select(host => host.PhaseAt(call.UtcNow)).OfType<TournamentHostPhaseInfo>()],
            AvailableRewards =
            [
                .. UnpaidPlaces().Select(
                    place => new TournamentHostRewardInfo(place.HostTID, place.Trophies, place.DivisionTID, place.FinalPlace)),
            ],
        };
        m_player.SaveData.UpdateTournamentStatus(status);
        if (before?.SeasonID != status.SeasonID
            || before.GetHostTIDInPhase(TournamentHostPhase.Available) != status.GetHostTIDInPhase(TournamentHostPhase.Available))
            ResetKeys();
        return status;
    }

    /// <summary>Simulates the attacks on the player, and settles their places at hosts who have closed.</summary>
    public void CatchUp()
    {
        var places = call.Database.Query<TournamentPlaceRow>("SELECT * FROM tournament_places WHERE PlayerID = ?", call.PlayerID);
        if (places.Count == 0)
            return;
        if (places.Exists(place => !place.IsOver))
        {
            call.Transaction.World.BringUpToDate(new TournamentAttackSimulation(m_player));
            SettleHosts();
        }
        SettleSeasons();
        TournamentRewards.SendOldByMail(call, Settings);
        ThrowAwayOld();
    }

    /// <returns>When the count of new cards is reset, in Unix seconds; 0 if the game's own count is still valid.</returns>
    public long ResetCardLimit()
    {
        var saveData = m_player.SaveData;
        long now = call.UtcNow.ToUnixSeconds(), period = (long)Settings.CardRefreshResetTime.TotalSeconds, due = saveData.m_cardRefreshLimitResetTime;
        if (due <= now || due > now + period)
            saveData.UpdateFightCardRefreshLimitResetTime((now / period + 1) * period);

        // If nothing was counted yet, report the time again, because the first response may have been lost.
        return saveData.CardRefreshCount == 0 ? saveData.m_cardRefreshLimitResetTime : 0;
    }

    /// <summary>Returns the places whose rewards haven't been collected: one for each host, and one for the season.</summary>
    private List<TournamentPlaceRow> UnpaidPlaces() => call.Database.Query<TournamentPlaceRow>(
        "SELECT * FROM tournament_places WHERE PlayerID = ? AND IsOver AND NOT IsPaid ORDER BY Season, Row", call.PlayerID);

    private void SettleHosts()
    {
        foreach (var place in call.Database.Query<TournamentPlaceRow>("SELECT * FROM tournament_places WHERE PlayerID = ? AND NOT IsOver", call.PlayerID))
        {
            var season = Boards.SeasonAt(TimeHelpers.DateTimeForUnixSeconds(place.Season));
            var host = season.Find(place.HostTID);
            if (host is not null && (call.UtcNow < host.Closes || IsAwaitingFights(season, host)))
                continue;
            place.IsOver = true;
            place.FinalPlace = host is null ? -1 : PlaceIn(Boards.Rank(season, host));
            call.Database.Update(place);
        }
    }

    /// <summary>Whether a real player's fight that began in time is still going on. It may change everybody's place.</summary>
    private bool IsAwaitingFights(TournamentSeason season, TournamentSeason.HostRun host) =>
        call.UtcNow < host.Closes + Settings.HostGracePeriodDuration
        && call.Database.QueryScalars<string>(
            "SELECT PlayerID FROM tournament_places WHERE Season = ? AND HostTID = ?", season.Start.ToUnixSeconds(), host.HostTID)
            .Exists(playerID => call.FindPlayer(playerID)?.Session.TournamentSaveData
                .CountOpponentsInState(host.HostTID, TournamentOpponentData.State.AttackInProgress) > 0);

    /// <summary>Settles past seasons. Their rewards are for all hosts together.</summary>
    private void SettleSeasons()
    {
        var seasons = call.Database.QueryScalars<long>(
            "SELECT DISTINCT Season FROM tournament_places WHERE PlayerID = ?1 AND Season < ?2"
                + " AND Season NOT IN (SELECT Season FROM tournament_places WHERE PlayerID = ?1 AND HostTID = 0)",
            call.PlayerID, Boards.Season.Start.ToUnixSeconds());
        foreach (var start in seasons)
        {
            var board = Boards.RankSeason(Boards.SeasonAt(TimeHelpers.DateTimeForUnixSeconds(start)));
            var index = PlaceIn(board);
            call.Database.Insert(new TournamentPlaceRow
            {
                PlayerID = call.PlayerID,
                Season = start,
                Joined = start,
                Trophies = index < 0 ? 0 : board[index].Trophies,
                IsOver = true,
                FinalPlace = index,
            });
        }
    }

    /// <summary>Deletes the places of old seasons. Only whole seasons are deleted, so that none is settled again.</summary>
    private void ThrowAwayOld() => call.Database.Execute(
        "DELETE FROM tournament_places WHERE PlayerID = ?1 AND Season < ?2"
            + " AND Season NOT IN (SELECT Season FROM tournament_places WHERE PlayerID = ?1 AND NOT IsPaid)",
        call.PlayerID, (Boards.Season.Start - 2 * Settings.SeasonSchedule.StartInterval).ToUnixSeconds());

    private int PlaceIn(List<Standing> board) => board.FindIndex(standing => standing.PlayerID == call.PlayerID);

    /// <summary>Resets the keys to a full set. This happens with each new host, because keys can't be carried over.</summary>
    private void ResetKeys()
    {
        if (Settings.EntryCost is not { } key || call.Session.ItemFactory.GetCreator<MORVCurrencyCreator>(key.ID)?.GetTemplate(call.Session.Loader)
            is not RegeneratingCurrencyTemplate template)
            return;
        var missing = template.GetCapacity(call.Session) - (call.Session.GetCurrencySaveData(key.ID)?.Balance ?? 0);
        if (missing > 0)
            call.Changes.Grant([new SKUAmount(key.ID, missing)], TOURNAMENT_ENTRY_CURRENCY_RESTORE);
        else if (missing < 0)
            call.Changes.Charge([new SKUAmount(key.ID, -missing)], TOURANEMNT_ENTRY_CURRENCY_FORFEIT);
    }
}
