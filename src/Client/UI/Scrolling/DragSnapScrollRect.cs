namespace MORV.Client;

/// <summary>A scroll view with pages side by side. When released, it snaps to the nearest page, which pips indicate.</summary>
public sealed class DragSnapScrollRect : ScrollView
{
    /// <summary>Snapping waits until the view is slower than this. 0 to snap at once.</summary>
    [FromLayout] private readonly float m_snapVelocityThreshold;

    [FromLayout] private readonly float m_snapDuration = 0.26f;
    [FromLayout] private readonly Curve? m_snapMotionCurve;
    [FromLayout] private readonly SceneObject? m_pipAnchor;
    [FromLayout, TemplateIDField] private readonly int m_scrollPipTID;

    private readonly List<ScrollRectPip> m_scrollPips = [];

    static DragSnapScrollRect() => AppStatics.OnReset(() => OnSnapToItemComplete = null);

    /// <summary>Raised when any view of this kind has reached a page. Not raised if the movement is interrupted.</summary>
    public static event Action? OnSnapToItemComplete;

    public int NearestIndex => (int)MathF.Round(PagePosition);

    private int PageCount => Content?.Owner.Children.Count ?? 0;

    private float PagePosition => Position.X * Math.Max(0, PageCount - 1);

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        CancelRoutines();
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (IsLive)
            StartRoutine(WaitToSnapCR());
    }

    public override void StopMovement()
    {
        CancelRoutines();
        base.StopMovement();
    }

    /// <summary>Scrolls to a page. An index out of range selects the first or last page.</summary>
    public void ScrollToItemIndex(int index)
    {
        StopMovement();
        this.ScrollToItem(GetContentChildAtIndex(index), m_snapDuration, m_snapMotionCurve, OnSnapToItemComplete);
    }

    public Box? GetContentChildAtIndex(int index) => PageCount > 0 ? Content!.Owner.Children[Math.Clamp(index, 0, PageCount - 1)].Box : null;

    public void RefreshPips(Vector2 position)
    {
        if (m_scrollPips.Count != PageCount)
            RecreatePips();
        ShowNearest();
    }

    /// <summary>Recreates the pips. Must be called when the pages have changed.</summary>
    public void RecreatePips()
    {
        DestroyPips();
        CreatePips();
        ShowNearest();
    }

    public IEnumerator WaitToSnapCR()
    {
        while (m_snapVelocityThreshold != 0 && Velocity.Length() > m_snapVelocityThreshold)
            yield return null;
        ScrollToItemIndex(NearestIndex);
    }

    public void CreatePips()
    {
        for (var page = 0; page < PageCount; page++)
            CreatePip();
    }

    public void CreatePip()
    {
        if (m_pipAnchor is null || GameObjectPool.GetFromPool<ScrollRectPip>(m_scrollPipTID, m_pipAnchor) is not { } pip)
            return;

        pip.Owner.Box.FullReset();
        pip.Owner.IsActive = true;
        m_scrollPips.Add(pip);
    }

    public void DestroyPips() => GameObjectPool.ReleaseAllToPool(m_scrollPips);

    protected override void OnActivated()
    {
        Listen(this, nameof(Moved), OnMoved);
        RecreatePips();
    }

    protected override void OnDeactivated() => DestroyPips();

    private void OnMoved(Vector2 position)
    {
        RefreshPips(position);

        // One notch of the mouse wheel turns a whole page.
        if (Input.Wheel != 0 && Ui.UnderMouse?.GetAbove<DragSnapScrollRect>() == this)
            ScrollToItemIndex((int)(Input.Wheel < 0 ? MathF.Ceiling(PagePosition) : MathF.Floor(PagePosition)));
    }

    private void ShowNearest()
    {
        var nearest = Math.Clamp(NearestIndex, 0, Math.Max(0, PageCount - 1));
        for (var index = 0; index < m_scrollPips.Count; index++)
            m_scrollPips[index].SetPip(index == nearest);
    }
}

/// <summary>The dot that represents a page.</summary>
public sealed class ScrollRectPip : Component
{
    [FromLayout] private readonly SceneObject? m_on, m_off;

    public void SetPip(bool isOn)
    {
        m_on?.IsActive = isOn;
        m_off?.IsActive = !isOn;
    }
}
