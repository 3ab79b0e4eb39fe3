namespace MORV.Client;

// What the bag does for its two inventories.
public sealed partial class BagUI
{
    /// <summary>Opened for all, it shows every hero's things alike.</summary>
    CombatantInstance? InventoryPanel.IInventoryPanelParent.Combatant => m_isForOneHero ? Combatant : null;

    public string InvItemUIMarker => "CharacterLibrary";

    public InventoryItemEntry.AlertGroupID AlertGroup => InventoryItemEntry.AlertGroupID.InventorySlot;

    public bool IsItemMaxLevel => true;

    public void OnInventoryPanelClosed(InventoryPanel panel) => OnCloseClicked();

    /// <summary>The slot that is chosen, if it takes the item; else the first of the hero that does.</summary>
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

    /// <summary>What is picked is put back, so that the filter can be seen.</summary>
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

    /// <summary>Leaves the sale, the filter or the storage behind, and frees their buttons.</summary>
    private void TurnTo(Page page)
    {
        var leavesStorage = m_page == Page.Storage && page != Page.Storage;
        if (m_page == Page.Sell && page != Page.Sell)
        {
            // What was picked last was to be sold, not to be worn.
            m_slot = null;
            Inventory.SetSingleSelectedEntry(null, notify: false);
        }
        m_page = page;
        if (leavesStorage)
            m_storagePanel.OnClose();
        if (page != Page.Sell)
            Inventory.SetMode(InventoryPanel.InventoryMode.View);

        // A sale begins with what the filter shows: only so can worn pieces be sold.
        var filters = page == Page.Filter || (page == Page.Sell && Filter.IsLive);
        m_filterPage.IsActive = true; // a panel that isn't live would keep its switches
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
