namespace MORV.Client;

/// <summary>Compares gear and amulets. A toggle shows how the swap would change the hero's own stats.</summary>
public sealed class GearComparisonPanel : InventoryItemComparisonPanel
{
    private readonly GearStatsPanel m_heroStats = null!;
    private readonly SceneObject m_itemStats = null!;
    private readonly Toggle m_heroStatsToggle = null!;
    private readonly TooltipArea m_nothingBetterTooltip = null!;

    public InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item) => Bag?.FindEquippableSlotForGear(item);

    /// <summary>Passes no slot, because the details panel finds it itself.</summary>
    public override void RefreshReplacementItemDetails() => RefreshReplacementItemDetails(slot: null);

    public override void HidePanel(InventoryItemDetailsPanel? detailsPanel)
    {
        if (detailsPanel is not null && detailsPanel == ReplacementItemDetails)
            m_heroStats.ClearStatsComparison();
        base.HidePanel(detailsPanel);
    }

    public override void RefreshComparison()
    {
        base.RefreshComparison();
        m_heroStats.Owner.IsActive = m_heroStatsToggle.IsOn;
        m_itemStats.IsActive = !m_heroStatsToggle.IsOn;
        if (!m_heroStatsToggle.IsOn || Bag is not { Combatant: { } hero } bag)
            return;
        m_heroStats.Show(hero);
        m_heroStats.SetStatsComparison(ReplacementItemDetails?.SlotEntry, bag.SelectedSlot);
    }

    private void OnHeroStatsToggled() => RefreshComparison();

    private void OnAutoEquipClicked() => Bag?.RequestAutoEquip(m_nothingBetterTooltip);
}

/// <summary>Compares dice.</summary>
public sealed class DiceComparisonPanel : InventoryItemComparisonPanel;
