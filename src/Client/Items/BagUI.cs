namespace MORV.Client;

/// <summary>
/// The bag. On the left it lists the player's gear or dice. On the right it shows a hero's slots, the comparison of one of them with the
/// picked item, the filter, the storage, or the items to sell.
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

    /// <summary>Whether the bag was opened for one hero. Otherwise it switches to a hero who can use the picked item.</summary>
    private bool m_isForOneHero;

    /// <summary>The page on the right. A comparison may cover the first two.</summary>
    private enum Page { Slots, Filter, Storage, Sell }

    /// <summary>The hero who is shown, with all worn items.</summary>
    public CombatantInstance? Combatant { get; private set; }

    /// <summary>The slot that is being compared, with its item.</summary>
    public InventoryItemEntry.EntryInitData? SelectedSlot => m_slot?.ToEntry();

    /// <summary>Whether any other item fits the selected slot. Also true if no slot is selected, because then any item can be picked.</summary>
    public bool HasSomethingForSlot => m_slot is not { } slot
        || Session.ItemSaveDatas.Any(item => slot.Accepts(item) && item.InventoryID != slot.Item?.InventoryID);

    public IReadOnlyList<int>? SlotDescriptors => m_slot?.Descriptors;

    /// <summary>Whether the picked item fits more than one slot.</summary>
    public bool HasOtherSlots => SlotsFor(PickedItem).Count > 1;

    /// <summary>The gear that passes the filter.</summary>
    public List<ItemSaveData> FilteredGear => m_gearInventory.GetFilteredGearList(m_gearFilterPanel.ShouldDisplayItem);

    private CombatantSaveData Hero => Session.GetCombatantSaveData(m_heroID)!;
    private bool ShowsDice => m_tabs.SelectedTab?.DebugName == DICE_TAB;
    private InventoryPanel Inventory => ShowsDice ? m_diceInventory : m_gearInventory;
    private InventoryFilterPanel Filter => ShowsDice ? m_diceFilterPanel : m_gearFilterPanel;
    private InventoryItemComparisonPanel Comparison => ShowsDice ? m_diceComparisonPanel : m_gearComparisonPanel;
    private ItemSaveData? PickedItem => Inventory.SingleSelectedEntry?.InitData.SaveData;

    /// <summary>The heroes who can be shown, beginning with the team.</summary>
    private List<CombatantSaveData> Heroes => m_isForOneHero ? [Hero] :
    [
        .. Session.BoardTeam.Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>().Union(Session.Combatants)
            .Where(hero => hero.m_unlocked && !hero.IsMercenary),
    ];

    /// <param name="slot">If not null, the bag is opened only for the hero with this slot.</param>
    public static void OpenUI(HeroSlot? slot = null)
    {
        // During a tower run, items can't be changed, so a slot only shows its item.
        if (slot is not null && Session.IsTowerMode)
            InventoryItemInspectorUI.OpenUI(slot.Item);
        else
            UIManager.OpenTracked<BagUI>(MORVUISettings.Instance.m_bagUITID)?.Initialize(slot);
    }

    /// <param name="slot">Null goes back to all slots of the hero.</param>
    public void SelectSlot(HeroSlot? slot)
    {
        m_slot = slot;
        Inventory.SetSingleSelectedEntry(null, notify: false);

        // If the bag is open for one hero, the slot decides which dice can be used.
        if (ShowsDice && m_isForOneHero && slot is not null)
            Inventory.UpdateForItem(SelectedSlot);
        if (slot is not null)
        {
            if (!slot.IsForDice) // dice that fit are at the top already
                Inventory.ScrollToShelf(slot.Descriptors);
            MarkSlotSeen(slot);
        }
        RefreshPage();
    }

    /// <summary>Picks an item, unless it is picked already: another click would deselect it.</summary>
    public void SelectItemInInventory(string? inventoryID)
    {
        if (PickedItem?.InventoryID != inventoryID)
            Inventory.SimulateClickOnInventoryItem(inventoryID);
    }

    /// <summary>Selects the next slot that takes the picked item.</summary>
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

    protected override void OnCreated()
    {
        m_gearInventory.StoragePanel = m_storagePanel;
        m_diceInventory.StoragePanel = m_storagePanel;
    }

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
    /// Marks the hint that something fits this empty slot as seen. Without a fitting item the hint hasn't been shown yet, and must be kept,
    /// because each slot gives it only once.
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
            // Prefers a slot of the hero who is shown, then the one the item is worn in, then the one with the weakest item.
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
            OnCloseClicked(); // the console removed the hero who is shown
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

        // The filter stays active, but hidden, behind a comparison or the items to sell, because it still applies there.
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
        m_gearSlots.Owner.IsActive = !ShowsDice;
        m_diceSlots.Owner.IsActive = ShowsDice;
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

    /// <summary>
    /// Closes whatever covers the hero's slots first, then the bag. If the bag was opened for one slot, the comparison closes with it.
    /// </summary>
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
