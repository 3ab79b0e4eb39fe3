using HostRun = MORV.Service.TournamentSeason.HostRun;

namespace MORV.Service;

/// <summary>Draws the opponents for fight cards: real players and inhabitants with similar trophies, and generated teams for the rest.</summary>
internal sealed class TournamentOpponents(TournamentPlayer player, HostRun host)
{
    private readonly HashSet<string> m_known =
    [
        player.Call.PlayerID, .. player.SaveData.OpponentHistory,
        .. (player.SaveData.GetRequestedOpponents(host.HostTID) ?? []).Select(opponent => opponent.PlayerID),
    ];

    private readonly List<int> m_knownNames = [.. player.SaveData.OpponentNameHistory];

    private TournamentSettings Settings => player.Settings;
    private Population Population => player.Call.Transaction.World.Population;
    private TeamMaker TeamMaker => Population.TeamMaker;
    private RNGContainer RNG => player.Call.RNG;

    /// <summary>Draws the opponents for a card, sorted by trophies in ascending order.</summary>
    public List<TournamentOpponentData> Draw()
    {
        var own = player.SaveData.GetTrophyCountForHost(host.HostTID);
        var teamCount = player.TeamCountAt(host.HostTID);
        var board = player.Boards.Rank(player.Boards.Season, host);
        List<TournamentOpponentData> card = [];
        foreach (var (place, range) in Settings.OpponentRanges.Index())
        {
            var least = Math.Max(own + range.Min, 0);
            var most = Math.Max(own + range.Max, 0);
            var fitting = board.FindAll(standing => standing.Trophies >= least && standing.Trophies <= most && !m_known.Contains(standing.PlayerID));
            var power = (place + RNG.Next(1000) / 1000f) / Settings.OpponentRanges.Count;
            var opponent = Choose(fitting, power, teamCount) ?? Generate(least + RNG.Next((int)(most - least) + 1), power, teamCount);
            m_known.Add(opponent.PlayerID);
            card.Add(opponent);
        }
        card.Sort(TournamentOpponentData.CompareTournamentOpponentData);
        return card;
    }

    /// <summary>Generates an opponent with this many trophies, by the settings of the matching league.</summary>
    /// <inheritdoc cref="Generate(TournamentLeagueTemplate, int, float, int, StableRandom)"/>
    private TournamentOpponentData Generate(long trophies, float power, int teamCount)
    {
        var league = LeagueFor(trophies);
        var random = new StableRandom().For(RNG.Next(int.MaxValue));
        var team = Generate(league, player.Call.Session.Loader.Require<TournamentHostTemplate>(host.HostTID).FactionTID, power, teamCount, random);
        var nameCount = player.Call.Session.PvPSettings.OpponentNames.Count;
        var name = random.For("name").Pick([.. Enumerable.Range(0, nameCount).Except(m_knownNames.TakeLast(nameCount - 1))]);
        m_knownNames.Add(name);
        return new()
        {
            m_playerID = string.Join(
                PvPSettings.GENERATED_PLAYERID_DELIMITER, TournamentTeamGenerator.PLAYER_ID_PREFIX, name, team.GetCombatant(0)!.CombatantTID),
            m_team = team,
            m_trophyCount = trophies,
        };
    }

    /// <summary>Generates a team by the league's settings.</summary>
    /// <param name="power">The strength within the league's range, from 0 to 1.</param>
    public PvPDefenseTeam Generate(TournamentLeagueTemplate league, int factionTID, float power, int teamCount, StableRandom random)
    {
        var generator = league.TeamGenerator;
        var level = TournamentTeamGenerator.GetValue(generator.m_level, power);
        var heroes = TeamMaker.ChooseHeroes(
            TeamMaker.Settings.StrengthAtHeroLevel(level), random, factionTID, teamCount, (int)(generator.FactionMatchChance * 100));
        return TeamMaker.Make(heroes, new()
        {
            HeroLevel = level,
            HeroRank = TournamentTeamGenerator.GetValue(generator.m_stars, power),
            SkillLevel = TournamentTeamGenerator.GetValue(generator.m_skillLevel, power),
            GearLevel = TournamentTeamGenerator.GetValue(generator.m_gearLevel, power),
            DieLevel = TournamentTeamGenerator.GetValue(generator.m_dieLevel, power),
            GearDescriptorTIDs = league.GearDescriptorTIDs,
            DieDescriptorTIDs = league.DieDescriptorTIDs,
        }, random);
    }

    /// <summary>
    /// Chooses an opponent from the board. Real players come first, then the inhabitants closest to the wanted power. An inhabitant also
    /// has to be as strong as their trophies suggest, which isn't the case until they have had time to win enough.
    /// </summary>
    /// <inheritdoc cref="Generate(TournamentLeagueTemplate, int, float, int, StableRandom)"/>
    /// <returns>Null if nobody fits.</returns>
    private TournamentOpponentData? Choose(List<Standing> fitting, float power, int teamCount)
    {
        foreach (var standing in fitting.OrderBy(standing => Distance(standing, power)).ThenBy(_ => RNG.Next(int.MaxValue)))
        {
            var inhabitant = Population.Find(standing.PlayerID);
            if (inhabitant is not null && !Fits(inhabitant, LeagueFor(standing.Trophies)))
                continue;
            if ((inhabitant is null ? TeamOfPlayer(standing.PlayerID, teamCount) : Population.TeamOf(inhabitant, teamCount)) is { } team)
                return new() { m_playerID = standing.PlayerID, m_team = team, m_trophyCount = standing.Trophies };
        }
        return null;
    }

    private bool Fits(Inhabitant inhabitant, TournamentLeagueTemplate league) =>
        league.TeamGenerator.m_level?.Contains(LevelOf(inhabitant)) == true;

    /// <summary>Returns the difference from the wanted power in hero levels; -1 for real players, so that they come first.</summary>
    private int Distance(Standing standing, float power) => Population.Find(standing.PlayerID) is { } inhabitant
        ? Math.Abs(LevelOf(inhabitant) - TournamentTeamGenerator.GetValue(LeagueFor(standing.Trophies).TeamGenerator.m_level, power))
        : -1;

    private int LevelOf(Inhabitant inhabitant) => TeamMaker.Settings.ValueAt(inhabitant.Strength, stage => stage.m_heroLevel);

    private PvPDefenseTeam? TeamOfPlayer(string playerID, int teamCount) =>
        player.Call.FindPlayer(playerID) is { } other ? new TournamentPlayer(other).DefenseAt(host.HostTID, teamCount) : null;

    private TournamentLeagueTemplate LeagueFor(long trophies) => player.Call.Session.Loader.Require<TournamentLeagueTemplate>(
        player.Boards.DivisionFor(trophies).GetLeagueTIDForTrophyCount(player.Call.Session, trophies));
}
