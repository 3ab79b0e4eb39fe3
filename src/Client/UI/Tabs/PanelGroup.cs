namespace MORV.Client;

/// <summary>Shows one of its panels and hides the others.</summary>
public sealed class PanelGroup : Component
{
    private readonly int m_defaultPanelIndex;
    private readonly List<SceneObject> m_panels = [];

    /// <summary>Setting it alone changes nothing on the screen. One outside the list hides all panels.</summary>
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
