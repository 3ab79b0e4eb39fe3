namespace MORV.Tests;

/// <summary>
/// Which hero level does each level of a dungeon need? Foes with four fifths of the team's power are nearly always beaten, and a player's
/// team grows along the campaign as the campaign's benchmark prints it. A dungeon's figures should rise evenly. Then players from several
/// points of the campaign fight the first fights of each place that is open to them. These fights should suit players who have only just
/// opened the place.
/// </summary>
public sealed class DungeonLevels : IBenchmark
{
    private const double ENEMY_SHARE = 0.8;

    private const int PLAYERS = 6, TRIES = 20;

    /// <summary>The first place opens after the second board.</summary>
    private static readonly int[] sm_boardsDone = [2, 3, 4, 5, 6, 7];

    /// <summary>The power of a team of five heroes with an average level of 0, and what each further level adds.</summary>
    private const double POWER_AT_START = 950, POWER_A_LEVEL = 147;

    public static double NeededHeroLevel(double enemyPower) => (enemyPower / ENEMY_SHARE - POWER_AT_START) / POWER_A_LEVEL;

    public static int EnemyPower(GameSession session, DungeonTemplate dungeon, int index)
    {
        var level = dungeon.GetDifficultyLevel(index, session.Loader)!;
        var setUp = CombatPhaseInitInfo.CreateDungeonInitInfo(
            session, dungeon, index, level, null, dungeon.CreateEncounterOwner(session, index));
        return setUp.EnemyTeam?.GetCombatTeam(session, setUp, 0, rng: null, includeDead: false)?.GetTeamPower(session) ?? 0;
    }

    public void Run()
    {
        var places = SideBySide.Play(GetType(), PLAYERS, seed => sm_boardsDone.SelectMany(boards => Fight(seed, boards)).ToList())
            .SelectMany(trials => trials).GroupBy(trial => trial.Fight).ToList();
        if (places is [])
            return;
        PrintLevels();
        Console.WriteLine("The foes' power as a percentage of the team's / fights won of 100 (on the stair, the percentage of the enemy's health taken),");
        Console.WriteLine($"after {string.Join(", ", sm_boardsDone)} boards:");
        foreach (var place in places)
        {
            var cells = sm_boardsDone.Select(boards => $"{Cell(place.Where(trial => trial.Boards == boards)),-15}");
            Console.WriteLine($"{place.Key,-24}{string.Concat(cells)}");
        }
    }

    private static string Cell(IEnumerable<Trial> trials) =>
        trials.ToList() is [_, ..] all ? $"{100 * all.Average(trial => trial.PowerShare):0} / {100 * all.Average(trial => trial.Won):0}{Taken(all)}" : "";

    private static string Taken(List<Trial> trials) =>
        trials.Average(trial => trial.Taken) is > 0 and var taken ? $" ({100 * taken:0})" : "";

    private static IEnumerable<Trial> Fight(int seed, int boards)
    {
        using var player = KeptPlayer.After(seed, boards);
        var session = player.Game.Session;
        foreach (var (name, setUp) in new FirstFights(player.Game, new(player.Game, seed)).All())
        {
            var fight = setUp();
            var foes = fight.EnemyTeam!.GetCombatTeam(session, fight, 0, rng: null, includeDead: false)!;
            var share = (double)foes.GetTeamPower(session) / fight.PlayerTeam!.GetTeamPower(session);
            var tries = Tries.Of(session, setUp, TRIES, null);
            yield return new(boards, name, share, tries.Won, tries.Taken);
        }
    }

    private static void PrintLevels()
    {
        var session = TestPlayer.New().Session;
        foreach (var dungeon in session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(session.Loader))
        {
            var needed = Enumerable.Range(0, dungeon.DifficultyLevelCount)
                .Select(index => FormattableString.Invariant($"{NeededHeroLevel(EnemyPower(session, dungeon, index)):0.0}"));
            Console.WriteLine($"{dungeon.name}: hero level {string.Join(' ', needed)}");
        }
    }

    private sealed record Trial(int Boards, string Fight, double PowerShare, double Won, double Taken);
}
