namespace MORV.Client;

/// <summary>A row, tile or card that shows one thing. It comes from a pool, and forgets everything when it goes back.</summary>
public abstract class EntryVisual : Component
{
    private readonly SceneObject? m_highlightAnchor;
    private readonly SceneObject? m_collectedAnchor;

    private Action<EntryVisual>? m_overrideClickAction;

    /// <param name="overrideClickAction">Runs on a click in place of what its kind would do.</param>
    public virtual void Initialize(DisplayInfo displayInfo, Action<EntryVisual>? overrideClickAction = null) =>
        m_overrideClickAction = overrideClickAction;

    public virtual void SetHighlighted(bool value) => m_highlightAnchor?.IsActive = value;

    public void SetCollected(bool value) => m_collectedAnchor?.IsActive = value;

    public void OnEntryClicked()
    {
        if (m_overrideClickAction is null)
            DefaultClickAction();
        else
            m_overrideClickAction(this);
    }

    protected abstract void DefaultClickAction();

    protected override void OnDeactivated()
    {
        SetHighlighted(false);
        SetCollected(false);
        m_overrideClickAction = null;
    }
}
