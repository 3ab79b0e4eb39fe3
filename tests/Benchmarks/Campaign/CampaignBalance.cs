using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// The campaign in figures, a line for each story step and one for each board. Bots play it from a new account through the real
/// calls and spend what they earn. Each step's fights are also rehearsed many times with the team as it then stands.
/// </summary>
public sealed class CampaignBalance : IBenchmark
{
    private const int PLAYERS = 8;
    private const int THROWS_AN_HOUR = 75;

    public void Run()
    {
        var steps = Enumerable.Range(1, PLAYERS).SelectMany(Play).ToList();

        Console.WriteLine("Fights: turns / won of 100 on automatic play / the foes' power; at a boss, + won by who knows its trick.");
        Console.WriteLine("step  throws level power  ordinary      gate or boss     gold a win  gold  tales");
        foreach (var board in steps.GroupBy(step => step.Board))
        {
            foreach (var step in board.GroupBy(step => step.Index))
                Console.WriteLine(Line($"{board.Key + 1}.{step.Key + 1}", [.. step]));
            Console.WriteLine(Sum([.. board]));
        }
    }

    private static List<StepRecord> Play(int seed)
    {
        using var game = new GameRig(seed: seed);
        var bot = new ThriftyBot(game, seed);
        game.Session.BoardSettings.m_campaignBoardTIDs.ForEach(bot.PlayStepByStep);
        return bot.Steps;
    }

    private static string Line(string name, List<StepRecord> plays)
    {
        var fights = plays.SelectMany(play => play.Fights).ToList();
        var ordinary = fights.FindAll(fight => !fight.IsAtGate);
        return string.Create(CultureInfo.InvariantCulture,
            $"{name,-6}{plays.Average(play => play.Throws),5:0.0}{plays.Average(play => play.HeroLevel),6:0.0}"
            + $"{plays.Average(play => play.Power),7:0}  {Cell(ordinary),-14}{Cell(fights.FindAll(fight => fight.IsAtGate)),-18}"
            + $"{(ordinary is [] ? null : ordinary.Average(fight => fight.Gold)),8:0}"
            + $"{plays.Average(play => play.Gold),7:0}{plays.Average(play => play.Tales),7:0}");
    }

    private static string Cell(List<Rehearsal> fights) => fights is []
        ? "-"
        : $"{fights.Average(fight => fight.Turns):0}/{100 * fights.Average(fight => fight.Won):0}/{fights.Average(fight => fight.FoePower):0}"
            + (fights.Average(fight => fight.WonWithTrick) is { } won ? $" +{100 * won:0}" : "");

    private static string Sum(List<StepRecord> plays)
    {
        double hours = (double)plays.Sum(play => play.Throws) / THROWS_AN_HOUR;
        var ordinary = plays.SelectMany(play => play.Fights).Where(fight => !fight.IsAtGate).ToList();
        return string.Create(CultureInfo.InvariantCulture,
            $"= {plays[0].BoardName}: ordinary {Cell(ordinary)}; an hour {plays.Sum(play => play.FightsMet) / hours:0} fights, "
            + $"{plays.Sum(play => play.Gold) / hours:0} gold, {plays.Sum(play => play.Tales) / hours:0} tales; "
            + $"{(double)plays.Sum(play => play.CardsSeenBefore) / PLAYERS:0.#} of {plays.Sum(play => play.Cards) / PLAYERS} cards came twice");
    }
}
