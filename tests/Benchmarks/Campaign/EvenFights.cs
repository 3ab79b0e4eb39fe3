namespace MORV.Tests;

/// <summary>
/// Does the figure for a side's power say the same in every place? Teams from along the campaign fight each fight of the game, whose foes
/// gain a level with each win and lose one with each defeat, until half of the fights are won. Their power should then be the team's.
/// MORV_FIGHTS=dungeons/ring takes only those in that folder of the content, and MORV_BOARDS=4 only the teams that have done four boards.
/// </summary>
public sealed class EvenFights : IBenchmark
{
    private const int PLAYERS = 4, FIGHTS = 40, FIGHTS_TO_FIND_THE_LEVEL = 10, USUAL_RANK = 2;

    /// <summary>The last that the enemies' stats are written for.</summary>
    private const int HIGHEST_LEVEL = 99;

    /// <summary>A fight is named that is further from even.</summary>
    private const double TOLERANCE = 0.06;

    private static readonly int[] sm_boardsDone = [4, 7];

    private static readonly string[] sm_folders =
        Environment.GetEnvironmentVariable("MORV_FIGHTS") is { Length: > 0 } folder ? [folder] : ["encounters", "dungeons"];

    public void Run()
    {
        var boardsDone = sm_boardsDone.Intersect(CampaignBalance.Boards(sm_boardsDone[^1]));
        var all = SideBySide.Play(GetType(), PLAYERS, seed => boardsDone.SelectMany(boards => Fight(seed, boards)).ToList())
            .SelectMany(fights => fights).ToList();
        if (all is [])
            return;

        Console.WriteLine($"The foes' power in percent of the team's when half of the fights are won: after {string.Join(" / ", sm_boardsDone)} boards.");
        foreach (var place in all.GroupBy(fight => string.Join('/', fight.Card.Split('/').Take(2))))
        {
            Console.WriteLine(Line(place.Key, place));
            foreach (var card in place.GroupBy(fight => fight.Card).Where(card => Math.Abs(card.Average(fight => fight.EvenShare) - 1) > TOLERANCE))
                Console.WriteLine(Line($"    {card.Key}", card));
        }
    }

    private static string Line(string name, IEnumerable<Trial> fights) => $"{name,-48}"
        + string.Join(" / ", fights.GroupBy(fight => fight.Boards).Select(team => $"{100 * team.Average(fight => fight.EvenShare),3:0}"));

    private static IEnumerable<Trial> Fight(int seed, int boards)
    {
        using var player = KeptPlayer.After(seed, boards);
        var (session, luck) = (player.Game.Session, new Random(seed));
        var team = new EveningBot(player.Game, seed).Team.ConvertAll(hero => hero.m_inventoryID);
        var ownPower = (double)LocalPlayerTeam.Create(session, team)!.GetTeamPower(session);
        foreach (var card in sm_folders.SelectMany(TestContent.Library.All<EncounterCardTemplate>))
        {
            // A single foe is there to be copied, or can't be beaten.
            foreach (var (wave, foes) in card.m_waves.Index().Where(wave => wave.Item!.m_combatants.Count > 1))
            {
                // Gates name their own level.
                (var ownLevel, foes!.m_progression) = (foes.m_progression, null);
                yield return new(boards, card.m_waves.Count == 1 ? card.ContentPath : $"{card.ContentPath}#{wave}", EvenShare(card, wave));
                foes.m_progression = ownLevel;
            }
        }

        double EvenShare(EncounterCardTemplate card, int wave)
        {
            var rank = (card as DungeonDifficultyLevelTemplate)?.GetProgression(new(session))?.m_heroRank ?? USUAL_RANK;
            var level = Enumerable.Range(0, HIGHEST_LEVEL + 1).MinBy(level => Math.Abs(PowerAt(level) - ownPower));
            var sum = 0.0;
            for (var fought = 0; fought < FIGHTS; fought++)
            {
                session.UpdateTeams(new TeamsModifications { Seed = luck.Next(1, int.MaxValue) });
                level = Math.Clamp(level + (Tries.Of(session, () => SetUp(level), 1, null).Won > 0 ? 1 : -1), 0, HIGHEST_LEVEL);
                sum += fought < FIGHTS_TO_FIND_THE_LEVEL ? 0 : PowerAt(level);
            }
            return sum / (FIGHTS - FIGHTS_TO_FIND_THE_LEVEL) / ownPower;

            int PowerAt(int level) => SetUp(level).EnemyTeam!.GetCombatTeam(session, null, 0, rng: null, includeDead: false)!.GetTeamPower(session);

            CombatPhaseInitInfo SetUp(int level)
            {
                var setUp = new CombatPhaseInitInfo { Owner = DebugEncounterOwner.Instance };
                setUp.Init(session, card, team, new() { m_level = level, m_heroRank = rank }, forWave: wave);
                return setUp;
            }
        }
    }

    private sealed record Trial(int Boards, string Card, double EvenShare);
}
