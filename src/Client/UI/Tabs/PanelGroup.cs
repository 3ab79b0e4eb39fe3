namespace MORV.Client;

/// <summary>Shows one of its panels and hides the others.</summary>
public sealed class PanelGroup : Component
{
    [FromLayout] private readonly int m_defaultPanelIndex;
    [FromLayout] private readonly List<SceneObject> m_panels = [];

    /// <summary>The index of the panel to show. Setting it doesn't update the screen. If it is out of range, all panels are hidden.</summary>
    public int PanelIndex { get; set; }

    public void SetPageIndex(int index)
    {
        PanelIndex = index;
        ShowCurrentPanel();
    }

    public void ShowCurrentPanel()
    {
        foreach (var (index, panel) in m_panels.Index())
            panel.IsActive = index == PanelIndex;
    }

    protected override void OnCreated() => SetPageIndex(m_defaultPanelIndex);
}
