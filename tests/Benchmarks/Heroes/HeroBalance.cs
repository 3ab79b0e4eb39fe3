using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// Is any hero useless, or strong enough to win alone? Random teams of five fight random foes, in the kinds of fights that the campaign
/// has. The foes are strong enough to win half the time. A hero's figure is how often its teams won. All heroes have the same level and
/// rank.
/// </summary>
public sealed class HeroBalance : IBenchmark
{
    private const int TEAM_SIZE = 5;

    /// <summary>The number of fights for each growth and kind of foes. The trials before them only find the right strength for the foes.</summary>
    private const int BATTLES = 4000, TRIALS = 200;

    /// <summary>How much stronger the next foes get after each win, and weaker after each defeat, so that half of the fights are won.</summary>
    private const float STEP = 0.003f, TRIAL_STEP = 0.03f;

    /// <summary>Bosses have this many times the health of others, or more.</summary>
    private const float BOSS_HEALTH = 2;

    /// <summary>Bosses of similar strength.</summary>
    private static readonly string[] sm_bosses = ["the-paperweight", "the-grey-ironer", "lady-velveteen", "the-great-blot", "mother-crease"];

    /// <summary>Heroes on the first boards, at the campaign's end, and long after it.</summary>
    private static readonly Growth[] sm_growths = [new(3, 1, 0), new(12, 3, 2), new(35, 6, 7)];

    private readonly GameSession m_session = TestPlayer.New().Session;
    private readonly RNGContainer m_rng = new(1);
    private readonly List<int> m_biters = Ordinary("enemies"), m_lasting = Ordinary("enemies/mild");

    private sealed record Growth(int Level, int Rank, int SkillLevel);

    private enum Foes { FourWhoBite, FiveWhoLast, Boss }

    /// <param name="IsMixed">Whether the team has a hero of each class, as players would choose. Otherwise it is random.</param>
    private sealed record Battle(Growth Growth, Foes Foes, bool IsMixed, List<CombatantSaveData> Team, bool Won);

    public void Run()
    {
        var heroes = m_session.Combatants.ToList();
        var changes = new PlayerChanges(m_session);
        heroes.ForEach(hero => changes.Unlock(hero, Roster.SOURCE));

        List<Battle> battles = [];
        foreach (var growth in sm_growths)
        {
            foreach (var hero in heroes)
            {
                hero.m_progress = new(0, growth.Level, growth.Rank, growth.Rank) { m_passivesUnlocked = true };
                foreach (var skill in hero.Skills)
                    skill.Progress.m_level = growth.SkillLevel;
            }
            foreach (var foes in Enum.GetValues<Foes>())
            {
                float edge = 0;
                for (var index = -TRIALS; index < BATTLES; index++)
                {
                    var battle = Fight(heroes, growth, foes, isMixed: index % 2 == 0, edge);
                    edge += (battle.Won ? 1 : -1) * (index < 0 ? TRIAL_STEP : STEP);
                    if (index >= 0)
                        battles.Add(battle);
                }
            }
        }

        Console.WriteLine($"Fights won of 100; then at level {string.Join('/', sm_growths.Select(growth => growth.Level))}, "
            + $"against {string.Join('/', Enum.GetNames<Foes>())}, and in random teams/teams with each class");
        Console.WriteLine(Line("all teams", battles));
        var sums = heroes.Select(hero => (Hero: hero, Battles: battles.FindAll(battle => battle.Team.Contains(hero))));
        foreach (var (hero, fought) in sums.OrderByDescending(sum => Percent(sum.Battles)))
            Console.WriteLine(Line(hero.GetTemplate(m_session.Loader)!.name, fought));
    }

    private static string Line(string name, List<Battle> battles)
    {
        string By<T>(Func<Battle, T> kind) => string.Join('/', battles.GroupBy(kind).OrderBy(group => group.Key)
            .Select(group => Percent([.. group]).ToString("0", CultureInfo.InvariantCulture)));
        return string.Create(CultureInfo.InvariantCulture,
            $"{name,-24}{Percent(battles),5:0.0}  {By(battle => battle.Growth.Level),-10}{By(battle => battle.Foes),-10}{By(battle => battle.IsMixed)}");
    }

    private static double Percent(List<Battle> battles) => battles.Average(battle => battle.Won ? 100.0 : 0);

    private Battle Fight(List<CombatantSaveData> heroes, Growth growth, Foes foes, bool isMixed, float edge)
    {
        var team = Draw(heroes, TEAM_SIZE);
        while (isMixed && team.Select(hero => hero.GetTemplate(m_session.Loader)!.GetCombatClass(m_session)).Distinct().Count() < 3)
            team = Draw(heroes, TEAM_SIZE);
        return new(growth, foes, isMixed, team, Wins(team, Draw(foes), growth, edge));
    }

    private List<T> Draw<T>(List<T> from, int count)
    {
        List<T> all = [.. from];
        all.Shuffle(m_rng.SystemRNG);
        return all[..count];
    }

    private List<int> Draw(Foes foes) => foes switch
    {
        Foes.FourWhoBite => Draw(m_biters, 4),
        Foes.FiveWhoLast => Draw(m_lasting, 5),
        _ => [TestContent.Id($"enemies/{Draw([.. sm_bosses], 1)[0]}"), .. Draw(m_lasting, 2)],
    };

    private static List<int> Ordinary(string folder) =>
    [
        .. TestContent.Library.All<CombatantTemplate>(folder)
            .Where(enemy => Path.GetDirectoryName(enemy.ContentPath) == folder && enemy.m_stats!.GetStatAdjustment(0) < BOSS_HEALTH)
            .Select(enemy => enemy.TID),
    ];

    /// <summary>Fights with the toughest heroes in front, as a player would place them.</summary>
    /// <param name="edge">
    /// Added to the foes' health, attack and defence. Higher levels would also raise their resistance, which would be unfair to heroes with
    /// harmful effects.
    /// </param>
    private bool Wins(List<CombatantSaveData> team, List<int> foes, Growth growth, float edge)
    {
        float Toughness(int combatantTID) => m_session.Loader.Require<CombatantTemplate>(combatantTID).m_stats!.GetStatAdjustment(0);

        new PlayerChanges(m_session).NewCombatSeed();
        var line = new LocalPlayerTeam(
            m_session, team.OrderByDescending(hero => Toughness(hero.CombatantTID)).Select(hero => hero.InventoryID));
        List<AddedStatsData> stronger =
            [.. new[] { "health", "attack", "defence" }.Select(stat =>
                new AddedStatsData { m_statTID = TestContent.Id($"stats/{stat}"), m_multiplicativeIncrease = edge })];
        var setUp = new CombatPhaseInitInfo { Owner = DebugEncounterOwner.Instance };
        setUp.Init(
            m_session, Roster.Encounter(growth.Level, growth.Rank, foes.OrderByDescending(Toughness)), line, null,
            addedStats: Enumerable.Range(0, TEAM_SIZE).ToDictionary(position => position, _ => stronger));
        return CombatSimulator.StartSimulation(setUp, null, m_session).EndState == CombatEndState.Victory;
    }
}
