namespace MORV.Client;

/// <summary>
/// The bag: the inventory of gear or of dice on the left; on the right a hero's slots, one of them against the item that was picked,
/// or the filter, the storage or the sale.
/// </summary>
public sealed partial class BagUI : Component, InventoryPanel.IInventoryPanelParent
{
    private const string GEAR_TAB = "gear", DICE_TAB = "dice";

    private readonly Label m_loadoutName = null!, m_loadoutPower = null!;
    private readonly TabGroup m_tabs = null!;
    private readonly CoreButton m_back = null!;
    private readonly GearInventoryPanel m_gearInventory = null!;
    private readonly DiceInventoryPanel m_diceInventory = null!;
    private readonly InventoryFilterPanel m_gearFilterPanel = null!, m_diceFilterPanel = null!;
    private readonly GearComparisonPanel m_gearComparisonPanel = null!;
    private readonly DiceComparisonPanel m_diceComparisonPanel = null!;
    private readonly SceneObject m_loadout = null!, m_heroArrows = null!, m_filterPage = null!;
    private readonly Image m_loadoutPortrait = null!;
    private readonly GearSlotsPanel m_gearSlots = null!;
    private readonly DiceSlotsPanel m_diceSlots = null!;
    private readonly SellRewardsPanel m_sellPanel = null!;
    private readonly ItemStoragePanel m_storagePanel = null!;

    private string m_heroID = "";
    private HeroSlot? m_slot;
    private Page m_page;

    /// <summary>It was opened for one hero. Otherwise the hero follows what is picked.</summary>
    private bool m_isForOneHero;

    /// <summary>What lies on the right. A comparison lies over the first two.</summary>
    private enum Page { Slots, Filter, Storage, Sell }

    /// <summary>The hero who is shown, with all that it wears.</summary>
    public CombatantInstance? Combatant { get; private set; }

    /// <summary>The slot that is compared, with what is in it.</summary>
    public InventoryItemEntry.EntryInitData? SelectedSlot => m_slot?.ToEntry();

    /// <summary>Also while no slot is chosen: then anything can be looked at.</summary>
    public bool HasSomethingForSlot => m_slot is not { } slot
        || Session.ItemSaveDatas.Any(item => slot.Accepts(item) && item.InventoryID != slot.Item?.InventoryID);

    public IReadOnlyList<int>? SlotDescriptors => m_slot?.Descriptors;

    /// <summary>More than one place would take what is picked.</summary>
    public bool HasOtherSlots => SlotsFor(PickedItem).Count > 1;

    /// <summary>What the filter leaves of all gear.</summary>
    public List<ItemSaveData> FilteredGear => m_gearInventory.GetFilteredGearList(m_gearFilterPanel.ShouldDisplayItem);

    private CombatantSaveData Hero => Session.GetCombatantSaveData(m_heroID)!;
    private bool ShowsDice => m_tabs.SelectedTab?.DebugName == DICE_TAB;
    private InventoryPanel Inventory => ShowsDice ? m_diceInventory : m_gearInventory;
    private InventoryFilterPanel Filter => ShowsDice ? m_diceFilterPanel : m_gearFilterPanel;
    private InventoryItemComparisonPanel Comparison => ShowsDice ? m_diceComparisonPanel : m_gearComparisonPanel;
    private ItemSaveData? PickedItem => Inventory.SingleSelectedEntry?.InitData.SaveData;

    /// <summary>The team comes first.</summary>
    private List<CombatantSaveData> Heroes => m_isForOneHero ? [Hero] :
    [
        .. Session.BoardTeam.Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>().Union(Session.Combatants)
            .Where(hero => hero.m_unlocked && !hero.IsMercenary),
    ];

    /// <param name="slot">Opens it for that slot's hero alone.</param>
    public static void OpenUI(HeroSlot? slot = null)
    {
        // During a climb of the tower nothing is changed: a slot only shows what it holds.
        if (slot is not null && Session.IsTowerMode)
            InventoryItemInspectorUI.OpenUI(slot.Item);
        else
            UIManager.OpenTracked<BagUI>(MORVUISettings.Instance.m_bagUITID)?.Initialize(slot);
    }

    /// <param name="slot">Null: back to all slots of the hero.</param>
    public void SelectSlot(HeroSlot? slot)
    {
        m_slot = slot;
        Inventory.SetSingleSelectedEntry(null, notify: false);

        // For one hero it is the slot that says which dice can be used.
        if (ShowsDice && m_isForOneHero && slot is not null)
            Inventory.UpdateForItem(SelectedSlot);
        if (slot is not null)
        {
            if (!slot.IsForDice) // those that fit lie on top already
                Inventory.ScrollToShelf(slot.Descriptors);
            MarkSlotSeen(slot);
        }
        RefreshPage();
    }

    /// <summary>What is picked already stays so: another click would put it back.</summary>
    public void SelectItemInInventory(string? inventoryID)
    {
        if (PickedItem?.InventoryID != inventoryID)
            Inventory.SimulateClickOnInventoryItem(inventoryID);
    }

    /// <summary>The next place that would take the picked item.</summary>
    public void SelectNextSlot()
    {
        var slots = SlotsFor(PickedItem);
        m_slot = slots[(slots.IndexOf(m_slot!) + 1) % slots.Count];
        RefreshPage();
    }

    public void ResetInventoryPanelSelect()
    {
        Inventory.SetSingleSelectedEntry(null, notify: false);
        RefreshPage();
    }

    public void ResetCharacterSheetSelect() => SelectSlot(null);

    public void RequestAutoEquip(TooltipArea nothingBetter) => ItemRequests.AutoEquip(Hero, FilteredGear, nothingBetter);

    protected override void OnCreated() => (m_gearInventory.StoragePanel, m_diceInventory.StoragePanel) = (m_storagePanel, m_storagePanel);

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_bagResourcesState);
        DeviceBackHelper.AddBackEvent(this, OnBackPressed);
        Listen(Session, nameof(Session.OnItemCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), RefreshPage);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        DeviceBackHelper.RemoveBackEvent(this);
        if (GameManager.ShuttingDown)
            return;
        m_gearInventory.ClearInventory();
        m_diceInventory.ClearInventory();
    }

    private void Initialize(HeroSlot? slot)
    {
        m_isForOneHero = slot is not null;
        m_heroID = slot?.HeroID ?? Heroes[0].InventoryID;
        m_heroArrows.IsActive = Heroes.Count > 1;
        m_gearInventory.Initialize(this, ShowReplacementObject, null, SellSelectionChanged, null, new GearSorter());
        m_diceInventory.Initialize(this, ShowReplacementObject, null, SellSelectionChanged, null, new DiceSorter());
        m_tabs.SelectTab(slot is { IsForDice: true } ? DICE_TAB : GEAR_TAB);
        Listen(m_tabs, nameof(m_tabs.OnTabSelected), OnTabSelected);
        ShowInventory(slot);
    }

    /// <summary>
    /// The hint that something fits into an empty slot has been followed. While nothing fits, the hint is still to come: a slot has
    /// only one.
    /// </summary>
    private static void MarkSlotSeen(HeroSlot slot)
    {
        if (!AlertHelpers.MayMarkItemsSeen || !AlertHelpers.SlotHasHint(slot))
            return;
        if (slot.IsForDice)
            PlayerDataManager.Instance.MarkCombatantEmptyDiceSlotAlertSeen(slot.HeroID, slot.SkillTID, slot.SlotIndex);
        else
            PlayerDataManager.Instance.MarkCombatantEmptyGearSlotAlertSeen(slot.HeroID, slot.SlotIndex);
    }

    private List<HeroSlot> SlotsFor(ItemSaveData? item) => item is null ? [] :
        [.. Heroes.SelectMany(hero => item.IsDie ? HeroSlot.DiceOf(hero) : HeroSlot.GearOf(hero)).Where(slot => slot.Accepts(item))];

    private void Refresh()
    {
        Inventory.Refresh();
        RefreshPage();
    }

    private void ShowReplacementObject(InventoryItemCullNodeData? row)
    {
        if (m_page != Page.Sell && row?.InitData.SaveData is { } item && m_slot?.Accepts(item) != true)
        {
            // With the hero who is shown, if that one can use it; else where it is worn; else in the weakest slot.
            m_slot = SlotsFor(item).MinBy(slot => (slot.HeroID != m_heroID, slot.Item != item, slot.Item?.Power ?? 0));
        }
        if (row is not null && m_page == Page.Storage)
            TurnTo(Page.Slots);
        RefreshPage();
    }

    private void RefreshPage()
    {
        m_heroID = m_slot?.HeroID ?? m_heroID;
        if (Session.GetCombatantSaveData(m_heroID) is null)
        {
            OnCloseClicked(); // the console took away who is shown
            return;
        }

        Combatant = CombatantInstance.CreateUICombatant(Session, Hero, inventory: Session.ItemSaveDatas);

        var compares = m_page switch
        {
            Page.Slots => m_slot is not null || PickedItem is not null,
            Page.Filter => PickedItem is not null,
            _ => false,
        };
        m_gearComparisonPanel.Owner.IsActive = compares && !ShowsDice;
        m_diceComparisonPanel.Owner.IsActive = compares && ShowsDice;

        // Behind a comparison and a sale the filter still holds.
        m_filterPage.Box!.Alpha = m_page == Page.Filter && !compares ? 1 : 0;
        m_loadout.IsActive = m_page == Page.Slots && !compares;
        m_sellPanel.Owner.IsActive = m_page == Page.Sell;
        m_storagePanel.Owner.IsActive = m_page == Page.Storage;
        if (compares)
        {
            Comparison.SetEquippedItemDetails(SelectedSlot);
            Comparison.SetReplacementItemDetails(PickedItem == m_slot?.Item ? null : Inventory.SingleSelectedEntry?.InitData);
        }
        else if (m_loadout.IsActive)
        {
            ShowLoadout(Hero);
        }
        else if (m_page == Page.Sell)
        {
            m_sellPanel.ShowPicked(Inventory.SingleSelectedEntry?.InitData);
        }
    }

    private void ShowLoadout(CombatantSaveData hero)
    {
        var look = hero.GetTemplate(Session.Loader)!.Appearance!;
        m_loadoutPortrait.ApplySprite(look.SpriteTID);
        m_loadoutName.SetText(look.Name);
        m_loadoutPower.SetText("BAG_HERO_LINE", MadlibBlock.With("LEVEL", hero.Progress.LevelDisplay)
            .AddArg("AMT", hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power));
        (m_gearSlots.Owner.IsActive, m_diceSlots.Owner.IsActive) = (!ShowsDice, ShowsDice);
        if (ShowsDice)
            m_diceSlots.Show(hero, SelectSlot);
        else
            m_gearSlots.Show(hero, SelectSlot);
    }

    private void OnTabSelected(TabButton? tab) => ShowInventory(slot: null);

    private void ShowInventory(HeroSlot? slot)
    {
        m_slot = slot;
        TurnTo(Page.Slots);
        m_gearInventory.Activate(!ShowsDice);
        m_diceInventory.Activate(ShowsDice);
        Inventory.Refresh();
        SelectSlot(slot);
    }

    private void OnHeroStepped(int step)
    {
        var heroes = Heroes;
        m_heroID = heroes[(heroes.IndexOf(Hero) + step + heroes.Count) % heroes.Count].InventoryID;
        RefreshPage();
        ApplyInventoryFilter();
    }

    /// <summary>First whatever lies over the hero's slots, then the bag. Who opened it for one slot goes back to where that was.</summary>
    private bool OnBackPressed()
    {
        if (Comparison.Owner.IsActive && !m_isForOneHero)
            SelectSlot(null);
        else if (m_page != Page.Slots)
            TurnTo(Page.Slots);
        else
            m_back.Press();
        return true;
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
