using HostRun = MORV.Service.TournamentSeason.HostRun;

namespace MORV.Service;

/// <summary>Deals fight cards: real players and inhabitants with about as many trophies as the player, and made-up teams in place of whoever is missing.</summary>
internal sealed class TournamentOpponents(TournamentPlayer player, HostRun host)
{
    private readonly HashSet<string> m_known =
    [
        player.Call.PlayerID, .. player.SaveData.m_opponentHistory,
        .. (player.SaveData.GetRequestedOpponents(host.HostTID) ?? []).Select(opponent => opponent.m_playerID),
    ];

    private readonly List<int> m_knownNames = [.. player.SaveData.m_opponentNameHistory];

    private TournamentSettings Settings => player.Settings;
    private Population Population => player.Call.Transaction.World.Population;
    private TeamMaker TeamMaker => Population.TeamMaker;
    private RNGContainer RNG => player.Call.RNG;

    /// <summary>In the order in which they stand on the card: by rising trophies.</summary>
    public List<TournamentOpponentData> Draw()
    {
        var own = player.SaveData.GetTrophyCountForHost(host.HostTID);
        var teamCount = player.TeamCountAt(host.HostTID);
        var board = player.Boards.Rank(player.Boards.Season, host);
        List<TournamentOpponentData> card = [];
        foreach (var (place, range) in Settings.m_opponentRanges.Index())
        {
            var (least, most) = (Math.Max(own + range.Min, 0), Math.Max(own + range.Max, 0));
            var fitting = board.FindAll(standing => standing.Trophies >= least && standing.Trophies <= most && !m_known.Contains(standing.PlayerID));
            var power = (place + RNG.Next(1000) / 1000f) / Settings.m_opponentRanges.Count;
            var opponent = Choose(fitting, power, teamCount) ?? Generate(least + RNG.Next((int)(most - least) + 1), power, teamCount);
            m_known.Add(opponent.m_playerID);
            card.Add(opponent);
        }
        card.Sort(TournamentOpponentData.CompareTournamentOpponentData);
        return card;
    }

    /// <summary>By the measure of the league that somebody with these trophies is in.</summary>
    /// <inheritdoc cref="Generate(TournamentLeagueTemplate, int, float, int, StableRandom)"/>
    private TournamentOpponentData Generate(long trophies, float power, int teamCount)
    {
        var league = LeagueFor(trophies);
        var luck = new StableRandom().For(RNG.Next(int.MaxValue));
        var team = Generate(league, player.Call.Session.Loader.Require<TournamentHostTemplate>(host.HostTID).m_factionTID, power, teamCount, luck);
        var nameCount = player.Call.Session.PvPSettings.m_opponentNames.Count;
        var name = luck.For("name").Pick([.. Enumerable.Range(0, nameCount).Except(m_knownNames.TakeLast(nameCount - 1))]);
        m_knownNames.Add(name);
        return new()
        {
            m_playerID = string.Join(
                PvPSettings.GENERATED_PLAYERID_DELIMITER, TournamentTeamGenerator.PLAYER_ID_PREFIX, name, team.GetCombatant(0)!.m_combatantTID),
            m_team = team,
            m_trophyCount = trophies,
        };
    }

    /// <summary>As the league's generator wants it.</summary>
    /// <param name="power">Where in the league's measure it stands, from 0 to 1.</param>
    public PvPDefenseTeam Generate(TournamentLeagueTemplate league, int factionTID, float power, int teamCount, StableRandom luck)
    {
        var generator = league.m_teamGenerator;
        var level = TournamentTeamGenerator.GetValue(generator.m_level, power);
        var heroes = TeamMaker.ChooseHeroes(
            TeamMaker.Settings.StrengthAtHeroLevel(level), luck, factionTID, teamCount, (int)(generator.m_factionMatchChance * 100));
        return TeamMaker.Make(heroes, new()
        {
            HeroLevel = level,
            HeroRank = TournamentTeamGenerator.GetValue(generator.m_stars, power),
            SkillLevel = TournamentTeamGenerator.GetValue(generator.m_skillLevel, power),
            GearLevel = TournamentTeamGenerator.GetValue(generator.m_gearLevel, power),
            DieLevel = TournamentTeamGenerator.GetValue(generator.m_dieLevel, power),
            GearDescriptorTIDs = league.m_gearDescriptorTIDs,
            DieDescriptorTIDs = league.m_dieDescriptorTIDs,
        }, luck);
    }

    /// <summary>
    /// Real players come first. An inhabitant must also be as strong as their trophies say, which takes a while, and the nearest to that
    /// power is taken.
    /// </summary>
    /// <inheritdoc cref="Generate(TournamentLeagueTemplate, int, float, int, StableRandom)"/>
    /// <returns>Null: nobody fits.</returns>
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
        league.m_teamGenerator.m_level?.Contains(LevelOf(inhabitant)) == true;

    /// <summary>In hero levels; -1 for real players.</summary>
    private int Distance(Standing standing, float power) => Population.Find(standing.PlayerID) is { } inhabitant
        ? Math.Abs(LevelOf(inhabitant) - TournamentTeamGenerator.GetValue(LeagueFor(standing.Trophies).m_teamGenerator.m_level, power))
        : -1;

    private int LevelOf(Inhabitant inhabitant) => TeamMaker.Settings.ValueAt(inhabitant.Strength, stage => stage.m_heroLevel);

    private PvPDefenseTeam? TeamOfPlayer(string playerID, int teamCount) =>
        player.Call.FindPlayer(playerID) is { } other ? new TournamentPlayer(other).DefenseAt(host.HostTID, teamCount) : null;

    private TournamentLeagueTemplate LeagueFor(long trophies) => player.Call.Session.Loader.Require<TournamentLeagueTemplate>(
        player.Boards.DivisionFor(trophies).GetLeagueTIDForTrophyCount(player.Call.Session, trophies));
}
