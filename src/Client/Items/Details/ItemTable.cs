namespace MORV.Client;

/// <summary>A table that compares two items line by line: worn and picked, or before and after an upgrade.</summary>
public sealed class ItemTable : Component
{
    private readonly int m_rowTID;
    private readonly EntryListElement m_rows = null!;
    private readonly ItemTableRow m_powerRow = null!;

    /// <summary>Shows both items. A side without an item stays blank.</summary>
    public void Show(ItemSaveData? left, ItemSaveData? right, CombatantSaveData? wearer = null)
    {
        var before = ItemLine.Of(left, wearer);
        var after = ItemLine.Of(right, wearer);
        var compares = left is not null && right is not null;
        m_powerRow.Owner.IsActive = (right ?? left) is { Instanced: true };
        m_powerRow.Show(PowerOf(left), PowerOf(right), compares);
        m_rows.ClearEntries();

        // Lines without effect on either item come last.
        foreach (var line in after.Concat(before).OrderBy(line => line.IsDormant).DistinctBy(line => line.SubjectTID))
        {
            m_rows.AddEntry<ItemTableRow>(m_rowTID)!.Show(
                before.Find(it => it.SubjectTID == line.SubjectTID), after.Find(it => it.SubjectTID == line.SubjectTID), compares);
        }
    }

    private static ItemLine? PowerOf(ItemSaveData? item) =>
        item is null ? null : new(Session.CombatSettings.m_powerRatingStatTID, 0, null, () => ItemLine.Write(item.Power), item.Power);
}

/// <summary>One subject of an <see cref="ItemTable"/>.</summary>
public sealed class ItemTableRow : Component
{
    private readonly Image? m_icon;
    private readonly Label? m_subject, m_leftAmount, m_leftWords, m_rightWords, m_rightWordsBesideChange, m_change;
    private readonly Label m_rightAmount = null!;
    private readonly TooltipArea m_tooltip = null!;

    public void Show(ItemLine? left, ItemLine? right, bool compares)
    {
        var line = right ?? left;
        m_icon?.ApplySprite(line!.IconTID);
        m_subject.SetText(line?.Name);
        var subject = Session.Loader.LoadAsset<DescriptorTemplate>(line?.SubjectTID ?? tid.NULL);
        m_tooltip.Describe(subject?.DisplayName, subject?.Description);
        m_tooltip.Madlibs.AddWords("DESC", () => EffectGlossary.WithExplanations(subject?.Description?.Text));
        m_subject?.Color = Theme.Color(left is { IsDormant: false } || right is { IsDormant: false } ? "cream" : "creamFaint");
        Write(left, m_leftAmount, m_leftWords, compares);

        var isKnown = right is null or { Amount: not null } or { IsDormant: true };
        var change = compares && isKnown ? (right?.Amount ?? 0) - (left?.Amount ?? 0) : 0;
        var (words, unused) = change == 0 ? (m_rightWords, m_rightWordsBesideChange) : (m_rightWordsBesideChange, m_rightWords);
        unused.SetWords(() => "");
        Write(right, m_rightAmount, words, compares);
        m_change.SetWords(() => change == 0 ? "" : $"{(change > 0 ? '▲' : '▼')} {ItemLine.Write(Math.Abs(change))}{line!.Unit}");
        m_change?.Color = Theme.Color(change > 0 ? "heal" : "health");
    }

    private static void Write(ItemLine? line, Label? amount, Label? words, bool compares)
    {
        amount.SetWords(() => line is { Amount: not null } ? line.Text : line is null && compares ? "–" : "");
        words.SetWords(() => line is { Amount: null } ? line.Text : "");
        words?.Color = Theme.Color(line is { IsDormant: true } ? "creamFaint" : "cream");
    }
}
