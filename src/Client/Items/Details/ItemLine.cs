namespace MORV.Client;

/// <summary>One thing that there is to say about an item: a stat, a kind of face, a bonus. Lines of one subject are compared.</summary>
/// <param name="Amount">Null: it can't be counted, or not yet.</param>
public sealed record ItemLine(int SubjectTID, int IconTID, LocalizationText? Name, Func<string> Words, float? Amount = null)
{
    public string Text => Words();

    /// <summary>It has no effect yet, or none on this hero.</summary>
    public bool IsDormant { get; init; }

    /// <summary>Stands after its amounts.</summary>
    public string Unit { get; init; } = "";

    /// <summary>With a narrow space before it, where the language has one.</summary>
    private static string PercentSign => Locale.Instance.NumberFormat.PercentPositivePattern == 0 ? "\u202F%" : "%";

    /// <param name="wearer">Null: anybody.</param>
    public static List<ItemLine> Of(ItemSaveData? item, CombatantSaveData? wearer = null) =>
        [.. OnScreen.Of<IItemDetails>(item?.Template.m_subType)?.Describe(item!, wearer) ?? []];

    /// <summary>A stat that an item gives.</summary>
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
    /// A level often gives less than a whole point, so amounts keep a decimal as long as it counts. The rest is cut off as in a hero's
    /// stats: what promises 4 here must not add 3 there.
    /// </summary>
    private static float Round(float amount) => Math.Abs(amount) < 100 ? DisplayNumbers.CutOff(amount * 10) / 10 : DisplayNumbers.CutOff(amount);
}

/// <summary>The screen half of a kind of item.</summary>
public interface IItemDetails
{
    IEnumerable<ItemLine> Describe(ItemSaveData item, CombatantSaveData? wearer);
}
