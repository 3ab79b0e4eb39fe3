using static MORV.Shared.PvPErrorCode;

namespace MORV.Service;

/// <summary>Lets the developer's console change the leagues.</summary>
[Api(PVP_API, Developer = true)]
internal sealed class LeagueConsoleCalls(Call call)
{
    /// <summary>The maximum in a league or a tournament. It leaves room for adding points and summing up boards without an overflow.</summary>
    public const long MAX_POINTS = 1_000_000_000_000;

    private PvPSaveData Pvp => call.Session.PvPSaveData;

    /// <summary>Removes the current opponents, so that the next ones are free.</summary>
    public PvPResponse CSRClearRequestedOpponents()
    {
        Pvp.ClearRequestedOpponents();
        return NewData();
    }

    public CSRSetPvPLeagueResponseMessage CSRSetPvPLeague(CSRSetPvPLeagueRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(call.Session.PvPSettings.LeagueTIDs.Contains(asked.LeagueTID), InvalidLeague);
        var league = call.Session.Loader.Require<PvPLeagueTemplate>(asked.LeagueTID);
        player.AssignBoard(league);
        player.SetPoints(Pvp.RankPoints);
        var answer = new CSRSetPvPLeagueResponseMessage
        {
            LeagueTID = league.TID,
            LeaderboardID = player.Place.BoardID,
            NewOpponents = new LeagueOpponents(call, player.Boards, league).Draw(),
        };
        answer.Update(Pvp, call.UtcNow);
        return answer;
    }

    public PvPResponse CSRSetPvPLeaderboard(CSRSetPvPLeaderboardRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(player.Boards.Find(asked.LeaderboardID) is { } board && board.LeagueTID == Pvp.LeagueTID, InvalidLeaderboardID);
        player.MoveTo(asked.LeaderboardID!);
        Pvp.LeaderboardID = asked.LeaderboardID;
        return NewData();
    }

    public PvPResponse CSRSetPvPRankPoints(CSRSetPvPRankPointsRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(asked.NewRankPoints is >= 0 and <= MAX_POINTS, InvalidRequestParam);
        player.SetPoints(asked.NewRankPoints);
        Pvp.RankPoints = asked.NewRankPoints;
        return NewData();
    }

    public PvPResponse CSRRemoveFromPvP()
    {
        new LeaguePlayer(call).Leave();
        Pvp.CSRRemoveFromPvP(call.Session.PvPSettings);
        return NewData();
    }

    public CSRForcePvPOpponentResponseMessage CSRForcePvPOpponent(CSRForcePvPOpponentRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        var index = LeagueOpponents.Difficulties.ToList().IndexOf(asked.Difficulty);
        Refusal.Unless(index >= 0 && index < Pvp.RequestedOpponentCount, InvalidRequestParam);
        var opponents = new LeagueOpponents(call, player.Boards, player.League);
        List<PvPOpponentData> list = [.. Pvp.RequestedOpponents];
        list[index] = string.IsNullOrEmpty(asked.OpponentID)
            ? opponents.Generate(asked.Difficulty)
            : opponents.Find(asked.OpponentID) ?? throw new Refusal(UnknownOpponent);
        Pvp.UpdateRequestedOpponents(list, call.UtcNow.ToUnixSeconds());
        return new() { NewOpponents = list };
    }

    /// <summary>Generates teams for every league, and checks whether they match the league's settings.</summary>
    public CSRVerifyEnemyTeamGenerationResponseMessage CSRVerifyEnemyTeamGeneration()
    {
        var boards = new LeagueBoards(call.Transaction);
        return new()
        {
            Stats = boards.Settings.LeagueTIDs.ToDictionary(leagueTID => leagueTID, leagueTID =>
            {
                var league = call.Session.Loader.Require<PvPLeagueTemplate>(leagueTID);
                var opponents = new LeagueOpponents(call, boards, league);
                return LeagueOpponents.Difficulties.ToDictionary(difficulty => difficulty, difficulty =>
                {
                    var stats = new TeamGenerationStats();
                    for (var team = 0; team < GeneratedTeamCheck.TEAMS; team++)
                        GeneratedTeamCheck.Count(call.Session, opponents.Generate(difficulty).Team, Exactly(league.GetTeamGenerator(difficulty)!), stats);
                    return stats;
                });
            }),
        };
    }

    /// <summary>Returns the data that replaces the game's own copy.</summary>
    private VerifyPvPVersionResponseMessage NewData() => new() { NewPvPData = Pvp };

    private static TournamentTeamGenerator Exactly(PvPTeamGenerator wanted) => new()
    {
        m_level = new(wanted.Level, wanted.Level),
        m_stars = new(wanted.Stars, wanted.Stars),
        m_skillLevel = new(wanted.SkillLevel, wanted.SkillLevel),
        m_gearLevel = new(wanted.GearLevel, wanted.GearLevel),
        m_dieLevel = new(wanted.DieLevel, wanted.DieLevel),
    };
}
