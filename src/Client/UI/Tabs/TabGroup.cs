namespace MORV.Client;

/// <summary>A row of <see cref="TabButton"/>s, one of which is selected. The buttons register themselves when they are created.</summary>
public sealed class TabGroup : Component
{
    /// <summary>Shows the panel with the same index as the selected tab.</summary>
    [FromLayout] private readonly PanelGroup? m_panelGroup;

    private readonly List<TabButton> m_tabButtons = [];

    /// <summary>Raised when the selection has changed. The tab is null if a name was selected that no tab has.</summary>
    public event Action<TabButton?>? OnTabSelected;

    /// <summary>The name of the tab that is initially selected. If empty, it is the first one to register.</summary>
    public string? DefaultTabDebugName { get; set; }

    public bool TabsSorted { get; private set; }

    public TabButton? SelectedTab { get; private set; }

    /// <summary>The index of the selected tab, or -1 if there is none.</summary>
    public int SelectedIndex
    {
        get
        {
            SortTabsBySiblingIndex();
            return m_tabButtons.IndexOf(SelectedTab!);
        }
    }

    public void Subscribe(TabButton? button)
    {
        if (button is null)
            return;

        m_tabButtons.Add(button);
        TabsSorted = false;
        if (SelectedTab is null && (string.IsNullOrEmpty(DefaultTabDebugName) || button.DebugName == DefaultTabDebugName))
            OnTabClicked(button);
    }

    public void OnTabClicked(TabButton? button)
    {
        if (button == SelectedTab || button is { IsLocked: true })
            return;

        SelectedTab?.Deselect();
        SelectedTab = button;
        if (button is not null)
        {
            button.Select();
            m_panelGroup?.SetPageIndex(SelectedIndex);
        }
        OnTabSelected?.Invoke(button);
    }

    public TabButton? FindTab(string name) => m_tabButtons.Find(button => button.DebugName == name);

    public void SelectTab(string name) => OnTabClicked(FindTab(name));

    [PublicAPI]
    public void LockTab(string name) => FindTab(name)?.IsLocked = true;

    [PublicAPI]
    public void UnlockTab(string name) => FindTab(name)?.IsLocked = false;

    public void SortTabsBySiblingIndex()
    {
        if (!TabsSorted)
            m_tabButtons.Sort((one, other) => one.Owner.SiblingIndex.CompareTo(other.Owner.SiblingIndex));
        TabsSorted = true;
    }
}
