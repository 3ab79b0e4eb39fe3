namespace MORV.Client;

/// <summary>Belongs on the page of a tab that has sub-tabs. It shows the page of the selected sub-tab, and none while it is hidden itself.</summary>
public sealed class PlayerCustomizeTabVisibilityController : Component
{
    [FromLayout] private readonly PanelGroup m_panelGroup = null!;
    [FromLayout] private readonly TabGroup m_subTabsGroup = null!;

    /// <summary>The page to show again when this becomes visible.</summary>
    private int m_pageIndex;

    protected override void OnCreated() => m_subTabsGroup.OnTabSelected += _ => m_panelGroup.SetPageIndex(m_subTabsGroup.SelectedIndex);

    protected override void OnActivated()
    {
        m_panelGroup.SetPageIndex(m_pageIndex);
        m_subTabsGroup.Owner.IsActive = true;
    }

    protected override void OnDeactivated()
    {
        m_pageIndex = m_panelGroup.PanelIndex;
        m_panelGroup.SetPageIndex(-1);
        m_subTabsGroup.Owner.IsActive = false;
    }
}
