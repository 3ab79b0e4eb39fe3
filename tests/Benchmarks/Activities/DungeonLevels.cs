namespace MORV.Tests;

/// <summary>
/// Which hero level does each level of a dungeon need? Foes of four fifths of the team's power are nearly always beaten, and a player's
/// team grows along the campaign as the benchmark of the campaign prints it. A dungeon's figures should rise evenly.
/// </summary>
public sealed class DungeonLevels : IBenchmark
{
    private const double ENEMY_SHARE = 0.8;

    /// <summary>The power of a team of five whose heroes average level 0, and what each further level adds.</summary>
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
        var session = TestPlayer.New().Session;
        foreach (var dungeon in session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(session.Loader))
        {
            var needed = Enumerable.Range(0, dungeon.DifficultyLevelCount)
                .Select(index => FormattableString.Invariant($"{NeededHeroLevel(EnemyPower(session, dungeon, index)):0.0}"));
            Console.WriteLine($"{dungeon.name}: hero level {string.Join(' ', needed)}");
        }
    }
}
