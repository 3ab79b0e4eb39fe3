namespace MORV.Client;

/// <summary>Describes the odds of a fight by the power of both teams. The benchmark PromisedFights checks whether they hold.</summary>
internal static class Odds
{
    // Ratios of the enemies' power to the player's. Below the first, a fight is always won and seldom costs a hero; above the second, no
    // tactics help.
    public const float EASY = 0.7f, HOPELESS = 1.2f;

    /// <summary>Each text applies up to its ratio of the enemies' power to the player's.</summary>
    private static readonly (float Share, string Text)[] sm_promises =
        [(EASY, "TEAM_ODDS_EASY"), (0.95f, "TEAM_ODDS_GOOD"), (1.05f, "TEAM_ODDS_EVEN"), (HOPELESS, "TEAM_ODDS_BAD"), (float.MaxValue, "TEAM_ODDS_HOPELESS")];

    /// <summary>
    /// The texts for the guild's ziggurat, where one enemy has to be defeated: see <see cref="DescribeStep"/>. Up to the first ratio,
    /// auto-play defeats that enemy in 19 of 20 fights; up to the second, a player who targets it does so in most.
    /// </summary>
    private static readonly (float Share, string Text)[] sm_steps =
        [(0.15f, "TEAM_ODDS_STEP_GOOD"), (0.6f, "TEAM_ODDS_STEP_EVEN"), (float.MaxValue, "TEAM_ODDS_STEP_BAD")];

    /// <summary>Returns the fighter's power reduced by its wounds. With half its health left, it counts three quarters.</summary>
    public static float StrengthOf(CombatantSaveData fighter, int power) => power * (1 + fighter.HealthLeft) / 2;

    public static string Describe(float power, float enemyPower) =>
        Array.Find(sm_promises, promise => enemyPower <= promise.Share * power).Text;

    /// <summary>
    /// Describes the odds on the guild's ziggurat, where only one enemy has to be defeated. The stronger its team is, the sooner the fight
    /// ends, and the less damage that enemy takes.
    /// </summary>
    /// <param name="chiefPower">That enemy's power, reduced by its wounds.</param>
    public static string DescribeStep(float power, float enemyPower, float chiefPower) =>
        Array.Find(sm_steps, promise => chiefPower * enemyPower <= promise.Share * power * power).Text;
}
