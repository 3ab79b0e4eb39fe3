namespace MORV.Client;

/// <summary>The stored enchantments, the rarest first. One can be picked.</summary>
public sealed class EnchantmentStoragePanel : ItemStoragePanel
{
    private StorageEntry? m_selectedEntry;

    /// <summary>The row may have gone back to its pool since.</summary>
    private InventoryItemTemplate? m_selectedEnchantment;

    protected override IComparer<StorageItemSaveData> Sorter { get; } = new RaritySorter();

    public override void ShowPanel(Type itemType)
    {
        (m_selectedEntry, m_selectedEnchantment) = (null, null);
        base.ShowPanel(itemType);
    }

    public override bool IsSelected(InventoryItemTemplate template) => m_selectedEnchantment == template;

    /// <summary>A second click puts it back.</summary>
    public override void HandleEntryClicked(StorageEntry entry)
    {
        m_selectedEntry?.SetHighlighted(false);
        var clicked = entry.GetTemplate();
        m_selectedEnchantment = clicked == m_selectedEnchantment ? null : clicked;
        m_selectedEntry = m_selectedEnchantment is null ? null : entry;
        m_selectedEntry?.SetHighlighted(true);
        Owner.GetAbove<AmuletEnchantUI>()?.HandleEntryClicked(m_selectedEnchantment);
    }

    /// <summary>The rarest first; what can't be told any more stands before all.</summary>
    public sealed class RaritySorter : IComparer<StorageItemSaveData>, IComparer<InventoryItemTemplate>
    {
        public int Compare(StorageItemSaveData? left, StorageItemSaveData? right) =>
            Compare(left?.GetTemplate(Session), right?.GetTemplate(Session));

        public int Compare(InventoryItemTemplate? left, InventoryItemTemplate? right) => KeyOf(right).CompareTo(KeyOf(left));

        private static (int Rarity, int TID) KeyOf(InventoryItemTemplate? template) =>
            template?.GetRarityDescriptor(Session) is { } rarity ? (rarity.SortPriority, template.TID) : (int.MaxValue, 0);
    }
}
