namespace MORV.Client;

// The bag as the parent of its two inventory lists.
public sealed partial class BagUI
{
    /// <summary>Null if the bag was opened for all heroes, because then the lists treat all items alike.</summary>
    CombatantInstance? InventoryPanel.IInventoryPanelParent.Combatant => m_isForOneHero ? Combatant : null;

    public string InvItemUIMarker => "CharacterLibrary";

    public InventoryItemEntry.AlertGroupID AlertGroup => InventoryItemEntry.AlertGroupID.InventorySlot;

    public bool IsItemMaxLevel => true;

    public void OnInventoryPanelClosed(InventoryPanel panel) => OnCloseClicked();

    /// <summary>Returns the selected slot if it takes the item, otherwise the hero's first slot that does.</summary>
    public InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item) =>
        (m_slot?.Accepts(item) == true ? m_slot : HeroSlot.GearOf(Hero).Find(slot => slot.Accepts(item)))?.ToEntry();

    public void InventoryModeChanged(InventoryPanel.InventoryMode mode)
    {
        if (!IsLive)
            return;
        if (mode == InventoryPanel.InventoryMode.Sell)
            TurnTo(Page.Sell);
        else if (m_page == Page.Sell)
            TurnTo(Page.Slots);
    }

    /// <summary>Opens the filter, and deselects the picked item, whose comparison would cover it.</summary>
    public void OpenInventoryFilterPanel()
    {
        m_slot = null;
        Inventory.SetSingleSelectedEntry(null, notify: false);
        TurnTo(Page.Filter);
    }

    public void CloseInventoryFilterPanels() => TurnTo(Page.Slots);

    public void ApplyInventoryFilter() =>
        Inventory.ApplyItemFilter(Filter.ShouldDisplayItem, Filter.IsInUse ? "BAG_FILTER_HIDES_ALL" : "BAG_ALL_IN_USE");

    public void OpenInventoryStoragePanel()
    {
        m_slot = null;
        Inventory.SetSingleSelectedEntry(null, notify: false);
        TurnTo(Page.Storage);
    }

    public void CloseInventoryStoragePanel()
    {
        if (IsLive && m_page == Page.Storage)
            TurnTo(Page.Slots);
    }

    public void SellRequested()
    {
        var items = Session.ItemsSaveData.GetItemSaveDatas([.. m_gearInventory.SellingItems, .. m_diceInventory.SellingItems]);
        if (items.Count > 0)
            ItemRequests.Sell(items, OnSold);
    }

    public void SellCanceled() => Inventory.SetMode(InventoryPanel.InventoryMode.View);

    private void OnSold()
    {
        if (!IsLive)
        {
            SKUTravel.StartTravel(AccountingHelpers.SELL_ITEMS, null);
            return;
        }
        Inventory.SellComplete();
        m_sellPanel.SellComplete();
        m_sellPanel.SellSelectionChanged(null);
    }

    private void SellSelectionChanged() => m_sellPanel.SellSelectionChanged(Inventory.SortedData);

    /// <summary>Switches the page on the right. Leaves selling, the filter or the storage, and enables their buttons again.</summary>
    private void TurnTo(Page page)
    {
        var leavesStorage = m_page == Page.Storage && page != Page.Storage;
        if (m_page == Page.Sell && page != Page.Sell)
        {
            // The item picked last was meant for selling, not for wearing.
            m_slot = null;
            Inventory.SetSingleSelectedEntry(null, notify: false);
        }
        m_page = page;
        if (leavesStorage)
            m_storagePanel.OnClose();
        if (page != Page.Sell)
            Inventory.SetMode(InventoryPanel.InventoryMode.View);

        // Selling uses the filter if it is open, because only the filter can list items that are being worn.
        var filters = page == Page.Filter || (page == Page.Sell && Filter.IsLive);
        m_filterPage.IsActive = true; // otherwise the panel isn't live, and would keep its toggles
        m_gearFilterPanel.Activate(filters && !ShowsDice);
        m_diceFilterPanel.Activate(filters && ShowsDice);
        m_filterPage.IsActive = filters;
        foreach (var inventory in (InventoryPanel[])[m_gearInventory, m_diceInventory])
        {
            inventory.SetFilterButton(page != Page.Filter);
            inventory.SetStorageButton(page != Page.Storage);
        }
        RefreshPage();
    }
}
