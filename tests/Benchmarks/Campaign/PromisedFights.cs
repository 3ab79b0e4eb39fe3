namespace MORV.Tests;

/// <summary>
/// What may the team screen promise before a fight? Teams from several points of the campaign fight each fight of the game on automatic
/// play, against foes with various shares of their power. MORV_FIGHTS=encounters/candle-row selects the fights in that folder of the
/// content, and MORV_BOARDS=1 the teams that have finished one board.
/// </summary>
public sealed class PromisedFights : IBenchmark
{
    private const int PLAYERS = 3, TRIES = 4;

    private static readonly int[] sm_boardsDone = [1, 2, 4, 7], sm_percents = [50, 55, 60, 65, 70, 75, 80, 85, 90, 95, 100, 105, 110, 115, 120, 130];

    public void Run()
    {
        var all = SideBySide.PlayAlongCampaign(GetType(), PLAYERS, sm_boardsDone, Fight);
        if (all is [])
            return;

        Console.WriteLine("The foes' power as a percentage of the team's: fights won of 100, and heroes of 100 who fell in them:");
        foreach (var team in all.GroupBy(fight => fight.Boards))
        {
            Console.WriteLine($"after {team.Key} boards");
            foreach (var share in team.GroupBy(fight => fight.Percent).OrderBy(share => share.Key))
                Console.WriteLine($"{share.Key,5}: {100 * share.Average(fight => fight.Won),3:0} {100 * share.Average(fight => fight.Fallen),3:0}");
        }
    }

    private static IEnumerable<Trial> Fight(int seed, int boards)
    {
        using var player = KeptPlayer.After(seed, boards);
        var team = new EveningBot(player.Game, seed).Team.ConvertAll(hero => hero.InventoryID);
        foreach (var fight in ScaledFight.All(player.Game.Session, team))
        {
            foreach (var step in sm_percents.Select(percent => fight.StepAt(percent / 100.0)).Distinct())
            {
                // The actual share can differ from the wanted one, because at low levels a single step makes a great difference.
                var percent = 100 * fight.PowerAt(step) / fight.OwnPower;
                if (percent < sm_percents[0] - 2.5 || percent > sm_percents[^1] + 2.5)
                    continue;
                var tries = fight.Try(step, TRIES);
                yield return new(boards, 5 * (int)Math.Round(percent / 5), tries.Won, tries.Fallen / team.Count);
            }
        }
    }

    private sealed record Trial(int Boards, int Percent, double Won, double Fallen);
}
