namespace MORV.Client;

/// <summary>How much an item adds to a stat, as the player reads it.</summary>
/// <param name="Unit">Written after the amount.</param>
public readonly record struct ItemLine(float Amount, string Unit)
{
    public string Text => Write(Amount) + Unit;

    /// <summary>The percent sign, after a narrow space in languages that use one.</summary>
    private static string PercentSign => Locale.Instance.NumberFormat.PercentPositivePattern == 0 ? "\u202F%" : "%";

    public static ItemLine Of(StatTemplate stat, float value) => stat.m_statType switch
    {
        StatTemplate.StatVariableType.Percentage0_100Stat => new(Round(value), PercentSign),
        StatTemplate.StatVariableType.IntStat => new(Round(value), ""),
        _ => new(Round(value * 100), PercentSign),
    };

    public static string Write(float amount) => Round(amount).ToString("#,0.#", Locale.Instance.NumberFormat);

    /// <summary>
    /// Keeps one decimal of amounts below 100, because a level often adds less than a whole point. Further decimals are cut off, not
    /// rounded, as in a hero's stats: otherwise an item that promises 4 here might add only 3 there.
    /// </summary>
    private static float Round(float amount) => Math.Abs(amount) < 100 ? DisplayNumbers.CutOff(amount * 10) / 10 : DisplayNumbers.CutOff(amount);
}
