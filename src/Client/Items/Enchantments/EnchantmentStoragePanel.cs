namespace MORV.Client;

/// <summary>Lists the stored enchantments, the rarest first. One of them can be selected.</summary>
public sealed class EnchantmentStoragePanel : ItemStoragePanel
{
    /// <summary>The template is kept instead of the row, because rows are recycled while the list is scrolled.</summary>
    private InventoryItemTemplate? m_selectedEnchantment;

    protected override IComparer<StorageItemSaveData> Sorter { get; } = new RaritySorter();

    public override void ShowPanel(Type itemType)
    {
        m_selectedEnchantment = null;
        base.ShowPanel(itemType);
    }

    public override bool IsSelected(InventoryItemTemplate template) => m_selectedEnchantment == template;

    /// <summary>Selects an enchantment. A second click deselects it.</summary>
    public override void HandleEntryClicked(StorageEntry entry)
    {
        AudioManager.PlaySound("select");
        var clicked = entry.GetTemplate();
        m_selectedEnchantment = clicked == m_selectedEnchantment ? null : clicked;
        Owner.All<StorageEntry>().ForEach(row => row.SetHighlighted(row.GetTemplate() is { } template && IsSelected(template)));
        Owner.GetAbove<AmuletEnchantUI>()?.HandleEntryClicked(m_selectedEnchantment);
    }

    /// <summary>Sorts the rarest first. Items without a known rarity come before all others.</summary>
    public sealed class RaritySorter : IComparer<StorageItemSaveData>, IComparer<InventoryItemTemplate>
    {
        public int Compare(StorageItemSaveData? left, StorageItemSaveData? right) =>
            Compare(left?.GetTemplate(Session), right?.GetTemplate(Session));

        public int Compare(InventoryItemTemplate? left, InventoryItemTemplate? right) => KeyOf(right).CompareTo(KeyOf(left));

        private static (int Rarity, int TID) KeyOf(InventoryItemTemplate? template) =>
            template?.GetRarityDescriptor(Session) is { } rarity ? (rarity.SortPriority, template.TID) : (int.MaxValue, 0);
    }
}
