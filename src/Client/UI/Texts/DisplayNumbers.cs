using static MORV.Shared.StatTemplate.StatVariableType;

namespace MORV.Client;

/// <summary>
/// Rounds the game's exact values to the numbers that the player sees. All screens use these methods, so that a number is the same
/// everywhere.
/// </summary>
public static class DisplayNumbers
{
    /// <summary>Compensates for floating-point errors. Otherwise 1.05 would become 104 %, and a difference of 30 would become 29.</summary>
    private const float ROUNDING_SLACK = 0.001f;

    /// <summary>The smallest filled part of a health bar that is still visible.</summary>
    private const float MIN_FILL = 0.05f;

    /// <summary>Returns a stat as its text shows it. Health is rounded as in battle, so that lists and health bars agree.</summary>
    public static float OfStat(StatTemplate? stat, float value) =>
        stat is not null && stat.TID == GameManager.Session.CombatSettings.m_maxHealthStatTID
            ? CombatEquations.Round(value)
            : OfStat(stat?.m_statType ?? IntStat, value);

    /// <summary>Returns a stat of this type as its text shows it. Fractions become a percentage from 0 to 100.</summary>
    public static float OfStat(StatTemplate.StatVariableType type, float value) => type switch
    {
        FloatStat => CutOff(value * 100),
        IntStat or Percentage0_100Stat => CutOff(value),
        _ => value * 100,
    };

    /// <summary>Returns the change of a stat as its text shows it. Calculated from the rounded values, so that the sum is correct.</summary>
    public static float ChangeOfStat(StatTemplate? stat, float before, float after) => OfStat(stat, after) - OfStat(stat, before);

    /// <summary>Returns how much a basic die face adds to an attack, as a whole number.</summary>
    /// <param name="progress">The progress to assume. If null, the die's own.</param>
    public static int OfFace(ItemInstance die, DieFaceDescriptor face, ProgressionSaveData? progress = null) =>
        CombatEquations.Round(die.Die!.GetFaceTypeValue(die, face.TID, progress));

    /// <param name="left">The remaining health, from 0 to 1.</param>
    /// <returns>The health in percent. 0 only if the fighter is dead, and 100 only if it is unhurt.</returns>
    public static int HealthPercent(float left) =>
        left <= 0 ? 0 : left >= 1 ? 100 : Math.Clamp(CombatEquations.Round(left * 100), 1, 99);

    /// <summary>Returns the health points with which the fighter would start a battle.</summary>
    /// <inheritdoc cref="HealthPercent"/>
    public static int Health(float left, int most) => (int)MathF.Ceiling(left * most);

    /// <summary>Returns how full the health bar is. It is never empty while the fighter is alive.</summary>
    /// <inheritdoc cref="HealthPercent"/>
    public static float HealthBar(float left) => left > 0 ? Math.Max(left, MIN_FILL) : 0;

    /// <summary>Cuts off the decimals.</summary>
    public static float CutOff(float value) => MathF.Truncate(value + Math.Sign(value) * ROUNDING_SLACK);
}
