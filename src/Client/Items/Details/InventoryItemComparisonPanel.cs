namespace MORV.Client;

/// <summary>
/// Shows side by side what is in the selected slot of the hero's sheet, and what has been picked to replace it. Each side has several details
/// panels, one for each kind and rarity with its own look.
/// </summary>
public abstract class InventoryItemComparisonPanel : Component
{
    [FromLayout] private readonly List<InventoryItemDetailsPanel> m_equippedItemDetailsPanels = [], m_replacementItemDetailsPanels = [];

    // Shown instead of a side that has no item.
    [FromLayout] private readonly Label m_noEquippedItem = null!, m_noReplacementItem = null!;

    private InventoryItemDetailsPanel? m_equippedItemDetails, m_replacementItemDetails;

    /// <summary>The entry that was last passed for either side.</summary>
    private InventoryItemEntry.EntryInitData? m_entry;

    /// <summary>The selected slot of the hero's sheet. Null if none is selected.</summary>
    public InventoryItemEntry.EntryInitData? SelectedCharacterSheetPanelItem => Library.SelectedSlot?.ToEntry();

    /// <summary>While items are being sold, the buttons are hidden: the orange one would put on what is meant to be sold.</summary>
    public bool IsSelling => Library.IsSelling;

    /// <summary>Whether an item that nobody wears fits the selected slot. Without a slot, any item can be picked.</summary>
    public bool HasSomethingToPick => Library.SelectedSlot is not { } slot
        || Session.ItemSaveDatas.Any(item => !item.IsEquipped && slot.Accepts(item));

    protected CharacterLibraryUI Library => Owner.GetAbove<CharacterLibraryUI>()!;

    /// <param name="entry">The selected slot, with its item.</param>
    public void SetEquippedItemDetails(InventoryItemEntry.EntryInitData? entry)
    {
        m_entry = entry;
        m_equippedItemDetails = Show(m_equippedItemDetailsPanels, entry);
        m_noEquippedItem.Owner.IsActive = m_equippedItemDetails is null;
        m_noEquippedItem.SetText(
            IsSelling ? "BAG_SELL_HINT" : Library.SelectedSlot is null ? "BAG_PICK_PLACE" : Session.LocSettings.Nothing);
    }

    /// <param name="entry">The item that has been picked. Nothing changes if it is the entry that was last passed for either side.</param>
    public void SetReplacementItemDetails(InventoryItemEntry.EntryInitData? entry)
    {
        if (entry is not null && entry == m_entry)
            return;
        m_entry = entry;
        m_replacementItemDetails = Show(m_replacementItemDetailsPanels, entry);
        m_noReplacementItem.Owner.IsActive = m_replacementItemDetails is null;
        m_noReplacementItem.SetText(IsSelling || HasSomethingToPick ? "BAG_NOTHING_PICKED" : "BAG_NOTHING_FITS_HERE");
    }

    /// <summary>Shows the item for the slot that is selected now.</summary>
    [PublicAPI]
    public void RefreshEquippedItemDetails() => Initialize(m_equippedItemDetails, m_equippedItemDetails?.SlotEntry);

    /// <inheritdoc cref="RefreshEquippedItemDetails"/>
    [PublicAPI]
    public virtual void RefreshReplacementItemDetails() => Initialize(m_replacementItemDetails, m_replacementItemDetails?.SlotEntry);

    /// <summary>Shows the current records of both items, after the player's items have changed.</summary>
    [PublicAPI]
    public void OnItemCacheUpdate()
    {
        ShowCurrentRecord(m_equippedItemDetails);
        ShowCurrentRecord(m_replacementItemDetails);
    }

    public void HideEquippedItemDetails() => ClearEquippedItemPanels();

    public void HideReplacementItemDetails() => ClearReplacementItemPanels();

    [PublicAPI]
    public bool HasActivePanels() => m_equippedItemDetails is not null || m_replacementItemDetails is not null;

    public void ClearPanels()
    {
        ClearEquippedItemPanels();
        ClearReplacementItemPanels();
    }

    public void ClearEquippedItemPanels()
    {
        m_equippedItemDetailsPanels.ForEach(panel => panel.Owner.IsActive = false);
        m_equippedItemDetails = null;
    }

    public void ClearReplacementItemPanels()
    {
        m_replacementItemDetailsPanels.ForEach(panel => panel.Owner.IsActive = false);
        m_replacementItemDetails = null;
    }

    /// <summary>Hides a details panel, and deselects its item.</summary>
    public virtual void HidePanel(InventoryItemDetailsPanel? detailsPanel)
    {
        if (detailsPanel is null)
            return;
        if (detailsPanel.SlotEntry?.SaveData?.InventoryID == m_entry?.SaveData?.InventoryID)
            m_entry = null;
        if (detailsPanel == m_equippedItemDetails)
        {
            HideEquippedItemDetails();
            Library.ResetCharacterSheetSelect();
        }
        else if (detailsPanel == m_replacementItemDetails)
        {
            HideReplacementItemDetails();
            Library.ResetInventoryPanelSelect();
        }
    }

    public void DeselectEquippedItem() => HidePanel(m_equippedItemDetails);

    /// <summary>Also deselects an item that has just been put on, and is no longer shown on this side.</summary>
    public void DeselectReplacementItem() => Library.ResetInventoryPanelSelect();

    public void SelectItemInInventory(string inventoryID) => Library.SelectItemInInventory(inventoryID);

    public void Initialize(InventoryItemDetailsPanel? panel, InventoryItemEntry.EntryInitData? entry)
    {
        var slot = SelectedCharacterSheetPanelItem;
        panel?.Initialize(
            entry, Library.Combatant, slot?.SlotIndex ?? MORVConsts.INVALID_INDEX, slot?.SlotInfo, slot?.SkillTID ?? tid.NULL);
    }

    protected override void OnDeactivated()
    {
        if (GameManager.ShuttingDown)
            return;
        ClearPanels();
        m_entry = null;
    }

    private static void ShowCurrentRecord(InventoryItemDetailsPanel? panel)
    {
        if (panel?.SlotEntry is not { SaveData: { } item } entry)
            return;
        panel.SetWithoutRefresh(entry.With(Session.GetItemSaveData(item.InventoryID)));
        panel.Refresh();
    }

    /// <summary>Shows the item in the panel that fits it best, and hides the other panels.</summary>
    /// <returns>Null without an item.</returns>
    private InventoryItemDetailsPanel? Show(List<InventoryItemDetailsPanel> panels, InventoryItemEntry.EntryInitData? entry)
    {
        if (entry?.SaveData is not { } item)
        {
            panels.ForEach(panel => panel.Owner.IsActive = false);
            return null;
        }

        var chosen = InventoryItemDetailsPanel.FindPanelOfCorrectRarity(panels, item.ItemTID);
        Initialize(chosen, entry);
        return chosen;
    }
}

/// <summary>Compares gear and amulets. A details panel finds the slot of its item itself.</summary>
public sealed class GearComparisonPanel : InventoryItemComparisonPanel
{
    public InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item) => Library.FindEquippableSlotForGear(item);
}

/// <summary>Compares dice.</summary>
public sealed class DiceComparisonPanel : InventoryItemComparisonPanel;
