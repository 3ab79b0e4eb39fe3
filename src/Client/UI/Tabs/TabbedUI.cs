namespace MORV.Client;

/// <summary>A screen with named entries, each with a tab and a page. Call <see cref="Initialize"/> each time it opens.</summary>
public abstract partial class TabbedUI : Component
{
    /// <summary>The entries of the layout, followed by those that were added at run time.</summary>
    [FromLayout] private List<MenuPanelEntry> m_menuPanelEntries = [];

    private MenuPanelEntry? m_selectedMenu;
    private bool m_openingTab, m_initializedMenuEntries;

    /// <summary>The settings that are passed to the pages. Set by the subclass.</summary>
    protected TabbedUIInitSettings? m_initSettings;

    public IReadOnlyList<MenuPanelEntry> MenuPanelEntries => m_menuPanelEntries;

    public MenuPanelEntry? SelectedMenu => m_selectedMenu;

    /// <summary>Whether the screen is still being set up and ignores clicks.</summary>
    public bool OpeningTab => m_openingTab;

    /// <param name="name">The entry to show first. If there is none of that name, it is the first one.</param>
    public virtual void Initialize(string? name) => InitUI(name, m_initSettings);

    public void InitUI(string? name, TabbedUIInitSettings? settings)
    {
        if (!m_initializedMenuEntries)
            m_menuPanelEntries.ForEach(entry => InitMenuEntry(entry, settings));
        m_initializedMenuEntries = true;
        InitToMenu(name);
        Refresh();
    }

    /// <summary>Updates all pages that aren't locked, including hidden ones.</summary>
    public virtual void Refresh()
    {
        foreach (var entry in m_menuPanelEntries.FindAll(entry => !entry.IsLocked))
            entry.Contents?.Refresh();
    }

    public virtual void SetSelectedMenu(MenuPanelEntry? entry)
    {
        if (entry is null || entry == m_selectedMenu)
            return;

        m_selectedMenu?.SetSelected(false);
        m_selectedMenu = entry;
        entry.SetSelected(true);
    }

    public virtual void Cleanup()
    {
        m_selectedMenu = null;
        m_openingTab = false;
        m_initializedMenuEntries = false;
    }

    /// <summary>Disconnects the tabs, so that clicking them has no effect.</summary>
    /// <param name="purge">Whether to remove all entries as well.</param>
    public void Clear(bool purge)
    {
        foreach (var entry in m_menuPanelEntries)
            entry.Tab?.OnTabClicked -= HandleMenuTabClicked;
        if (purge)
            m_menuPanelEntries.Clear();
    }

    public void AddDynamicMenuPanelEntry(MenuPanelEntry? entry)
    {
        if (entry is null || m_menuPanelEntries.Contains(entry))
            return;

        m_menuPanelEntries.Add(entry);
        if (m_initializedMenuEntries)
            InitMenuEntry(entry, m_initSettings);
    }

    /// <summary>Removes an entry that was added at run time. Entries of the layout can't be removed.</summary>
    [PublicAPI]
    public void RemoveDynamicMenuPanelEntry(MenuPanelEntry? entry)
    {
        if (entry is not { AddedDynamically: true } || !m_menuPanelEntries.Remove(entry))
            return;

        entry.Tab?.OnTabClicked -= HandleMenuTabClicked;
        if (entry != m_selectedMenu)
            return;

        if (m_menuPanelEntries is [var first, ..])
        {
            SetSelectedMenu(first);
            return;
        }
        entry.SetSelected(false);
        m_selectedMenu = null;
    }

    public MenuPanelEntry? GetNamedMenuPanelEntry(string? name) =>
        string.IsNullOrEmpty(name) ? null : m_menuPanelEntries.Find(entry => entry.Name == name);

    public TabPanelTab? GetTabWithID(string? id) => GetNamedMenuPanelEntry(id)?.Tab;

    [PublicAPI]
    public TabPanelContents? GetContentsWithID(string? id) => GetNamedMenuPanelEntry(id)?.Contents;

    protected override void OnCreated() => m_menuPanelEntries = m_menuPanelEntries.ConvertAll(entry => entry.On(this));

    protected override void OnDeactivated() => Cleanup();

    private void InitMenuEntry(MenuPanelEntry entry, TabbedUIInitSettings? settings)
    {
        m_openingTab = true;
        if (entry.Tab is { } tab)
        {
            tab.Initialize();
            tab.SetLockedStatus(entry.IsLocked);

            // Avoids subscribing again each time the screen opens.
            tab.OnTabClicked -= HandleMenuTabClicked;
            tab.OnTabClicked += HandleMenuTabClicked;
        }
        if (!entry.IsLocked)
            entry.Contents?.Initialize(settings, this);
        entry.SetSelected(false);
        m_openingTab = false;
    }

    private void InitToMenu(string? name)
    {
        m_openingTab = true;
        SetSelectedMenu(GetNamedMenuPanelEntry(name) ?? m_menuPanelEntries.FirstOrDefault());
        m_openingTab = false;
    }

    private void HandleMenuTabClicked(TabPanelTab tab)
    {
        if (!m_openingTab)
            SetSelectedMenu(m_menuPanelEntries.Find(entry => entry.Tab == tab));
    }

    /// <summary>The settings that a screen passes to its pages. Screens that have any derive from this class.</summary>
    public class TabbedUIInitSettings;
}
