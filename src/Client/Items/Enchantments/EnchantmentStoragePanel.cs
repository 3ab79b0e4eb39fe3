namespace MORV.Client;

/// <summary>The stored enchantments, the rarest first. One can be picked.</summary>
public sealed class EnchantmentStoragePanel : ItemStoragePanel
{
    /// <summary>Rows come and go as the list is scrolled, so it isn't the row.</summary>
    private InventoryItemTemplate? m_selectedEnchantment;

    protected override IComparer<StorageItemSaveData> Sorter { get; } = new RaritySorter();

    public override void ShowPanel(Type itemType)
    {
        m_selectedEnchantment = null;
        base.ShowPanel(itemType);
    }

    public override bool IsSelected(InventoryItemTemplate template) => m_selectedEnchantment == template;

    /// <summary>A second click puts it back.</summary>
    public override void HandleEntryClicked(StorageEntry entry)
    {
        var clicked = entry.GetTemplate();
        m_selectedEnchantment = clicked == m_selectedEnchantment ? null : clicked;
        Owner.All<StorageEntry>().ForEach(row => row.SetHighlighted(row.GetTemplate() is { } template && IsSelected(template)));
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
