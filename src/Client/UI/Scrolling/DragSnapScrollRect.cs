namespace MORV.Client;

/// <summary>Pages side by side, each a child of its content. When it is let go it glides to the nearest; pips show which that is.</summary>
public sealed class DragSnapScrollRect : ScrollView
{
    /// <summary>While it is faster than this, the snap waits; 0: it never waits.</summary>
    private readonly float m_snapVelocityThreshold;

    private readonly float m_snapDuration = 0.26f;
    private readonly Curve? m_snapMotionCurve;
    private readonly SceneObject? m_pipAnchor;
    [TemplateIDField] private readonly int m_scrollPipTID;
    private readonly List<ScrollRectPip> m_scrollPips = [];

    static DragSnapScrollRect() => AppStatics.OnReset(() => OnSnapToItemComplete = null);

    /// <summary>Of any such view. A glide that is broken off doesn't raise it.</summary>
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

    /// <summary>An index beyond either end stands for the page at that end.</summary>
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

    /// <summary>For whoever has changed the pages.</summary>
    public void RecreatePips()
    {
        DestroyPips();
        CreatePips();
        ShowNearest();
    }

    protected override void OnActivated()
    {
        Listen(this, nameof(Moved), OnMoved);
        RecreatePips();
    }

    protected override void OnDeactivated() => DestroyPips();

    private void OnMoved(Vector2 position)
    {
        RefreshPips(position);

        // A notch of the wheel turns a whole page.
        if (Input.Wheel != 0 && Ui.UnderMouse?.GetAbove<DragSnapScrollRect>() == this)
            ScrollToItemIndex((int)(Input.Wheel < 0 ? MathF.Ceiling(PagePosition) : MathF.Floor(PagePosition)));
    }

    private IEnumerator WaitToSnapCR()
    {
        while (m_snapVelocityThreshold != 0 && Velocity.Length() > m_snapVelocityThreshold)
            yield return null;
        ScrollToItemIndex(NearestIndex);
    }

    private void ShowNearest()
    {
        var nearest = Math.Clamp(NearestIndex, 0, Math.Max(0, PageCount - 1));
        for (var index = 0; index < m_scrollPips.Count; index++)
            m_scrollPips[index].SetPip(index == nearest);
    }

    private void CreatePips()
    {
        for (var page = 0; page < PageCount; page++)
            CreatePip();
    }

    private void CreatePip()
    {
        if (m_pipAnchor is null || GameObjectPool.GetFromPool<ScrollRectPip>(m_scrollPipTID, m_pipAnchor) is not { } pip)
            return;

        pip.Owner.Box.FullReset();
        pip.Owner.IsActive = true;
        m_scrollPips.Add(pip);
    }

    private void DestroyPips() => GameObjectPool.ReleaseAllToPool(m_scrollPips);
}

/// <summary>The dot of one page.</summary>
public sealed class ScrollRectPip : Component
{
    private readonly SceneObject? m_on, m_off;

    public void SetPip(bool isOn)
    {
        m_on?.IsActive = isOn;
        m_off?.IsActive = !isOn;
    }
}
