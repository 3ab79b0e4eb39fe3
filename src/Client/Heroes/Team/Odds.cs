namespace MORV.Client;

/// <summary>What the figures of both sides promise. The benchmark PromisedFights measures whether they keep it.</summary>
internal static class Odds
{
    // Shares of the player's power: up to the first a fight is always won, and seldom costs a hero; above the second no plan helps.
    public const float EASY = 0.7f, HOPELESS = 1.2f;

    /// <summary>Each text holds up to its share of the player's power.</summary>
    private static readonly (float Share, string Text)[] sm_promises =
        [(EASY, "TEAM_ODDS_EASY"), (0.95f, "TEAM_ODDS_GOOD"), (1.05f, "TEAM_ODDS_EVEN"), (HOPELESS, "TEAM_ODDS_BAD"), (float.MaxValue, "TEAM_ODDS_HOPELESS")];

    /// <summary>With half its health a side fights like one of three quarters of its power.</summary>
    public static float StrengthOf(CombatantSaveData fighter, int power) => power * (1 + fighter.HealthLeft) / 2;

    public static string Describe(float power, float enemyPower) =>
        Array.Find(sm_promises, promise => enemyPower <= promise.Share * power).Text;
}
