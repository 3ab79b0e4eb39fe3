using static MORV.Shared.PvPErrorCode;

namespace MORV.Service;

/// <summary>What the developer's console may do in the leagues.</summary>
[Api(PVP_API, Developer = true)]
internal sealed class LeagueConsoleCalls(Call call)
{
    private const int TEAMS_PER_CHECK = 3;

    private PvPSaveData Pvp => call.Session.PvPSaveData;

    /// <summary>The next ones are free.</summary>
    public PvPResponse CSRClearRequestedOpponents()
    {
        Pvp.ClearRequestedOpponents();
        return NewData();
    }

    public CSRSetPvPLeagueResponseMessage CSRSetPvPLeague(CSRSetPvPLeagueRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(call.Session.PvPSettings.m_leagueTIDs.Contains(asked.LeagueTID), InvalidLeague);
        var league = call.Session.Loader.Require<PvPLeagueTemplate>(asked.LeagueTID);
        player.Seat(league);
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
        Refusal.Unless(player.Boards.Find(asked.LeaderboardID) is { } board && board.LeagueTID == Pvp.m_leagueTID, InvalidLeaderboardID);
        player.MoveTo(asked.LeaderboardID!);
        Pvp.m_leaderboardID = asked.LeaderboardID;
        return NewData();
    }

    public PvPResponse CSRSetPvPRankPoints(CSRSetPvPRankPointsRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(asked.NewRankPoints >= 0, InvalidRequestParam);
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
        int index = LeagueOpponents.Difficulties.ToList().IndexOf(asked.Difficulty);
        Refusal.Unless(index >= 0 && index < Pvp.RequestedOpponentCount, InvalidRequestParam);
        var opponents = new LeagueOpponents(call, player.Boards, player.League);
        List<PvPOpponentData> list = [.. Pvp.m_requestedOpponents];
        list[index] = string.IsNullOrEmpty(asked.OpponentID)
            ? opponents.MakeUp(asked.Difficulty)
            : opponents.Find(asked.OpponentID) ?? throw new Refusal(UnknownOpponent);
        Pvp.UpdateRequestedOpponents(list, call.UtcNow.ToUnixSeconds());
        return new() { NewOpponents = list };
    }

    /// <summary>Makes teams for every league, and looks whether they are as the league wants them.</summary>
    public CSRVerifyEnemyTeamGenerationResponseMessage CSRVerifyEnemyTeamGeneration()
    {
        var boards = new LeagueBoards(call.Transaction);
        return new()
        {
            Stats = boards.Settings.m_leagueTIDs.ToDictionary(leagueTID => leagueTID, leagueTID =>
            {
                var league = call.Session.Loader.Require<PvPLeagueTemplate>(leagueTID);
                var opponents = new LeagueOpponents(call, boards, league);
                return LeagueOpponents.Difficulties.ToDictionary(difficulty => difficulty, difficulty =>
                {
                    var stats = new TeamGenerationStats();
                    for (int team = 0; team < TEAMS_PER_CHECK; team++)
                        Check(opponents.MakeUp(difficulty).m_team, league.GetTeamGenerator(difficulty)!, stats);
                    return stats;
                });
            }),
        };
    }

    /// <summary>Takes the place of the game's copy.</summary>
    private VerifyPvPVersionResponseMessage NewData() => new() { NewPvPData = Pvp };

    private void Check(PvPDefenseTeam? team, PvPTeamGenerator wanted, TeamGenerationStats stats)
    {
        stats.NoTeamCount += team is null ? 1 : 0;
        foreach (var hero in team?.Combatants ?? [])
        {
            if (hero is null)
                stats.MissingCombatantCount++;
            else if (hero.GetTemplate(call.Session.Loader) is null)
                stats.InvalidCombatantCount++;
            else
                Check(hero, team!, wanted, stats);
        }
    }

    private void Check(CombatantSaveData hero, PvPDefenseTeam team, PvPTeamGenerator wanted, TeamGenerationStats stats)
    {
        List<ItemSaveData> gear = [], dice = [];
        foreach (var item in team.Inventory.Where(item => item.EquippedToCombatant == hero.InventoryID))
            (item.CombatDieData is null ? gear : dice).Add(item);
        var faults = (
            Level: hero.Progress.m_level != wanted.m_level,
            Stars: hero.Progress.m_stars != wanted.m_stars,
            NoSkills: hero.Skills.Count == 0,
            Skills: hero.Skills.Any(skill => skill.Progress.m_level != wanted.m_skillLevel),
            NoGear: gear.Count == 0,
            Gear: gear.Exists(item => item.Progress.m_level != wanted.m_gearLevel),
            NoDice: dice.Count == 0,
            Dice: dice.Exists(item => item.Progress.m_level != wanted.m_dieLevel));
        stats.CombatantWrongLevelCount += faults.Level ? 1 : 0;
        stats.CombatantWrongStarsCount += faults.Stars ? 1 : 0;
        stats.CombatantMissingSkillProgressionCount += faults.NoSkills ? 1 : 0;
        stats.CombatantWrongSkillLevelCount += faults.Skills ? 1 : 0;
        stats.CombatantMissingGearCount += faults.NoGear ? 1 : 0;
        stats.CombatantWrongGearLevelCount += faults.Gear ? 1 : 0;
        stats.CombatantMissingDiceCount += faults.NoDice ? 1 : 0;
        stats.CombatantWrongDieLevelCount += faults.Dice ? 1 : 0;
        stats.GoodCombatantCount += faults == default ? 1 : 0;
    }
}
