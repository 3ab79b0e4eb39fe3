namespace MORV.Tests;

/// <summary>
/// Is any hero useless, and does any win alone? Random teams of five fight random waves of ordinary enemies that beat them about
/// half the time. A hero's figure is how often its teams won; then it meets some of them, not strengthened, by itself.
/// Everybody has the same level and rank.
/// </summary>
public sealed class HeroBalance : IBenchmark
{
    private const int TEAM_BATTLES = 12_000, SOLO_BATTLES = 100, TEAM_SIZE = 5;
    private const int LEVEL = 9, RANK = 5;

    /// <summary>
    /// Added to the enemies' health, attack and defence. Higher levels would also make them resist, and wrong those who curse.
    /// </summary>
    private const float ENEMY_EDGE = 0.4f;

    /// <summary>Bosses have this many times the health of others, or more.</summary>
    private const float BOSS_HEALTH = 2;

    private readonly RNGContainer m_rng = new(1);

    public void Run()
    {
        var session = TestPlayer.New().Session;
        var changes = new PlayerChanges(session);
        var heroes = session.Combatants.ToList();
        foreach (var hero in heroes)
        {
            hero.m_progress = new(0, LEVEL, RANK, RANK) { m_passivesUnlocked = true };
            changes.Unlock(hero, Roster.SOURCE);
        }
        var enemies = TestContent.Library.All<CombatantTemplate>("enemies")
            .Where(enemy => enemy.m_stats!.GetStatAdjustment(0) < BOSS_HEALTH).Select(enemy => enemy.TID).ToList();

        var battles = Enumerable.Range(0, TEAM_BATTLES)
            .Select(_ => Draw(heroes)).Select(team => (Team: team, Won: Wins(session, team, Draw(enemies), ENEMY_EDGE))).ToList();
        Figures.Print("heroes-all-teams", Percent(battles.Select(battle => battle.Won)), "% won");
        var fours = Enumerable.Range(0, TEAM_BATTLES / 8).Select(_ => Wins(session, Draw(heroes)[1..], Draw(enemies), ENEMY_EDGE));
        Figures.Print("heroes-one-place-empty", Percent(fours), "% won (what a useless hero would reach)");
        var rates = heroes.Select(
            hero => (Hero: hero, Rate: Percent(battles.Where(battle => battle.Team.Contains(hero)).Select(battle => battle.Won))));
        foreach (var (hero, rate) in rates.OrderByDescending(entry => entry.Rate))
        {
            double Alone(int against) =>
                Percent(Enumerable.Range(0, SOLO_BATTLES).Select(_ => Wins(session, [hero], Draw(enemies)[..against], edge: 0)));
            Figures.Print($"hero-{hero.GetTemplate(session.Loader)!.name}", rate,
                $"% won in a team; alone {Alone(2):0} % against two, {Alone(TEAM_SIZE):0} % against five");
        }
    }

    private static double Percent(IEnumerable<bool> wins) => Math.Round(wins.Average(won => won ? 100.0 : 0), 1);

    private List<T> Draw<T>(List<T> from)
    {
        List<T> all = [.. from];
        all.Shuffle(m_rng.SystemRNG);
        return all[..TEAM_SIZE];
    }

    /// <summary>The toughest stand in front, as a player would have them.</summary>
    private static bool Wins(GameSession session, List<CombatantSaveData> team, List<int> enemies, float edge)
    {
        float Toughness(int combatantTID) => session.Loader.Require<CombatantTemplate>(combatantTID).m_stats!.GetStatAdjustment(0);

        new PlayerChanges(session).NewCombatSeed();
        var line = new LocalPlayerTeam(
            session, team.OrderByDescending(hero => Toughness(hero.CombatantTID)).Select(hero => hero.InventoryID));
        List<AddedStatsData> stronger =
            [.. new[] { "health", "attack", "defence" }.Select(stat =>
                new AddedStatsData { m_statTID = TestContent.Id($"stats/{stat}"), m_multiplicativeIncrease = edge })];
        var setUp = new CombatPhaseInitInfo { Owner = DebugEncounterOwner.Instance };
        setUp.Init(
            session, Roster.Encounter(LEVEL, RANK, enemies.OrderByDescending(Toughness)), line, null,
            addedStats: Enumerable.Range(0, TEAM_SIZE).ToDictionary(position => position, _ => stronger));
        return CombatSimulator.StartSimulation(setUp, null, session).EndState == CombatEndState.Victory;
    }
}
