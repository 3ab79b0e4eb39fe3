namespace MORV.Client;

/// <summary>What lies on the table in the hub's place while the player is in front of an activity.</summary>
public abstract class ActivityMapDisplay<TVisual> where TVisual : Component
{
    private TVisual? m_appearance;

    /// <summary>Null while it isn't there.</summary>
    protected TVisual? Appearance => m_appearance.OrNone();

    public void Deinit()
    {
        if (Appearance is { } visual)
            DestroyAppearance(visual);
        UIVignette.Toggle(true);
    }

    protected void Open(int layoutTID)
    {
        if (Appearance is null && (m_appearance = GameObjectPool.GetFromPool<TVisual>(layoutTID)) is { } visual)
        {
            visual.Owner.ResetPlacement();
            visual.Owner.IsActive = true;
            InitializeAppearance(visual);
        }
        UIVignette.Toggle(false);
    }

    protected void Close(bool reopenHomeUI)
    {
        if (UIManager.ShuttingDown)
            return;
        Deinit();
        if (reopenHomeUI)
            HomeUI.OpenUI();
    }

    protected abstract void InitializeAppearance(TVisual visual);

    protected virtual void DestroyAppearance(TVisual visual) => m_appearance = null;
}
