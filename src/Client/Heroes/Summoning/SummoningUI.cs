namespace MORV.Client;

/// <summary>Where the player summons heroes: a tab for each open portal, who may come, and what a summoning costs.</summary>
public sealed class SummoningUI : TabbedUI
{
    /// <summary>Tells the rewards of the middle where they are shown.</summary>
    private const string UI_MARKER = nameof(SummoningUI);

    private readonly EntryListElement m_toggleTabAnchor = null!, m_contentAnchor = null!;
    private readonly SceneObject m_offerAnchor = null!, m_closedAnchor = null!;
    private readonly Label m_priceNote = null!;

    /// <summary>One for each offer of a portal.</summary>
    private readonly List<SummoningCostVisual> m_summoningCostBtns = [];

    public SummoningTemplate? Selected => SelectedTab?.Template;

    private SummoningToggleTab? SelectedTab => SelectedMenu?.Tab as SummoningToggleTab;

    /// <param name="focusSummoningTID">0, or one that isn't open: the first portal.</param>
    public static SummoningUI? OpenUI(int focusSummoningTID = 0)
    {
        var screen = UIManager.OpenTracked<SummoningUI>(MORVUISettings.Instance.m_summoningUITID);
        screen?.Initialize(focusSummoningTID);
        return screen;
    }

    /// <summary>Asks for the summoning. When the answer comes, it takes the place of the screen that asked.</summary>
    public static void DoSummoning(SummoningInfo info, Component asker) => PlayerDataManager.Instance.PerformSummoning(
        info, (answer, asked) => ProcessSummoningResponse(answer, asked, asker),
        new AlwaysReloadNetworkErrorHandler(() => DoSummoning(info, asker)));

    /// <summary>What the player was given for the summon itself, but not the price.</summary>
    public static bool NormalRewardsDisplayInfoFilter(SourcedModification? mod) => IsReward(mod, AccountingHelpers.SUMMONING_REWARD);

    /// <summary>What the full meter brought.</summary>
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

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var (index, button) in m_summoningCostBtns.Index())
        {
            button.Owner.Name = $"offer-{index}";
            button.OnRefreshed += RefreshOffers;
            button.OnPortalClosed += () => Initialize(tid.NULL);
        }
    }

    protected override void OnActivated()
    {
        DeviceBackHelper.AddBackEvent(this, OnBackPressed);
        Listen(Session, nameof(Session.OnTournamentHostsUpdated), RefreshPortals);
    }

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        ResourcesUI.PopResourcesState(this);
        DestroyTabs();
        base.OnDeactivated();
    }

    private static bool IsReward(SourcedModification? mod, string source) =>
        mod is not CurrencyModification_Subtract && mod?.Source == source;

    private static void ProcessSummoningResponse(InventoryModifyingResponseMessage answer, SummoningInfo info, Component asker)
    {
        var displayInfos = new SummoningDisplayInfos();
        displayInfos.FillFromReponse(answer);
        SummoningTeaserUI.OpenUI(displayInfos, answer.CombatantMods?.CombatantMods, info, reShow: asker is SummoningSummaryUI);
        UIManager.CloseBehind(asker);
    }

    /// <summary>What depends on the player's balances, besides the prices.</summary>
    private void RefreshOffers()
    {
        if (Selected is null)
            return;

        m_toggleTabAnchor.GetEntryList<SummoningToggleTab>().ForEach(tab => tab.Refresh());

        // The lamp is on the largest offer that the portal's own currency pays for, else on the first that can be paid at all.
        var main = m_summoningCostBtns.FindLast(button => button.IsPaidWithScrolls) ?? m_summoningCostBtns.Find(button => button.CanBuy);
        m_summoningCostBtns.ForEach(button => button.Owner.Get<Button>()!.Style = button == main ? "primary" : "secondary");

        var letter = Selected.GetScrollPrice();
        var other = m_summoningCostBtns.Select(button => button.GetCost())
            .FirstOrDefault(cost => cost is not null && cost.ID != letter?.ID);
        var otherName = Session.GetCurrencyTemplate(other?.ID)?.Appearance?.Name;
        m_priceNote.SetText(otherName is null ? Selected.Appearance?.Desc : "SUMMON_PAID_OTHERWISE", MadlibBlock.With("NAME", otherName));
    }

    private void Initialize(int focusSummoningTID)
    {
        DestroyTabs();
        Cleanup();
        foreach (var portal in Portals.Open)
            AddDynamicMenuPanelEntry(CreateMenuEntry(portal));

        (m_offerAnchor.IsActive, m_closedAnchor.IsActive) = (MenuPanelEntries.Count > 0, MenuPanelEntries.Count == 0);
        Initialize($"{focusSummoningTID}");
    }

    /// <summary>Some letters are taken only as long as their host is up. Whoever was about to write them is told.</summary>
    private void RefreshPortals()
    {
        var shown = Selected;
        var open = Portals.Open.Select(portal => $"{portal.TID}").ToList();
        if (open.SequenceEqual(MenuPanelEntries.Select(entry => entry.Name)))
            return;
        Initialize(shown?.TID ?? tid.NULL);
        if (shown is not null && Selected != shown)
            MessageBox.OK(Session.LocSettings.GetServiceErrorText(PlayerDataResponseStatus.SummoningEnded)!)?.CloseWith(this);
    }

    private void DestroyTabs()
    {
        Clear(purge: true);
        m_contentAnchor.ClearEntries();
        m_toggleTabAnchor.ClearEntries();
    }

    /// <summary>Without a page: that is made when the tab is chosen.</summary>
    private MenuPanelEntry? CreateMenuEntry(SummoningTemplate portal)
    {
        var tab = m_toggleTabAnchor.AddEntry<SummoningToggleTab>(portal.m_appearance?.m_uiToggleTabTID ?? 0);
        tab?.Initialize(portal);
        return tab is null ? null : new($"{portal.TID}", null, tab);
    }

    private SummoningTabContents? CreateMenuContents(SummoningTemplate portal)
    {
        var contents = m_contentAnchor.AddEntry<SummoningTabContents>(portal.m_appearance?.m_uiCenterPanelTID ?? 0);
        contents?.Initialize(portal, UI_MARKER);
        return contents;
    }

    private void OnSummoningBtnPressed(SummoningInfo info) => DoSummoning(info, this);

    private void OnInfoButtonClicked() => SelectedTab?.OpenInfoUI();

    private void OnSummoningHistoryButtonClicked() => SummoningHistoryUI.OpenUI();

    /// <summary>While letters are on their way the screen stays, so that their answer finds it.</summary>
    private bool OnBackPressed()
    {
        if (!ServiceManager.Instance.BlockingNetworkCommunicationsActive)
            UIManager.CloseUI(this);
        return true;
    }

    private void OnBackClicked() => OnBackPressed();
}
