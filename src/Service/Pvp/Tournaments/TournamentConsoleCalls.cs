using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console change the tournaments.</summary>
[Api(TOURNAMENT_SERVICE, Developer = true)]
internal sealed class TournamentConsoleCalls(Call call)
{
    /// <summary>Opens the hosts again. They continue according to the calendar.</summary>
    public PlayerDataResponseMessage CSRStartTournamentSeason()
    {
        Refusal.Unless(call.Database.Delete<TournamentPauseRow>(0) > 0, TournamentSeasonLocked);
        return new();
    }

    /// <summary>Closes all hosts, and removes all players from the current season.</summary>
    public CSRStopTournamentSeasonResponse CSRStopTournamentSeason()
    {
        var answer = new CSRStopTournamentSeasonResponse();
        call.Database.InsertOrReplace(new TournamentPauseRow());
        call.Database.Execute("DELETE FROM tournament_places WHERE Season = ?", new TournamentBoards(call.Transaction).Season.Start.ToUnixSeconds());
        answer.Apply(call.Session, new(nameof(CSRStopTournamentSeason)));
        return answer;
    }

    public CSRSetTournamentTrophyCountResponse CSRSetTrophyCount(CSRSetTournamentTrophyCountRequest asked)
    {
        var (player, host) = TournamentPlayer.Visit(call, asked.HostTID);
        Refusal.Unless(asked.TrophyCount is >= 0 and <= LeagueConsoleCalls.MAX_POINTS, InvalidRequest);
        var place = player.PlaceAt(host) ?? throw new Refusal(PlayerNotCompetingInTournament);
        player.AddTrophies(place, asked.TrophyCount - place.Trophies);
        var answer = new CSRSetTournamentTrophyCountResponse { NewPlayerInfo = player.InfoAt(host) };
        answer.Apply(call.Session, new(nameof(CSRSetTrophyCount), asked));
        return answer;
    }
}

/// <summary>Checks whether the generated teams on a host's fight cards match the settings of the leagues.</summary>
[Api(PVP_API, Developer = true)]
internal sealed class TournamentTeamCheckCalls(Call call)
{
    public CSRVerifyTournamentEnemyTeamGenerationResponseMessage CSRVerifyTournamentEnemyTeamGeneration(VerifyTournamentEnemyTeamGenerationRequestMessage asked)
    {
        var player = new TournamentPlayer(call);
        var host = player.Boards.Season.Hosts.Find(host => call.Session.Loader.Require<TournamentHostTemplate>(host.HostTID).FactionTID == asked.FactionTID)
            ?? throw new Refusal(PvPErrorCode.InvalidRequestParam);
        var opponents = new TournamentOpponents(player, host);
        return new()
        {
            Stats = player.Settings.DivisionTIDs.ToDictionary(divisionTID => divisionTID, divisionTID =>
            {
                var division = call.Session.Loader.Require<TournamentDivisionTemplate>(divisionTID);
                return division.LeagueTIDs.ToDictionary(leagueTID => leagueTID, leagueTID => Check(opponents, division, leagueTID, asked.FactionTID));
            }),
        };
    }

    private TeamGenerationStats Check(TournamentOpponents opponents, TournamentDivisionTemplate division, int leagueTID, int factionTID)
    {
        var league = call.Session.Loader.Require<TournamentLeagueTemplate>(leagueTID);
        var stats = new TeamGenerationStats();
        for (var team = 0; team < GeneratedTeamCheck.TEAMS; team++)
        {
            var made = opponents.Generate(
                league, factionTID, power: call.RNG.Next(1000) / 1000f, division.MaxTeamCount, new StableRandom().For(call.RNG.Next(int.MaxValue)));
            GeneratedTeamCheck.Count(call.Session, made, league.TeamGenerator, stats);
        }
        return stats;
    }
}
