namespace MORV.Client;

/// <summary>A screen of named entries, each a tab and its page. The screen calls <see cref="Initialize"/> whenever it opens.</summary>
public abstract partial class TabbedUI : Component
{
    /// <summary>Those of the layout first, then those that were added.</summary>
    private List<MenuPanelEntry> m_menuPanelEntries = [];

    private MenuPanelEntry? m_selectedMenu;
    private bool m_openingTab, m_initializedMenuEntries;

    /// <summary>What its pages are handed; the screen sets it.</summary>
    protected TabbedUIInitSettings? m_initSettings;

    public IReadOnlyList<MenuPanelEntry> MenuPanelEntries => m_menuPanelEntries;

    public MenuPanelEntry? SelectedMenu => m_selectedMenu;

    /// <summary>It is setting itself up, and takes no clicks.</summary>
    public bool OpeningTab => m_openingTab;

    /// <param name="name">Of the entry to open on; with none of that name it is the first.</param>
    public virtual void Initialize(string? name) => InitUI(name, m_initSettings);

    public void InitUI(string? name, TabbedUIInitSettings? settings)
    {
        if (!m_initializedMenuEntries)
            m_menuPanelEntries.ForEach(entry => InitMenuEntry(entry, settings));
        m_initializedMenuEntries = true;
        InitToMenu(name);
        Refresh();
    }

    /// <summary>All pages that aren't locked, also those behind.</summary>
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

    /// <summary>Its tabs lead nowhere from now on.</summary>
    /// <param name="purge">And it forgets all entries.</param>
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

    /// <summary>Those of the layout stay.</summary>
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

            // Once, however often the screen opens.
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

    /// <summary>A screen that has something to tell its pages derives from it.</summary>
    public class TabbedUIInitSettings;
}
