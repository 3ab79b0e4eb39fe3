namespace MORV.Shared;

/// <summary>
/// Turns stats into the numbers of a battle. Service and game must get exactly the same bits, so the order of operations and every
/// conversion between single and double precision matter.
/// </summary>
public static class CombatEquations
{
    private const float PERCENT = 0.01f;

    /// <summary>Rounds as the rules require: to the nearest integer, and halves to the even one.</summary>
    public static int Round(float value) => (int)Math.Round((double)value);

    /// <summary>
    /// Compares the stat <paramref name="x"/> with <paramref name="c"/>, of which the fraction <paramref name="g"/> is ignored. The result
    /// is <paramref name="d"/> if they are equal. It approaches <paramref name="z"/> for a small and <paramref name="k"/> for a large
    /// <paramref name="x"/>, the faster the larger <paramref name="b"/> is.
    /// </summary>
    public static float StatCompete(float k, float z, float b, float x, float c, float d, float g)
    {
        var spread = d - z;
        var range = k - z;
        var odds = spread == 0 ? -1 : range / spread - 1;
        var result = range / (1 + odds * Power((1 - g) * c, b) * Power(x, -b)) + z;
        return float.IsNaN(result) ? 1 : result;
    }

    public static float DefMulti(CombatSettings settings, float casterStat, float targetDef, float ignoreDef) =>
        StatCompete(settings.m_defMultiMax, settings.m_defMultiMin, settings.m_defMultiGrowth, casterStat, targetDef, 1, ignoreDef);

    public static float Damage(
        CombatSettings settings, float offensive, float scalar, float casterStat, float targetDef, float ignoreDef, float roshambo,
        float diceDamage) =>
        diceDamage + offensive * scalar * DefMulti(settings, casterStat, targetDef, ignoreDef) * roshambo;

    public static float ResistChance(
        CombatSettings settings, CombatantInstance? caster, float accuracyBoost, CombatantInstance? target, float resistenceBoost) =>
        ResistChance(
            settings, (caster?.StatsContainer?.Accuracy ?? 0) + accuracyBoost,
            (target?.StatsContainer?.Resistence ?? 0) + resistenceBoost);

    public static float ResistChance(CombatSettings settings, float accuracy, float resistance) =>
        1 - StatCompete(1, settings.m_resistChanceZ, settings.m_resistChanceGrowth, accuracy, resistance,
            settings.m_resistChanceMatchPercent, 0);

    /// <param name="critBonusStat">The total damage of a critical hit in percent: 150 means one and a half times.</param>
    public static float CritDamageModifier(float currentDamage, float critBonusStat) => critBonusStat * PERCENT * currentDamage;

    public static float CritChance(float critChanceStat, float critChanceMod) => critChanceStat * critChanceMod * PERCENT;

    public static float Heal(float healStat, float scalar) => healStat * scalar;

    public static float Shielding(float baseShield, float scalar) => baseShield * scalar;

    /// <summary>Rises from <paramref name="z"/> to <paramref name="k"/>, and is halfway there at <paramref name="v"/>.</summary>
    [PublicAPI]
    public static float DiminishingReturns(float k, float z, float v, float b, float x) => z + (k - z) / (1 + Power(v, b) * Power(x, -b));

    public static int Initiative(CombatantInstance? fighter) => Round(fighter?.Speed ?? 0);

    public static int BuffCount(GameSession session, CombatantInstance? fighter) =>
        fighter?.CountAugmentsOfType(session.CombatSettings.m_buffDescriptorTID) ?? 0;

    public static float CasterBuffCountScaledDamage(
        GameSession session, CombatantInstance? caster, CombatantInstance? target, float percentage) =>
        BuffCount(session, caster) * percentage * (target?.MaxHealth ?? 0);

    public static float CasterTargetHealthDifferencePercentage(CombatantInstance? caster, CombatantInstance? target, float percentage) =>
        Math.Max(0, (target?.CurrentHealth ?? 0) - (caster?.CurrentHealth ?? 0)) * percentage;

    public static float SingleHitShieldDamagePercentage(SingleHitDamageData hit, float percentage) =>
        Math.Max(0, hit.ShieldDamage) * percentage;

    private static float Power(float value, float exponent) => (float)Math.Pow(value, exponent);
}
