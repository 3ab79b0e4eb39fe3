using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// The campaign in figures, with a line for each story step and one for each board. Bots begin with a new account, play an hour each
/// evening through real calls, and spend what they earn. Each step's fights are also rehearsed many times with the team of that moment.
/// MORV_BOARDS selects the boards to show, such as "4" or "2-4"; those before them are only played.
/// </summary>
public sealed class CampaignBalance : IBenchmark
{
    private const int PLAYERS = 8;
    private const int THROWS_AN_HOUR = 75;
    private const int FLOORS = 40, FLOORS_A_SECTION = 5;

    private static readonly int[] sm_boards = Environment.GetEnvironmentVariable("MORV_BOARDS") is { Length: > 0 } boards
        ? Array.ConvertAll(boards.Split('-'), int.Parse)
        : [1, int.MaxValue];

    /// <summary>Returns the boards that MORV_BOARDS selects. By default these are the first <paramref name="usual"/> ones.</summary>
    public static IEnumerable<int> Boards(int usual)
    {
        var last = sm_boards[^1] == int.MaxValue ? usual : sm_boards[^1];
        return Enumerable.Range(sm_boards[0], last - sm_boards[0] + 1);
    }

    public void Run()
    {
        var plays = SideBySide.Play(GetType(), PLAYERS, Play);
        if (plays is [])
            return;
        var steps = plays.SelectMany(play => play.Steps).ToList();

        Console.WriteLine("Fights: turns / won of 100 with auto-play / the foes' power, + won by hand (at a boss by a player who knows its trick). Then heroes");
        Console.WriteLine("fallen in 100 fights before their first turn / in one turn from full health / in a won fight, with auto-play - by hand.");
        Console.WriteLine("step  throws level power  ordinary                      gate or boss                gold a win  gold  tales  side quests done of 100");
        foreach (var board in steps.GroupBy(step => step.Board))
        {
            foreach (var step in board.GroupBy(step => step.Index))
                Console.WriteLine(Line($"{board.Key + 1}.{step.Key + 1}", [.. step]));
            Console.WriteLine(Sum([.. board]));
        }

        Console.WriteLine("Normal journeys with the team that has just finished the board, Hard and Veteran ones with a team that has played all earlier ones; the tower comes last.");
        foreach (var board in plays.SelectMany(play => play.SideBoards).GroupBy(board => board.Name))
            Console.WriteLine(Line(board.Key, [.. board]));
    }

    private static CampaignRecord Play(int seed)
    {
        using var service = ServiceRig.Unchecked(seed);
        using var game = new GameRig(service: service);
        var bot = new EveningBot(game, seed) { FirstBoardToRehearse = sm_boards[0] - 1 };
        var places = game.Session.AdventureMapSettings.MapNodes.Take(sm_boards[^1]).Index().ToList();
        List<SideBoardRecord> sideBoards = [];
        SideBoardRecord Journey(int index, AdventureMapSettings.MapNode place, MapMode mode) =>
            bot.Rehearse($"{mode} {index + 1}", place.Levels[(int)mode].BoardTID);

        foreach (var (index, place) in places)
        {
            bot.PlayUntilOver(place.Levels[(int)MapMode.Campaign].BoardTID);
            if (index >= bot.FirstBoardToRehearse)
                sideBoards.Add(Journey(index, place, MapMode.Normal));
        }

        // Players who have finished the campaign play the journeys one after the other.
        var isWhole = sm_boards[^1] == int.MaxValue;
        foreach (var mode in new[] { MapMode.Normal, MapMode.Hard, MapMode.Veteran })
        {
            foreach (var (index, place) in places.Skip(bot.FirstBoardToRehearse))
            {
                if (mode > MapMode.Normal)
                    sideBoards.Add(Journey(index, place, mode));
                if (isWhole)
                    bot.PlayUntilOver(place.Levels[(int)mode].BoardTID);
            }
        }

        var tower = game.Session.TowerSettings;
        for (var floor = 0; floor < FLOORS && isWhole; floor += FLOORS_A_SECTION)
        {
            sideBoards.Add(bot.Rehearse($"Floor {floor + 1}", tower.BoardTIDs[0], floor));
            var top = floor + FLOORS_A_SECTION - 1;
            sideBoards.Add(bot.Rehearse($"Floor {top + 1}", tower.TopFloorBoardTIDs[0], top));
        }
        return new(bot.Steps.FindAll(step => step.Board >= bot.FirstBoardToRehearse), sideBoards);
    }

    public static string Line(string name, List<StepRecord> plays)
    {
        var fights = plays.SelectMany(play => play.Fights).ToList();
        var ordinary = fights.FindAll(fight => !fight.IsAtGate);
        var sides = plays.FindAll(play => play.FinishedSideQuest is not null);
        return string.Create(CultureInfo.InvariantCulture,
            $"{name,-6}{plays.Average(play => play.Throws),5:0.0}{plays.Average(play => play.HeroLevel),6:0.0}"
            + $"{plays.Average(play => play.Power),7:0}  {Cell(ordinary),-30}{Cell(fights.FindAll(fight => fight.IsAtGate)),-30}"
            + $"{(ordinary is [] ? null : ordinary.Average(fight => fight.Gold)),8:0}"
            + $"{plays.Average(play => play.Gold),7:0}{plays.Average(play => play.Tales),7:0}"
            + $"{(sides is [] ? null : 100.0 * sides.Count(play => play.FinishedSideQuest == true) / sides.Count),6:0}");
    }

    private static string Line(string name, List<SideBoardRecord> plays)
    {
        var fights = plays.SelectMany(play => play.Fights).ToList();
        return string.Create(CultureInfo.InvariantCulture,
            $"{name,-11}{plays.Average(play => play.HeroLevel),6:0.0}{plays.Average(play => play.Power),7:0}  "
            + $"{Cell(fights.FindAll(fight => !fight.IsAtGate)),-30}{Cell(fights.FindAll(fight => fight.IsAtGate))}");
    }

    private static string Cell(List<Rehearsal> fights)
    {
        if (fights is [])
            return "-";
        double Average(Func<Rehearsal, double> of) => fights.Average(of);
        return string.Create(CultureInfo.InvariantCulture,
            $"{Average(fight => fight.Auto.Turns):0}/{100 * Average(fight => fight.Auto.Won):0}/{Average(fight => fight.FoePower):0} "
            + $"+{100 * Average(fight => fight.ByHand.Won):0} "
            + $"{100 * Average(fight => fight.Auto.FallenBeforeTurn):0}/{100 * Average(fight => fight.Auto.FallenAtOnce):0}"
            + $"/{Average(fight => fight.Auto.Fallen):0.0}-{Average(fight => fight.ByHand.Fallen):0.0}");
    }

    private static string Sum(List<StepRecord> plays)
    {
        var hours = (double)plays.Sum(play => play.Throws) / THROWS_AN_HOUR;
        var ordinary = plays.SelectMany(play => play.Fights).Where(fight => !fight.IsAtGate).ToList();
        string Parts(Func<StepRecord, Dictionary<string, int>> sums) => string.Join(", ", plays.SelectMany(sums).GroupBy(part => part.Key)
            .Select(from => $"{from.Key} {from.Sum(part => part.Value) / hours:0}"));
        return string.Create(CultureInfo.InvariantCulture,
            $"= {plays[0].BoardName}: ordinary {Cell(ordinary)}; an hour {plays.Sum(play => play.FightsMet) / hours:0} fights, "
            + $"{plays.Sum(play => play.Gold) / hours:0} gold, {plays.Sum(play => play.Tales) / hours:0} tales; "
            + $"gold from {Parts(play => play.GoldFrom)}; tales from {Parts(play => play.TalesFrom)}; "
            + $"{(double)plays.Sum(play => play.CardsSeenBefore) / PLAYERS:0.#} of {plays.Sum(play => play.Cards) / PLAYERS} cards came twice");
    }
}
