namespace MORV.Client;

/// <summary>The bag: gear or dice on the left; on the right a hero's slots, or one of them against the item that was picked.</summary>
public sealed class BagUI : Component, InventoryPanel.IInventoryPanelParent
{
    private const int MOST_ON_BADGE = 99;
    private const string GEAR_TAB = "gear", DICE_TAB = "dice";

    private readonly Label m_inventoryCountText = null!, m_storageCountText = null!, m_loadoutName = null!, m_loadoutPower = null!;
    private readonly TabGroup m_tabs = null!;
    private readonly Button m_sellButton = null!;
    private readonly InventoryPanel m_gearPanel = null!, m_dicePanel = null!;
    private readonly InventoryFilterPanel m_gearFilter = null!, m_diceFilter = null!;
    private readonly SceneObject m_loadout = null!, m_heroArrows = null!, m_filterPage = null!, m_storageBadge = null!;
    private readonly Image m_loadoutPortrait = null!;
    private readonly GearSlotsPanel m_gearSlots = null!;
    private readonly DiceSlotsPanel m_diceSlots = null!;
    private readonly InventoryItemComparisonPanel m_comparison = null!;
    private readonly SellRewardsPanel m_sellPanel = null!;
    private readonly ItemStoragePanel m_storagePanel = null!;

    private string m_heroID = "";
    private HeroSlot? m_slot;
    private Page m_page;

    /// <summary>It was opened for one hero. Otherwise the hero follows what is picked.</summary>
    private bool m_isForOneHero;

    private enum Page { Slots, Filter, Storage, Sell }

    public CombatantSaveData Hero => Session.GetCombatantSaveData(m_heroID)!;

    private bool ShowsDice => m_tabs.SelectedTab?.DebugName == DICE_TAB;
    private InventoryPanel Panel => ShowsDice ? m_dicePanel : m_gearPanel;
    private InventoryFilterPanel Filter => ShowsDice ? m_diceFilter : m_gearFilter;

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
        SelectItemInInventory(null);
        if (slot is not null)
            Panel.ScrollToSection(slot);
    }

    public void SelectItemInInventory(ItemSaveData? item)
    {
        Panel.SetSingleSelectedEntry(item);
        RefreshPage();
    }

    /// <summary>The next place that would take the picked item.</summary>
    public void SelectNextSlot()
    {
        var slots = SlotsFor(Panel.SelectedItem);
        m_slot = slots[(slots.IndexOf(m_slot!) + 1) % slots.Count];
        RefreshPage();
    }

    public bool ShouldDisplayItem(ItemSaveData item) => Filter.ShouldDisplayItem(item);

    public bool CanEquipItem(ItemSaveData item) => !m_isForOneHero || Panel.SlotsOf(Hero).Exists(slot => slot.Accepts(item));

    public void SelectionChanged()
    {
        if (Panel.SelectedItem is { } item && m_slot?.Accepts(item) != true)
        {
            // Where it is worn; else with the hero who is shown, and there in the weakest slot.
            m_slot = SlotsFor(item).MinBy(slot => (slot.Item != item, slot.HeroID != m_heroID, slot.Item?.Power ?? 0));
        }
        if (m_page == Page.Storage)
            Turn(Page.Slots);
        RefreshPage();
    }

    protected override void OnCreated()
    {
        m_gearFilter.Changed += m_gearPanel.Refresh;
        m_diceFilter.Changed += m_dicePanel.Refresh;
        m_sellPanel.Closed += OnPageClosed;
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_bagResourcesState);
        Listen(Session, nameof(Session.OnItemCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), RefreshPage);
        Listen(Session, nameof(Session.OnStorageCacheUpdated), RefreshPage);
    }

    protected override void OnDeactivated() => ResourcesUI.PopResourcesState(this);

    private void Initialize(HeroSlot? slot)
    {
        m_isForOneHero = slot is not null;
        m_heroID = slot?.HeroID ?? Heroes[0].InventoryID;
        m_heroArrows.IsActive = Heroes.Count > 1;
        m_sellButton.Owner.IsActive = Session.GameSettings.m_allowSellDiceGear;
        m_tabs.SelectTab(slot is { IsForDice: true } ? DICE_TAB : GEAR_TAB);
        Listen(m_tabs, nameof(m_tabs.OnTabSelected), OnTabSelected);
        OnTabSelected(m_tabs.SelectedTab);
        SelectSlot(slot);
    }

    private List<HeroSlot> SlotsFor(ItemSaveData? item) =>
        item is null ? [] : [.. Heroes.SelectMany(Panel.SlotsOf).Where(slot => slot.Accepts(item))];

    private void Refresh()
    {
        Panel.Refresh();
        RefreshPage();
    }

    private void RefreshPage()
    {
        var (type, picked) = (Panel.ItemType, Panel.SelectedItem);
        int stored = Session.StorageSaveData.GetItemCount(type);
        m_inventoryCountText.SetText("BAG_COUNT",
            MadlibBlock.With("CUR", Session.ItemsSaveData.GetItemCount(type))
                .AddArg("MAX", InventoryHelpers.GetInventoryLimit(type)));
        m_storageBadge.IsActive = stored > 0;
        m_storageCountText.SetNumber(Math.Min(stored, MOST_ON_BADGE));

        m_heroID = m_slot?.HeroID ?? m_heroID;
        m_comparison.Owner.IsActive = m_page switch
        {
            Page.Slots => m_slot is not null || picked is not null,
            Page.Filter => picked is not null,
            _ => false,
        };

        // Behind a comparison the filter still holds.
        m_filterPage.Box!.Alpha = m_comparison.IsLive ? 0 : 1;
        m_loadout.IsActive = m_page == Page.Slots && !m_comparison.IsLive;
        m_sellPanel.Owner.IsActive = m_page == Page.Sell;
        m_storagePanel.Owner.IsActive = m_page == Page.Storage;

        if (m_page == Page.Sell)
            m_sellPanel.SellSelectionChanged(Panel.SellingItems, picked);
        else if (m_page == Page.Storage)
            m_storagePanel.ShowPanel(type);
        else if (m_comparison.IsLive)
            m_comparison.Show(Hero, m_slot, picked, SlotsFor(picked).Count > 1);
        else if (m_loadout.IsActive)
            ShowLoadout(Hero);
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

    private void Turn(Page page)
    {
        m_page = page;
        m_filterPage.IsActive = page == Page.Filter;
        m_gearFilter.Owner.IsActive = m_diceFilter.Owner.IsActive = false;
        if (page == Page.Filter)
            Filter.Open();
        Panel.SetMode(page == Page.Sell ? InventoryPanel.InventoryMode.Sell : InventoryPanel.InventoryMode.View);
        RefreshPage();
    }

    private void OnTabSelected(TabButton? tab)
    {
        m_slot = null;
        (m_gearPanel.Owner.IsActive, m_dicePanel.Owner.IsActive) = (!ShowsDice, ShowsDice);
        Turn(Page.Slots);
    }

    /// <summary>A second click closes it again.</summary>
    private void Toggle(Page page) => Turn(m_page == page ? Page.Slots : page);

    private void OnFilterClicked()
    {
        bool isCovered = m_page == Page.Filter && m_comparison.IsLive;
        SelectItemInInventory(null);
        if (!isCovered)
            Toggle(Page.Filter);
    }

    private void OnStorageBtnClicked() => Toggle(Page.Storage);

    private void OnSellClicked() => Toggle(Page.Sell);

    private void OnPageClosed() => Turn(Page.Slots);

    private void OnHeroStepped(int step)
    {
        var heroes = Heroes;
        m_heroID = heroes[(heroes.IndexOf(Hero) + step + heroes.Count) % heroes.Count].InventoryID;
        RefreshPage();
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
