using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// The campaign's bosses alone, each fought some hundred times by many players as they first met it. The players are kept, so after a
/// change to a boss this takes less than a minute.
/// </summary>
public sealed class BossFights : IBenchmark
{
    private const int PLAYERS = 12, BOARDS = 10;

    public void Run()
    {
        var plays = SideBySide.Play(GetType(), PLAYERS, Fight);
        if (plays is [])
            return;

        Console.WriteLine("board  level power  foes  turns  won of 100: by automatic play (each player), who knows the trick, lead");
        foreach (var board in plays.SelectMany(play => play).GroupBy(board => board.Name))
        {
            var fights = board.SelectMany(play => play.Fights).ToList();
            var (won, withTrick) = (100 * fights.Average(fight => fight.Won), 100 * fights.Average(fight => fight.WonWithTrick ?? 0));
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{board.Key,5}{board.Average(play => play.HeroLevel),7:0.0}{board.Average(play => play.Power),6:0}"
                + $"{fights.Average(fight => fight.FoePower),6:0}{fights.Average(fight => fight.Turns),7:0}{won,8:0}"
                + $" ({string.Join(' ', fights.Select(fight => $"{100 * fight.Won:0}").Order())}){withTrick,5:0}{withTrick - won,5:+0;-0}"));
        }
    }

    private static List<SideBoardRecord> Fight(int seed) => Enumerable.Range(1, BOARDS).Select(board =>
    {
        using var player = KeptPlayer.BeforeBoss(seed, board);
        int boardTID = player.Game.Session.BoardSettings.m_campaignBoardTIDs[board - 1];
        int lastStep = player.Game.Session.Loader.Require<BoardTemplate>(boardTID).StoryStepCount - 1;
        return new EveningBot(player.Game, seed).Rehearse($"{board}", boardTID, step: lastStep, onlyGates: true);
    }).ToList();
}
