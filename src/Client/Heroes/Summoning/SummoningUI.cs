namespace MORV.Client;

/// <summary>The screen on which the player summons heroes: a tab for each open portal, with its heroes and prices.</summary>
public sealed class SummoningUI : TabbedUI
{
    /// <summary>Marks the rewards that are shown in the middle of this screen.</summary>
    private const string UI_MARKER = nameof(SummoningUI);

    [FromLayout] private readonly EntryListElement m_toggleTabAnchor = null!, m_contentAnchor = null!;
    [FromLayout] private readonly SceneObject m_offerAnchor = null!, m_closedAnchor = null!;
    [FromLayout] private readonly Label m_priceNote = null!;

    /// <summary>One button for each offer of the selected portal.</summary>
    [FromLayout] private readonly List<SummoningCostVisual> m_summoningCostBtns = [];

    public SummoningTemplate? Selected => SelectedTab?.Template;

    private SummoningToggleTab? SelectedTab => SelectedMenu?.Tab as SummoningToggleTab;

    /// <param name="focusSummoningTID">The portal to select. If it is 0 or not open, the first one is selected.</param>
    public static SummoningUI? OpenUI(int focusSummoningTID = 0)
    {
        var screen = UIManager.OpenTracked<SummoningUI>(MORVUISettings.Instance.SummoningUITID);
        screen?.Initialize(focusSummoningTID);
        return screen;
    }

    public void Initialize(int focusSummoningTID)
    {
        DestroyTabs();
        Cleanup();
        foreach (var portal in Portals.Open)
            AddDynamicMenuPanelEntry(CreateMenuEntry(portal));

        m_offerAnchor.IsActive = MenuPanelEntries.Count > 0;
        m_closedAnchor.IsActive = MenuPanelEntries.Count == 0;
        Initialize($"{focusSummoningTID}");
    }

    /// <summary>Requests the summoning. Once the response arrives, the teaser replaces the screen that asked for it.</summary>
    public static void DoSummoning(SummoningInfo info, Component asker) => PlayerDataManager.Instance.PerformSummoning(
        info, (answer, asked) => ProcessSummoningResponse(answer, asked, asker),
        new AlwaysReloadNetworkErrorHandler(() => DoSummoning(info, asker)));

    /// <summary>Accepts the rewards of the summoning itself, but not its price.</summary>
    public static bool NormalRewardsDisplayInfoFilter(SourcedModification? mod) => IsReward(mod, AccountingHelpers.SUMMONING_REWARD);

    /// <summary>Accepts the rewards of the full pity meter.</summary>
    public static bool PityRewardsDisplayInfoFilter(SourcedModification? mod) => IsReward(mod, AccountingHelpers.SUMMONING_PITY_REWARD);

    public override void SetSelectedMenu(MenuPanelEntry? entry)
    {
        if (entry == SelectedMenu || entry?.Tab is not SummoningToggleTab { Template: { } portal })
            return;

        SelectedMenu?.SetContents(null);
        m_contentAnchor.ClearEntries();
        entry.SetContents(CreateMenuContents(portal));
        base.SetSelectedMenu(entry);
        RefreshCostButtons(portal);
        ResourcesUI.PushResourcesState(this, portal.m_summoningResourcesState);
    }

    public void RefreshCostButtons(SummoningTemplate portal)
    {
        var pityValue = Session.GetPityValue(portal.PityMeterValueSourceTID);
        foreach (var (index, button) in m_summoningCostBtns.Index())
            button.Initialize(portal, index, pityValue, OnSummoningBtnPressed);
    }

    public static void ProcessSummoningResponse(InventoryModifyingResponseMessage answer, SummoningInfo info, Component asker)
    {
        var displayInfos = new SummoningDisplayInfos();
        displayInfos.FillFromReponse(answer);
        SummoningTeaserUI.OpenUI(displayInfos, answer.CombatantMods?.CombatantMods, info, reShow: asker is SummoningSummaryUI);
        UIManager.CloseBehind(asker);
    }

    public void DestroyTabs()
    {
        Clear(purge: true);
        m_contentAnchor.ClearEntries();
        m_toggleTabAnchor.ClearEntries();
    }

    /// <summary>Creates the menu entry without its page, which is created when the tab is selected.</summary>
    public MenuPanelEntry? CreateMenuEntry(SummoningTemplate portal)
    {
        var tab = m_toggleTabAnchor.AddEntry<SummoningToggleTab>(portal.m_appearance?.m_uiToggleTabTID ?? 0);
        tab?.Initialize(portal);
        return tab is null ? null : new($"{portal.TID}", null, tab);
    }

    public SummoningTabContents? CreateMenuContents(SummoningTemplate portal)
    {
        var contents = m_contentAnchor.AddEntry<SummoningTabContents>(portal.m_appearance?.m_uiCenterPanelTID ?? 0);
        contents?.Initialize(portal, UI_MARKER);
        return contents;
    }

    public void OnSummoningBtnPressed(SummoningInfo info) => DoSummoning(info, this);

    [FromLayout]
    public void OnInfoButtonClicked() => SelectedTab?.OpenInfoUI();

    [FromLayout]
    public void OnSummoningHistoryButtonClicked() => SummoningHistoryUI.OpenUI();

    public void CloseUI() => UIManager.CloseUI(this);

    /// <summary>Closes the screen, unless a request is under way: its response needs this screen.</summary>
    public bool OnBackPressed()
    {
        if (!ServiceManager.Instance.BlockingNetworkCommunicationsActive)
            CloseUI();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var (index, button) in m_summoningCostBtns.Index())
        {
            button.Owner.Name = $"offer-{index}";
            button.OnRefreshed += RefreshPriceNote;
        }
    }

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        ResourcesUI.PopResourcesState(this);
        DestroyTabs();
        base.OnDeactivated();
    }

    private static bool IsReward(SourcedModification? mod, string source) =>
        mod is not CurrencyModification_Subtract && mod?.Source == source;

    /// <summary>Says why another currency than the portal's own is asked for.</summary>
    private void RefreshPriceNote()
    {
        if (Selected is null)
            return;

        var scrolls = Selected.GetScrollPrice();
        var other = m_summoningCostBtns.Select(button => button.GetCost())
            .FirstOrDefault(cost => cost is not null && cost.ID != scrolls?.ID);
        var otherName = Session.GetCurrencyTemplate(other?.ID)?.Appearance?.Name;
        m_priceNote.SetText(otherName is null ? Selected.Appearance?.Desc : "SUMMON_PAID_OTHERWISE", MadlibBlock.With("NAME", otherName));
    }

    [FromLayout]
    private void OnBackClicked() => OnBackPressed();
}
