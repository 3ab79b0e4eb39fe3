namespace MORV.Client;

/// <summary>Where the player summons heroes: a tab for each open portal, who may come, and what a summoning costs.</summary>
public sealed class SummoningUI : Component
{
    private readonly EntryListElement m_toggleTabAnchor = null!, m_contentAnchor = null!;
    private readonly SceneObject m_offerAnchor = null!, m_closedAnchor = null!;
    private readonly Label m_priceNote = null!;

    /// <summary>One for each offer of a portal.</summary>
    private readonly List<SummoningCostVisual> m_summoningCostBtns = [];

    public SummoningTemplate? Selected { get; private set; }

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

    protected override void OnCreated()
    {
        foreach (var (index, button) in m_summoningCostBtns.Index())
            button.Owner.Name = $"offer-{index}";
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        Selected = null;
    }

    private void Initialize(int focusSummoningTID)
    {
        List<SummoningTemplate> portals = [.. Portals.Open];
        m_toggleTabAnchor.ClearEntries();
        foreach (var portal in portals)
            m_toggleTabAnchor.AddEntry<SummoningToggleTab>(portal.m_appearance?.m_uiToggleTabTID ?? 0)?.Initialize(portal, SetSelectedMenu);

        (m_offerAnchor.IsActive, m_closedAnchor.IsActive) = (portals.Count > 0, portals.Count == 0);
        if (portals.Count > 0)
            SetSelectedMenu(portals.Find(portal => portal.TID == focusSummoningTID) ?? portals[0]);
    }

    private void SetSelectedMenu(SummoningTemplate portal)
    {
        if (portal != Selected)
        {
            Selected = portal;
            m_contentAnchor.ClearEntries();
            m_contentAnchor.AddEntry<SummoningTabContents>(portal.m_appearance?.m_uiCenterPanelTID ?? 0)?.Initialize(portal);
            ResourcesUI.PushResourcesState(this, portal.m_summoningResourcesState);
        }
        Refresh();
    }

    private void Refresh()
    {
        if (Selected is null)
            return;

        m_toggleTabAnchor.GetEntryList<SummoningToggleTab>().ForEach(tab => tab.Refresh(Selected));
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

    private void OnInfoButtonClicked() => SummoningInfoUI.OpenUI(Selected!);

    private void OnSummoningHistoryButtonClicked() => SummoningHistoryUI.OpenUI();

    private void OnBackClicked() => UIManager.CloseUI(this);
}
