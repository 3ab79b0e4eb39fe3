namespace MORV.Client;

/// <summary>The page behind one tab. It is active only while it is in front, and fills itself then.</summary>
public abstract class TabPanelContents : Component
{
    public abstract void Refresh();

    protected override void OnActivated() => Refresh();
}

/// <summary>A row of tabs and their pages: the layout has as many of each, in the same order. It opens on the first.</summary>
public abstract class TabbedUI : Component
{
    private readonly SceneObject m_menuTabs = null!;
    private readonly List<TabPanelContents> m_menuContents = [];

    public TabPanelContents? SelectedMenu => m_menuContents.Find(page => page.Owner.IsActive);

    private List<Toggle> Tabs => m_menuTabs.All<Toggle>(inactiveToo: true);

    /// <summary>A page that gets locked while it is in front makes way for the first.</summary>
    public void Refresh()
    {
        foreach (var (tab, page) in Tabs.Zip(m_menuContents))
            tab.IsInteractable = !IsLocked(page);

        if (SelectedMenu is { } selected && !IsLocked(selected))
            selected.Refresh();
        else
            SetSelectedMenu(m_menuContents[0]);
    }

    public void SetSelectedMenu(TabPanelContents selected)
    {
        SelectedMenu?.Owner.IsActive = false;
        foreach (var (tab, page) in Tabs.Zip(m_menuContents))
            tab.SetSilently(page == selected);
        selected.Owner.IsActive = true;
    }

    protected virtual bool IsLocked(TabPanelContents page) => false;

    protected override void OnActivated() => Refresh();

    protected override void OnDeactivated() => SelectedMenu?.Owner.IsActive = false;

    /// <summary>For the layout: the event "changed" of every tab.</summary>
    protected void OnTabChanged(bool isOn)
    {
        if (!isOn)
            return;
        AudioManager.PlaySound("tab");
        SetSelectedMenu(m_menuContents[Tabs.FindIndex(tab => tab.IsOn)]);
    }
}
