namespace MORV.Client;

/// <summary>A row, tile or card that shows one thing. It comes from a pool, and is reset when it returns there.</summary>
public abstract class EntryVisual : Component
{
    [FromLayout] private readonly SceneObject? m_highlightAnchor, m_collectedAnchor;

    /// <summary>Where overlays such as "New" are placed. If null, the entry shows none.</summary>
    [FromLayout] private readonly SceneObject? m_overlayAnchor;

    private Action<EntryVisual>? m_overrideClickAction;
    private SceneObject? m_displayInfoOverlay;

    public Box? ObjectTransform => Owner.Box;

    /// <summary>The animator that lists trigger, or null if there is none.</summary>
    public virtual Animator? Animator => null;

    /// <param name="uiMarker">Names the place where the entry is shown, such as "StoryGoalInfo". Some entries look different there.</param>
    /// <param name="overrideClickAction">Replaces what a click on the entry does by default.</param>
    public virtual void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        m_overrideClickAction = overrideClickAction;

    public virtual void SetHighlighted(bool value) => m_highlightAnchor?.IsActive = value;

    public void SetCollected(bool value) => m_collectedAnchor?.IsActive = value;

    public virtual void StartRevealAnimation()
    {
    }

    /// <summary>Replaces the current overlay. 0 only removes it.</summary>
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

    [FromLayout]
    public virtual void OnEntryClicked()
    {
        if (m_overrideClickAction is null)
            DefaultClickAction();
        else
            m_overrideClickAction(this);
    }

    public abstract void DefaultClickAction();

    /// <summary>Takes an overlay from its pool and lays it over the anchor. The caller must return it.</summary>
    internal static SceneObject? CreateOverlay(SceneObject anchor, int overlayTID)
    {
        var overlay = overlayTID == tid.NULL ? null : GameObjectPool.GetFromPool(overlayTID, anchor);
        overlay?.ResetPlacement();
        overlay?.Box.FullReset();
        overlay?.IsActive = true;
        return overlay;
    }

    /// <summary>The exception for subclasses that need more than a display info contains.</summary>
    protected static NotSupportedException NotFromDisplayInfo() => new("Can not be initialized from a display Info");

    protected override void OnDeactivated()
    {
        SetHighlighted(false);
        SetCollected(false);
        DestroyDisplayInfoOverlay();
        m_overrideClickAction = null;
    }
}
