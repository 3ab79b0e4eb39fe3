using static MORV.Shared.StatTemplate.StatVariableType;

namespace MORV.Client;

/// <summary>
/// The numbers that the player reads in place of the game's finer ones. Every screen takes them from here, so that a figure
/// reads the same wherever it stands.
/// </summary>
public static class DisplayNumbers
{
    /// <summary>Keeps 1.05 from becoming 104 hundredths, and what is left of 30 without gear from becoming 29.</summary>
    private const float ROUNDING_SLACK = 0.001f;

    /// <summary>Of a health bar: less could not be seen.</summary>
    private const float MIN_FILL = 0.05f;

    /// <summary>A stat for its text. Health is rounded as in a battle, so that a list never contradicts the health bar.</summary>
    public static float OfStat(StatTemplate? stat, float value) =>
        stat is not null && stat.TID == GameManager.Session.CombatSettings.m_maxHealthStatTID
            ? CombatEquations.Round(value)
            : OfStat(stat?.m_statType ?? IntStat, value);

    /// <summary>For the text of such stats, which takes a percentage from 0 to 100.</summary>
    public static float OfStat(StatTemplate.StatVariableType type, float value) => type switch
    {
        FloatStat => CutOff(value * 100),
        IntStat or Percentage0_100Stat => CutOff(value),
        _ => value * 100,
    };

    /// <summary>By how much the written stat changes, so that what is added comes to the new sum.</summary>
    public static float ChangeOfStat(StatTemplate? stat, float before, float after) => OfStat(stat, after) - OfStat(stat, before);

    /// <summary>What a basic face adds to a blow, to the point.</summary>
    /// <param name="progress">Null: the die's own.</param>
    public static int OfFace(ItemInstance die, DieFaceDescriptor face, ProgressionSaveData? progress = null) =>
        CombatEquations.Round(die.Die!.GetFaceTypeValue(die, face.TID, progress));

    /// <summary>What a locket adds: a level often gives less than a whole percent, so a decimal stays.</summary>
    /// <param name="part">Of one.</param>
    public static float OfBonus(float part) => CutOff(part * 1000) / 10;

    /// <param name="left">Of all health, from 0 to 1.</param>
    /// <returns>From 0 to 100: only the fallen have nothing left, and only the unhurt have all.</returns>
    public static int HealthPercent(float left) =>
        left <= 0 ? 0 : left >= 1 ? 100 : Math.Clamp(CombatEquations.Round(left * 100), 1, 99);

    /// <summary>So much health a fight would begin with.</summary>
    /// <inheritdoc cref="HealthPercent"/>
    public static int Health(float left, int most) => (int)MathF.Ceiling(left * most);

    /// <summary>How full the bar is: whoever stands has something in it.</summary>
    /// <inheritdoc cref="HealthPercent"/>
    public static float HealthBar(float left) => left > 0 ? Math.Max(left, MIN_FILL) : 0;

    /// <summary>Without what is less than one.</summary>
    public static float CutOff(float value) => MathF.Truncate(value + Math.Sign(value) * ROUNDING_SLACK);
}
