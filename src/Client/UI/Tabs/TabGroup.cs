namespace MORV.Client;

/// <summary>A row of <see cref="TabButton"/>s beneath it, of which one is selected. They join it as they first wake.</summary>
public sealed class TabGroup : Component
{
    private readonly List<TabButton> m_tabButtons = [];

    /// <summary>Shows the panel that has the selected button's place in the row.</summary>
    private readonly PanelGroup? m_panelGroup;

    /// <summary>Null: a name was asked for that no tab has.</summary>
    public event Action<TabButton?>? OnTabSelected;

    /// <summary>The tab that is selected at first; without a name, the first to join.</summary>
    public string? DefaultTabDebugName { get; set; }

    public bool TabsSorted { get; private set; }

    public TabButton? SelectedTab { get; private set; }

    /// <summary>The selected tab's place in the row; -1: none is selected.</summary>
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

    public void LockTab(string name) => FindTab(name)?.IsLocked = true;

    public void UnlockTab(string name) => FindTab(name)?.IsLocked = false;

    public void SortTabsBySiblingIndex()
    {
        if (!TabsSorted)
            m_tabButtons.Sort((one, other) => one.Owner.SiblingIndex.CompareTo(other.Owner.SiblingIndex));
        TabsSorted = true;
    }
}
