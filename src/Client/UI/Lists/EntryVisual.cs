namespace MORV.Client;

/// <summary>A row, tile or card that shows one thing. It comes from a pool, and forgets everything when it goes back.</summary>
public abstract class EntryVisual : Component
{
    private readonly SceneObject? m_highlightAnchor, m_collectedAnchor;

    /// <summary>Where a mark such as "On top" goes; without it the entry takes none.</summary>
    private readonly SceneObject? m_overlayAnchor;

    private Action<EntryVisual>? m_overrideClickAction;
    private SceneObject? m_displayInfoOverlay;

    public Box? ObjectTransform => Owner.Box;

    /// <summary>The one that lists set their triggers on; null: it has none.</summary>
    public virtual Animator? Animator => null;

    /// <param name="uiMarker">Names the place where it is shown, as "StoryGoalInfo": a kind may look different there.</param>
    /// <param name="overrideClickAction">Runs on a click in place of what its kind would do.</param>
    public virtual void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        m_overrideClickAction = overrideClickAction;

    public virtual void SetHighlighted(bool value) => m_highlightAnchor?.IsActive = value;

    public void SetCollected(bool value) => m_collectedAnchor?.IsActive = value;

    public virtual void StartRevealAnimation()
    {
    }

    /// <summary>In place of the mark that it has; 0 leaves it without one.</summary>
    public void CreateDisplayInfoOverlay(int overlayTID)
    {
        DestroyDisplayInfoOverlay();
        if (m_overlayAnchor is not null)
            m_displayInfoOverlay = CreateOverlay(m_overlayAnchor, overlayTID);
    }

    public void DestroyDisplayInfoOverlay()
    {
        GameObjectPool.ReleaseToPool(m_displayInfoOverlay);
        m_displayInfoOverlay = null;
    }

    public virtual void OnEntryClicked()
    {
        if (m_overrideClickAction is null)
            DefaultClickAction();
        else
            m_overrideClickAction(this);
    }

    /// <summary>An overlay from its pool; whoever asks gives it back.</summary>
    internal static SceneObject? CreateOverlay(SceneObject anchor, int overlayTID)
    {
        var overlay = overlayTID == tid.NULL ? null : GameObjectPool.GetFromPool(overlayTID, anchor);
        overlay?.ResetPlacement();
        overlay?.Box.FullReset();
        overlay?.IsActive = true;
        return overlay;
    }

    /// <summary>For kinds that need more than a display info tells.</summary>
    protected static NotSupportedException NotFromDisplayInfo() => new("Can not be initialized from a display Info");

    protected abstract void DefaultClickAction();

    protected override void OnDeactivated()
    {
        SetHighlighted(false);
        SetCollected(false);
        DestroyDisplayInfoOverlay();
        m_overrideClickAction = null;
    }
}
