namespace MORV.Client;

/// <summary>Where the player summons heroes: a tab for each open portal, who may come, and what a summoning costs.</summary>
public sealed class SummoningUI : TabbedUI
{
    private readonly EntryListElement m_toggleTabAnchor = null!, m_contentAnchor = null!;
    private readonly SceneObject m_offerAnchor = null!, m_closedAnchor = null!;
    private readonly Label m_priceNote = null!;

    /// <summary>One for each offer of a portal.</summary>
    private readonly List<SummoningCostVisual> m_summoningCostBtns = [];

    public SummoningTemplate? Selected => (SelectedMenu?.Tab as SummoningToggleTab)?.Template;

    /// <param name="focusSummoningTID">0, or one that isn't open: the first portal.</param>
    public static SummoningUI? OpenUI(int focusSummoningTID = 0)
    {
        var screen = UIManager.OpenTracked<SummoningUI>(MORVUISettings.Instance.m_summoningUITID);
        screen?.Initialize(focusSummoningTID);
        return screen;
    }

    /// <summary>Asks for the summoning. When the answer comes, it takes the place of the screen that asked.</summary>
    public static void DoSummoning(SummoningInfo info, Component asker) => PlayerDataManager.Instance.PerformSummoning(
        info,
        (answer, _) =>
        {
            SummoningTeaserUI.OpenUI(SummoningDisplayInfos.FromResponse(Session, answer), info);
            UIManager.CloseUI(asker);
        },
        new AlwaysReloadNetworkErrorHandler(() => DoSummoning(info, asker)));

    public override void SetSelectedMenu(MenuPanelEntry? entry)
    {
        if (entry == SelectedMenu || entry?.Tab is not SummoningToggleTab { Template: { } portal })
            return;

        SelectedMenu?.SetContents(null);
        m_contentAnchor.ClearEntries();
        var contents = m_contentAnchor.AddEntry<SummoningTabContents>(portal.m_appearance?.m_uiCenterPanelTID ?? 0);
        contents?.Initialize(portal);
        entry.SetContents(contents);
        base.SetSelectedMenu(entry);
        ResourcesUI.PushResourcesState(this, portal.m_summoningResourcesState);
        Refresh();
    }

    public override void Refresh()
    {
        if (Selected is null)
            return;

        m_toggleTabAnchor.GetEntryList<SummoningToggleTab>().ForEach(tab => tab.Refresh());
        foreach (var (index, button) in m_summoningCostBtns.Index())
            button.Initialize(Selected, index, info => DoSummoning(info, this));

        // The lamp is on the largest offer that the portal's own currency pays for.
        var main = m_summoningCostBtns.FindLast(button => button.IsPaidWithLetters) ?? m_summoningCostBtns[0];
        m_summoningCostBtns.ForEach(button => button.Owner.Get<Button>()!.Style = button == main ? "primary" : "secondary");

        var letter = Selected.Letter();
        var other = m_summoningCostBtns.Select(button => button.GetCost())
            .FirstOrDefault(cost => cost is not null && cost.ID != letter?.ID);
        var otherName = Session.GetCurrencyTemplate(other?.ID)?.Appearance?.Name;
        m_priceNote.SetText(otherName is null ? Selected.Appearance?.Desc : "SUMMON_PAID_OTHERWISE", MadlibBlock.With("NAME", otherName));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var (index, button) in m_summoningCostBtns.Index())
            button.Owner.Name = $"offer-{index}";
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        Clear(purge: true);
        base.OnDeactivated();
    }

    private void Initialize(int focusSummoningTID)
    {
        Clear(purge: true);
        Cleanup();
        m_toggleTabAnchor.ClearEntries();
        foreach (var portal in Portals.Open)
            AddDynamicMenuPanelEntry(CreateMenuEntry(portal));

        (m_offerAnchor.IsActive, m_closedAnchor.IsActive) = (MenuPanelEntries.Count > 0, MenuPanelEntries.Count == 0);
        Initialize($"{focusSummoningTID}");
    }

    /// <summary>Without a page: that is made when the tab is chosen.</summary>
    private MenuPanelEntry? CreateMenuEntry(SummoningTemplate portal)
    {
        var tab = m_toggleTabAnchor.AddEntry<SummoningToggleTab>(portal.m_appearance?.m_uiToggleTabTID ?? 0);
        tab?.Initialize(portal);
        return tab is null ? null : new($"{portal.TID}", null, tab);
    }

    private void OnInfoButtonClicked() => SummoningInfoUI.OpenUI(Selected!);

    private void OnSummoningHistoryButtonClicked() => SummoningHistoryUI.OpenUI();

    private void OnBackClicked() => UIManager.CloseUI(this);
}
