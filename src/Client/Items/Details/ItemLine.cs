namespace MORV.Client;

/// <summary>A line that describes an item: a stat, a kind of die face, or a bonus. Lines of two items about the same subject are compared.</summary>
/// <param name="Amount">Null if there is no number to compare, or not yet.</param>
public sealed record ItemLine(int SubjectTID, int IconTID, LocalizationText? Name, Func<string> Words, float? Amount = null)
{
    public string Text => Words();

    /// <summary>Whether the line has no effect yet, or none on this hero.</summary>
    public bool IsDormant { get; init; }

    /// <summary>The unit, which is written after the amounts.</summary>
    public string Unit { get; init; } = "";

    /// <summary>The percent sign, after a narrow space in languages that use one.</summary>
    private static string PercentSign => Locale.Instance.NumberFormat.PercentPositivePattern == 0 ? "\u202F%" : "%";

    /// <param name="wearer">Null if any hero may wear it.</param>
    public static List<ItemLine> Of(ItemSaveData? item, CombatantSaveData? wearer = null) =>
        [.. OnScreen.Of<IItemDetails>(item?.Template.m_subType)?.Describe(item!, wearer) ?? []];

    /// <summary>Creates the line for a stat that an item adds to.</summary>
    public static ItemLine Of(StatTemplate stat, float value) => stat.m_statType switch
    {
        StatTemplate.StatVariableType.Percentage0_100Stat => Counting(stat, value, PercentSign),
        StatTemplate.StatVariableType.IntStat => Counting(stat, value),
        _ => Counting(stat, value * 100, PercentSign),
    };

    public static ItemLine Counting(DescriptorTemplate subject, float amount, string unit = "") =>
        new(subject.TID, subject.UISpriteTID, subject.DisplayName, () => Write(amount) + unit, Round(amount)) { Unit = unit };

    public static ItemLine Saying(DescriptorTemplate subject, LocalizationText text, MadlibBlock? values = null) =>
        new(subject.TID, subject.UISpriteTID, subject.DisplayName, () => text.GetStringWithFormat(values));

    public static string Write(float amount) => Round(amount).ToString("#,0.#", Locale.Instance.NumberFormat);

    /// <summary>
    /// Keeps one decimal of amounts below 100, because a level often adds less than a whole point. Further decimals are cut off, not
    /// rounded, as in a hero's stats: otherwise an item that promises 4 here might add only 3 there.
    /// </summary>
    private static float Round(float amount) => Math.Abs(amount) < 100 ? DisplayNumbers.CutOff(amount * 10) / 10 : DisplayNumbers.CutOff(amount);
}

/// <summary>The client's part of an item type, which describes its items.</summary>
public interface IItemDetails
{
    IEnumerable<ItemLine> Describe(ItemSaveData item, CombatantSaveData? wearer);
}
