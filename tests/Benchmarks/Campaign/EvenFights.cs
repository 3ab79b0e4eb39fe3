namespace MORV.Tests;

/// <summary>
/// Does the figure for a side's power mean the same in every place? Teams from several points of the campaign fight each fight of the game.
/// The foes gain a step with each fight that they lose, and lose one with each that they win, until half of the fights are won. Their power
/// should then equal the team's. MORV_FIGHTS=dungeons/ring selects the fights in that folder of the content, and MORV_BOARDS=4 the teams
/// that have finished four boards.
/// </summary>
public sealed class EvenFights : IBenchmark
{
    private const int PLAYERS = 4, FIGHTS = 40, FIGHTS_TO_FIND_THE_STEP = 10;

    /// <summary>A fight that is further from even than this gets a line of its own.</summary>
    private const double TOLERANCE = 0.06;

    private static readonly int[] sm_boardsDone = [4, 7];

    public void Run()
    {
        var all = SideBySide.PlayAlongCampaign(GetType(), PLAYERS, sm_boardsDone, Fight);
        if (all is [])
            return;

        Console.WriteLine($"The foes' power as a percentage of the team's at which half of the fights are won, after {string.Join(" / ", sm_boardsDone)} boards.");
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
        var session = player.Game.Session;
        var luck = new Random(seed);
        var team = new EveningBot(player.Game, seed).Team.ConvertAll(hero => hero.InventoryID);
        foreach (var fight in ScaledFight.All(session, team))
            yield return new(boards, fight.Name, EvenShare(fight));

        double EvenShare(ScaledFight fight)
        {
            var step = fight.StepAt(share: 1);
            var sum = 0.0;
            for (var fought = 0; fought < FIGHTS; fought++)
            {
                session.UpdateTeams(new TeamsModifications { Seed = luck.Next(1, int.MaxValue) });
                step = ScaledFight.Limit(step + (fight.Try(step, count: 1).Won > 0 ? 1 : -1));
                sum += fought < FIGHTS_TO_FIND_THE_STEP ? 0 : fight.PowerAt(step);
            }
            return sum / (FIGHTS - FIGHTS_TO_FIND_THE_STEP) / fight.OwnPower;
        }
    }

    private sealed record Trial(int Boards, string Card, double EvenShare);
}
