namespace MORV.Client;

/// <summary>What the figures of both sides promise. The benchmark PromisedFights measures whether they keep it.</summary>
internal static class Odds
{
    // Shares of the player's power: up to the first a fight is always won, and seldom costs a hero; above the second no plan helps.
    public const float EASY = 0.7f, HOPELESS = 1.2f;

    /// <summary>Each text holds up to its share of the player's power.</summary>
    private static readonly (float Share, string Text)[] sm_promises =
        [(EASY, "TEAM_ODDS_EASY"), (0.95f, "TEAM_ODDS_GOOD"), (1.05f, "TEAM_ODDS_EVEN"), (HOPELESS, "TEAM_ODDS_BAD"), (float.MaxValue, "TEAM_ODDS_HOPELESS")];

    /// <summary>Up to the first share automatic play fells that enemy in 19 fights of 20, up to the second one who aims at it in most.</summary>
    private static readonly (float Share, string Text)[] sm_steps =
        [(0.15f, "TEAM_ODDS_STEP_GOOD"), (0.6f, "TEAM_ODDS_STEP_EVEN"), (float.MaxValue, "TEAM_ODDS_STEP_BAD")];

    /// <summary>With half its health a side fights like one of three quarters of its power.</summary>
    public static float StrengthOf(CombatantSaveData fighter, int power) => power * (1 + fighter.HealthLeft) / 2;

    public static string Describe(float power, float enemyPower) =>
        Array.Find(sm_promises, promise => enemyPower <= promise.Share * power).Text;

    /// <summary>On the guild's ziggurat only one enemy counts. The stronger all are, the sooner the fight ends, and the less of it is taken.</summary>
    /// <param name="chiefPower">What that enemy has left of its power, by its health.</param>
    public static string DescribeStep(float power, float enemyPower, float chiefPower) =>
        Array.Find(sm_steps, promise => chiefPower * enemyPower <= promise.Share * power * power).Text;
}
