namespace MORV.Client;

/// <summary>Shows a hero's stats including what items add, and how they would change if one item replaced another.</summary>
public sealed class GearStatsPanel : Component
{
    [FromLayout, TemplateIDField] private readonly int m_statEntryTID;
    [FromLayout] private readonly CullToRect m_statEntriesList = null!;

    private readonly List<GearStatCullNodeData> m_statEntries = [];
    private CombatantInstance? m_hero;

    public void Show(CombatantInstance hero)
    {
        m_hero = hero;
        var stats = StatEntry.ListedStats.Select(stat => new GearPanelStatEntry.EntryInitData(stat.TID, hero.StatsContainer)).ToList();

        // PERF: keeps the rows, because most changes of the player's items don't affect this hero.
        if (stats.Select(ValuesOf).SequenceEqual(m_statEntries.Select(row => ValuesOf(row.Data))))
        {
            ClearStatsComparison();
            return;
        }

        DestroyStatEntries();
        foreach (var stat in stats)
        {
            m_statEntries.Add(new(stat, m_statEntryTID));
            m_statEntriesList.AddCullNode(m_statEntries[^1]);
        }
        m_statEntriesList.ForceCullCheck();
    }

    /// <param name="picked">If null, nothing is compared.</param>
    /// <param name="slot">The slot that would take the picked item, with its current item.</param>
    public void SetStatsComparison(InventoryItemEntry.EntryInitData? picked, InventoryItemEntry.EntryInitData? slot)
    {
        ClearStatsComparison();
        if (picked?.Instance is not { } replacement || slot is null)
            return;

        var lost = ModificationsOf(slot.Instance);
        var gained = ModificationsOf(replacement);
        foreach (var row in m_statEntries)
        {
            lost.FindAll(modification => modification.StatTID == row.Data.StatTID)
                .ForEach(modification => row.Data.SubtractFromDelta(modification.Modification));
            gained.FindAll(modification => modification.StatTID == row.Data.StatTID)
                .ForEach(modification => row.Data.AddToDelta(modification.Modification));
            if (row.Data.ComparisonDelta != 0)
                row.Refresh();
        }
    }

    public void ClearStatsComparison()
    {
        foreach (var row in m_statEntries.Where(row => row.Data.ComparisonDelta != 0))
        {
            row.Data.ResetComparison();
            row.Refresh();
        }
    }

    protected override void OnDeactivated() => DestroyStatEntries();

    private static (int StatTID, float BaseValue, float Value) ValuesOf(GearPanelStatEntry.EntryInitData stat) =>
        (stat.StatTID, stat.BaseValue, stat.Value);

    private List<StatModification> ModificationsOf(ItemInstance? item) => item?.CreatePreviewStatModifications(null, m_hero) ?? [];

    private void DestroyStatEntries()
    {
        m_statEntries.Clear();
        m_statEntriesList.Clear();
    }
}
