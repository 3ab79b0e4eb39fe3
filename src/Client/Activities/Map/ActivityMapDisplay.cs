namespace MORV.Client;

/// <summary>Shows an activity's model on the table, in place of the hub, while its panel is open.</summary>
public abstract class ActivityMapDisplay<TVisual> where TVisual : Component
{
    private TVisual? m_appearance;

    /// <summary>Null while the model isn't loaded.</summary>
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
