using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// Fights each boss alone, about a hundred times with each of many players. Those of the campaign meet players as they were before
/// their first attempt, those of Normal journeys meet players who have just finished the place, and all others meet players who have
/// finished everything before. Levels around the boss's own are tried, too. The players are saved, so that only the first run takes long.
/// MORV_BOARDS selects other boards than the campaign's: 11 to 20 are the Normal journeys, 21 to 30 Hard, 31 to 40 Veteran.
/// </summary>
public sealed class BossFights : IBenchmark
{
    private const int PLAYERS = 12, CAMPAIGN = 10, FIFTHS_AROUND = 4;

    public void Run()
    {
        var trials = SideBySide.Play(GetType(), PLAYERS, seed => CampaignBalance.Boards(CAMPAIGN).SelectMany(board => Fight(seed, board)).ToList())
            .SelectMany(all => all).GroupBy(trial => trial.Board);
        foreach (var board in trials)
        {
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{board.Key}: heroes of level {board.Average(trial => trial.HeroLevel):0.0}, power {board.Average(trial => trial.Power):0}"));
            foreach (var level in board.GroupBy(trial => trial.Fifths))
            {
                var won = (int)Math.Round(100 * level.Average(trial => trial.Fight.Auto.Won));
                var withTrick = (int)Math.Round(100 * level.Average(trial => trial.Fight.ByHand.Won));
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $"{(level.First().IsOwn ? "->" : ""),4} level {level.Key / 5} and {level.Key % 5} fifths: power {level.Average(trial => trial.Fight.FoePower):0}, "
                    + $"{level.Average(trial => trial.Fight.Auto.Turns):0} turns, {won} of 100 won on automatic play, "
                    + $"{withTrick} ({withTrick - won:+0;-0;0}) by a player who knows the trick; heroes felled at one blow in 100 fights: "
                    + $"{100 * level.Average(trial => trial.Fight.Auto.FallenAtOnce):0}, "
                    + $"{100 * level.Average(trial => trial.Fight.ByHand.FallenAtOnce):0}; "
                    + $"each player {string.Join(' ', level.Select(trial => 100 * trial.Fight.Auto.Won).Order().Select(share => $"{share:0}"))}"));
            }
        }
    }

    private static IEnumerable<Trial> Fight(int seed, int board)
    {
        var (mode, place) = Math.DivRem(board - 1, CAMPAIGN);
        using var player = (MapMode)mode switch
        {
            MapMode.Campaign => KeptPlayer.BeforeBoss(seed, board),
            MapMode.Normal => KeptPlayer.After(seed, place + 1),
            _ => KeptPlayer.After(seed, board - 1),
        };
        var session = player.Game.Session;
        var boardTID = session.AdventureMapSettings.MapNodes[place].Levels[mode].BoardTID;
        var template = session.Loader.Require<BoardTemplate>(boardTID);
        var lastStep = template.StoryStepCount - 1;
        var progression = ((ConstantProgressionDataProvider)template.GetStoryStep(lastStep)!.CombatantProgression!).m_progression!;

        var bot = new EveningBot(player.Game, seed);
        var own = progression.GetFifths();
        for (var fifths = own - FIFTHS_AROUND; fifths <= own + FIFTHS_AROUND; fifths += 2)
        {
            progression.SetFifths(fifths);
            var (_, heroLevel, power, fights) = bot.Rehearse("", boardTID, step: lastStep, onlyGates: true);
            yield return new($"{(MapMode)mode} {place + 1}", fifths, fifths == own, heroLevel, power, fights.Single());
        }
        progression.SetFifths(own);
    }

    private sealed record Trial(string Board, int Fifths, bool IsOwn, double HeroLevel, int Power, Rehearsal Fight);
}
