namespace MORV.Client;

// The player's gear or dice. They take the place of the hero's figure while a slot is selected on the sheet.
public partial class CharacterLibraryUI : InventoryPanel.IInventoryPanelParent
{
    /// <summary>Everything that the items take the place of. This and the following are null on screens without a sheet.</summary>
    [FromLayout] private readonly SceneObject? m_besideSheet;

    [FromLayout] private readonly SceneObject? m_itemsView;
    [FromLayout] private readonly GearInventoryPanel? m_gearInventory;
    [FromLayout] private readonly DiceInventoryPanel? m_diceInventory;
    [FromLayout] private readonly GearComparisonPanel? m_gearComparisonPanel;
    [FromLayout] private readonly DiceComparisonPanel? m_diceComparisonPanel;

    /// <summary>The place for the filters, the storage and the comparison. Without any of them, the list takes it, too.</summary>
    [FromLayout] private readonly SceneObject? m_belowItems;

    /// <summary>Contains the filters and the storage. The comparison covers it while there is something to compare.</summary>
    [FromLayout] private readonly SceneObject? m_itemPages;

    /// <summary>Explains the list while there is nothing below it.</summary>
    [FromLayout] private readonly Label? m_itemsNote;

    [FromLayout] private readonly InventoryFilterPanel? m_gearFilterPanel, m_diceFilterPanel;
    [FromLayout] private readonly ItemStoragePanel? m_storagePanel;

    private InventoryMode m_inventoryMode;

    /// <summary>The items that are listed.</summary>
    public enum InventoryMode { None, Dice, Gear }

    public static DiceSorter SorterOfDice { get; } = new();

    public static GearSorter SorterOfGear { get; } = new();

    public bool GearPanelOpen => m_inventoryMode == InventoryMode.Gear;

    public bool IsSelling => Inventory is { Mode: InventoryPanel.InventoryMode.Sell };

    /// <summary>The slot that is selected on the sheet.</summary>
    public HeroSlot? SelectedSlot => m_characterSheet?.SelectedSlot;

    /// <summary>What is in the selected slot for a die. Null if none is selected.</summary>
    public InventoryItemEntry.EntryInitData? SkillsTabSelectedDie => m_characterSheet?.SkillsTabSelectedDie;

    /// <summary>What is in the selected slot for gear. Null if none is selected.</summary>
    public InventoryItemEntry.EntryInitData? GearTabSelectedGear => m_characterSheet?.GearTabSelectedGear;

    public string InvItemUIMarker => "CharacterLibrary";

    public InventoryItemEntry.AlertGroupID AlertGroup => InventoryItemEntry.AlertGroupID.CharacterSlot;

    public bool IsItemMaxLevel => true;

    private InventoryPanel? Inventory => m_inventoryMode switch
    {
        InventoryMode.Dice => m_diceInventory,
        InventoryMode.Gear => m_gearInventory,
        _ => null,
    };

    private InventoryFilterPanel? Filter => GearPanelOpen ? m_gearFilterPanel : m_diceFilterPanel;

    private InventoryItemComparisonPanel? Comparison => GearPanelOpen ? m_gearComparisonPanel : m_diceComparisonPanel;

    /// <summary>Lists the dice for the slot that has been selected on the sheet.</summary>
    public void DieSlotEntryClicked(bool isSameSlot)
    {
        if (Inventory is null || !isSameSlot)
        {
            SetInventoryMode(InventoryMode.Dice);
            m_diceInventory!.UpdateForItem(SkillsTabSelectedDie);
        }
        RefreshComparison();
    }

    /// <summary>Lists the gear, beginning with what fits the slot that has been selected on the sheet.</summary>
    /// <param name="scrolls">Whether the list is scrolled to what fits the slot.</param>
    public void GearSlotEntryClicked(bool scrolls = true)
    {
        if (Inventory is null)
        {
            SetInventoryMode(InventoryMode.Gear);
            m_gearInventory!.Refresh();
        }
        RefreshComparison();
        if (scrolls)
            StartRoutine(DelayGearScroll());
    }

    /// <summary>Closes the items, and deselects their slot. The list of heroes is sorted by power again.</summary>
    public void SetCharacterInventoryMode()
    {
        if (Inventory is null)
            return;
        m_characterSheet!.ResetSelect();
        CloseInventoryPanels();
        m_characterSheet.RefreshComparisonStats(null);
        ShowFigure();
        DetailsPanel?.Refresh();
        m_characterInventory.SortCombatants(CharacterInventoryPanel.SortType.Power);
    }

    /// <summary>Hides the items and their filter. Their slot stays selected.</summary>
    public void CloseInventoryPanels()
    {
        m_gearFilterPanel?.Activate(false);
        m_diceFilterPanel?.Activate(false);
        SetInventoryMode(InventoryMode.None);
    }

    public void OnInventoryPanelClosed(InventoryPanel panel) => SetCharacterInventoryMode();

    public InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item) => FindSlotFor(item)?.ToEntry();

    /// <summary>Selects an item, unless it is selected already: another click would deselect it.</summary>
    public void SelectItemInInventory(string inventoryID)
    {
        if (Inventory?.SingleSelectedEntry?.InventoryID != inventoryID)
            Inventory?.SimulateClickOnInventoryItem(inventoryID);
    }

    public void ResetInventoryPanelSelect()
    {
        Inventory?.SetSingleSelectedEntry(null, notify: false);
        RefreshComparison();
    }

    public void ResetCharacterSheetSelect()
    {
        m_characterSheet!.ResetSelect();
        RefreshComparison();
    }

    /// <summary>Puts on the most powerful of the gear that passes the filter.</summary>
    /// <param name="nothingBetter">The tooltip that is shown if there is nothing better.</param>
    public void RequestAutoEquip(TooltipArea nothingBetter) => ItemRequests.AutoEquip(
        Combatant!.SaveData!, m_gearInventory!.GetFilteredGearList(m_gearFilterPanel!.ShouldDisplayItem), nothingBetter);

    public void InventoryModeChanged(InventoryPanel.InventoryMode mode)
    {
        m_characterSheet!.InventoryModeChanged(mode);
        RefreshComparison();
    }

    public void OpenInventoryFilterPanel()
    {
        CloseInventoryStoragePanel();
        Filter!.Activate(true);
        DeselectItems();
    }

    public void CloseInventoryFilterPanels()
    {
        Filter!.Activate(false);
        Inventory?.SetFilterButton(true);
        RefreshComparison();
    }

    public void ApplyInventoryFilter() => Inventory?.ApplyItemFilter(Filter!.ShouldDisplayItem);

    public void OpenInventoryStoragePanel()
    {
        CloseInventoryFilterPanels();
        m_storagePanel!.Owner.IsActive = true;
        DeselectItems();
    }

    public void CloseInventoryStoragePanel()
    {
        m_storagePanel!.Owner.IsActive = false;
        Inventory?.SetStorageButton(true);
        RefreshComparison();
    }

    public void SellRequested()
    {
        var items = Session.ItemsSaveData.GetItemSaveDatas([.. Inventory!.SellingItems]);
        if (items.Count > 0)
            ItemRequests.Sell(items, SellComplete);
    }

    public void SellCanceled() => Inventory?.SetMode(InventoryPanel.InventoryMode.View);

    public void SellSelectionChanged() => m_characterSheet!.SellSelectionChanged(Inventory?.SortedData);

    public void SellComplete()
    {
        if (Inventory is not { } inventory)
        {
            SKUTravel.StartTravel(AccountingHelpers.SELL_ITEMS, null);
            return;
        }
        inventory.SellComplete();
        m_characterSheet!.SellComplete();
    }

    private HeroSlot? FindSlotFor(ItemSaveData item) => Combatant?.SaveData is { } hero ? HeroSlot.GearOf(hero).Find(slot => slot.Accepts(item)) : null;

    private void InitializeItems()
    {
        m_gearInventory?.Initialize(this, ShowGearReplacementObject, null, SellSelectionChanged, null, SorterOfGear);
        m_diceInventory?.Initialize(this, ShowDiceReplacementObject, null, SellSelectionChanged, null, SorterOfDice);
        m_gearInventory?.StoragePanel = m_diceInventory?.StoragePanel = m_storagePanel;
        SetInventoryMode(InventoryMode.None);
    }

    private void SetInventoryMode(InventoryMode mode)
    {
        m_inventoryMode = mode;
        m_besideSheet?.IsActive = mode == InventoryMode.None;
        m_itemsView?.IsActive = mode != InventoryMode.None;
        m_gearInventory?.Activate(mode == InventoryMode.Gear);
        m_diceInventory?.Activate(mode == InventoryMode.Dice);
        m_gearComparisonPanel?.Owner.IsActive = false;
        m_diceComparisonPanel?.Owner.IsActive = false;
    }

    /// <summary>Ends the sale, closes the filter or the storage, or, without any of them, closes the items.</summary>
    private void StepOutOfItems()
    {
        if (IsSelling)
            SellCanceled();
        else if (m_storagePanel!.Owner.IsActive)
            CloseInventoryStoragePanel();
        else if (Filter!.Owner.IsActive)
            CloseInventoryFilterPanels();
        else
            SetCharacterInventoryMode();
    }

    private IEnumerator DelayGearScroll()
    {
        yield return null;
        m_gearInventory!.ScrollToGearSection(GearTabSelectedGear);
    }

    private void DeselectItems()
    {
        Comparison!.DeselectEquippedItem();
        Comparison.DeselectReplacementItem();
        RefreshComparison();
    }

    /// <summary>Compares gear with what is in the slot that would take it, because a hat can't be compared with a ring.</summary>
    private void ShowGearReplacementObject(InventoryItemCullNodeData? row)
    {
        if (row?.InitData.SaveData is { } item && !IsSelling && SelectedSlot?.Accepts(item) != true && FindSlotFor(item) is { } slot)
            m_characterSheet!.Select(slot);
        RefreshComparison();
    }

    private void ShowDiceReplacementObject(InventoryItemCullNodeData? row) => RefreshComparison();

    /// <summary>Shows the selected items side by side. Without any, shows the filter or the storage if one of them is open.</summary>
    private void RefreshComparison()
    {
        if (Inventory is not { } inventory)
            return;

        var worn = IsSelling ? null : SelectedSlot?.ToEntry();
        var picked = inventory.SingleSelectedEntry?.InitData;
        if (picked?.SaveData == worn?.SaveData)
            picked = null;
        var compares = worn?.SaveData is not null || picked is not null;
        ShowBelowItems(compares || Filter!.Owner.IsActive || m_storagePanel!.Owner.IsActive);
        m_itemPages!.Box!.Alpha = compares ? 0 : 1;
        Comparison!.Owner.IsActive = compares;
        if (compares)
        {
            Comparison.SetEquippedItemDetails(worn);
            Comparison.SetReplacementItemDetails(picked);
        }
        m_characterSheet!.RefreshComparisonStats(IsSelling ? null : picked);
    }

    private void ShowBelowItems(bool show)
    {
        m_itemsNote!.Owner.IsActive = !show && Inventory!.SortedData.Count > 0 && (IsSelling || !Comparison!.HasSomethingToPick);
        m_itemsNote.SetText(IsSelling ? "BAG_SELL_HINT" : "BAG_NOTHING_FITS_HERE");
        if (show == m_belowItems!.IsActive)
            return;
        m_belowItems.IsActive = show;

        // The list has become shorter, so the item that was clicked may be below its end.
        if (show)
            Inventory!.ScrollToSelectedEntry();
    }
}
