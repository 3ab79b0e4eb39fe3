namespace MORV.Client;

/// <summary>The page behind one tab of a <see cref="TabbedUI"/>.</summary>
public abstract class TabPanelContents : Component
{
    private TabbedUI.TabbedUIInitSettings? m_initSettings;
    private TabbedUI? m_menuUI;

    protected TabbedUI.TabbedUIInitSettings? InitSettings => m_initSettings;

    protected TabbedUI? MenuUI => m_menuUI;

    public virtual void Initialize(TabbedUI.TabbedUIInitSettings? settings, TabbedUI menuUI)
    {
        m_initSettings = settings;
        m_menuUI = menuUI;
    }

    /// <summary>Updates the page. Also called while the page is hidden behind another.</summary>
    public virtual void Refresh()
    {
    }

    public virtual void SetSelected(bool selected) => Owner.IsActive = selected;
}
