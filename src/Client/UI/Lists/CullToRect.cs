namespace MORV.Client;

/// <summary>
/// Makes long lists cheap. It sits beside the layout group inside a scroll view, where every element gets an empty placeholder, but only
/// the visible ones get a row.
/// </summary>
public sealed class CullToRect : Component
{
    /// <summary>How far beyond the visible area rows are kept ready.</summary>
    [FromLayout] private readonly Vector2 m_padding;

    private readonly List<CullNodeData> m_nodes = [], m_comingIntoView = [];
    private ScrollView? m_scrollView;
    private Box? m_overrideCullRect;
    private bool m_hasOverride;
    private Routine? m_queueCull;

    /// <summary>Where <see cref="CullRect"/> was, relative to the list, when visibility was last updated.</summary>
    private (Vector2 Min, Vector2 Max) m_view;

    /// <summary>The elements in the order in which they are shown.</summary>
    public IReadOnlyList<CullNodeData> CullNodes => m_nodes;

    public int NodeCount => m_nodes.Count;

    [PublicAPI] public Box ObjectTransform => Owner.Box!;

    /// <summary>
    /// The area in which rows are visible: the scroll view's viewport, unless another was set. If null, rows neither appear nor disappear.
    /// </summary>
    public Box? CullRect => m_hasOverride ? m_overrideCullRect : m_scrollView?.Viewport;

    public void SetOverrideCullRect(Box? rect)
    {
        m_overrideCullRect = rect;
        m_hasOverride = true;
        QueueCullCheck();
    }

    public void AddCullNode(CullNodeData? data) => InsertCullNode(data, -1);

    /// <param name="index">A negative index appends.</param>
    public void InsertCullNode(CullNodeData? data, int index)
    {
        if (data is null)
            return;

        index = index < 0 ? m_nodes.Count : Math.Min(index, m_nodes.Count);
        var placeholder = new SceneObject(data.NodeName, Owner, withBox: true) { SiblingIndex = index };
        placeholder.Add<LayoutItem>();
        m_nodes.Insert(index, data);
        data.SetCullNode(placeholder.Box);
    }

    [PublicAPI]
    public void RemoveCullNode(CullNodeData? data) => RemoveCullNodeAt(m_nodes.IndexOf(data!));

    /// <summary>Removes the element that represents the given hero, item or record.</summary>
    [PublicAPI]
    public void RemoveCullNode(object thing) => RemoveCullNodeAt(GetIndex(thing));

    /// <returns>Null if there is no element at that index.</returns>
    public CullNodeData? RemoveCullNodeAt(int index)
    {
        if (m_nodes.ElementAtOrDefault(index) is not { } data)
            return null;

        m_nodes.RemoveAt(index);
        var placeholder = data.CullNodeRect?.Owner;
        data.SetCullNode(null);
        placeholder?.Destroy();
        return data;
    }

    public void Clear()
    {
        while (m_nodes.Count > 0)
            RemoveCullNodeAt(m_nodes.Count - 1);
    }

    /// <summary>Shows or hides an element, for filters. A hidden element takes no space.</summary>
    public void SetCullNodeActive(CullNodeData? data, bool active)
    {
        if (GetRectTransformForCullNode(data) is not { Owner: var placeholder } || placeholder.IsActive == active)
            return;

        if (!active)
            data!.SetCullState(false);
        placeholder.IsActive = active;
        QueueCullCheck();
    }

    /// <inheritdoc cref="SetCullNodeActive(CullNodeData?, bool)"/>
    [PublicAPI]
    public void SetCullNodeActive(object thing, bool active) => SetCullNodeActive(GetCullNodeData(thing), active);

    /// <inheritdoc cref="SetCullNodeActive(CullNodeData?, bool)"/>
    [PublicAPI]
    public void SetCullNodeActiveAt(int index, bool active) => SetCullNodeActive(m_nodes.ElementAtOrDefault(index), active);

    /// <summary>Gives all elements their rows, or removes them, until visibility is next updated.</summary>
    public void SetAllNodesVisible(bool value) => m_nodes.ForEach(node => node.SetCullState(value));

    /// <summary>Returns the first element that represents the given hero, item or record.</summary>
    public CullNodeData? GetCullNodeData(object thing) => m_nodes.Find(node => node.Contains(thing));

    /// <returns>-1 if no element represents it.</returns>
    public int GetIndex(object thing) => m_nodes.FindIndex(node => node.Contains(thing));

    /// <returns>Null if the element isn't in this list.</returns>
    public Box? GetRectTransformForCullNode(CullNodeData? data) => data?.CullNodeRect?.Owner.Parent == Owner ? data.CullNodeRect : null;

    public T? GetCullNode<T>(int index) where T : CullNodeData => m_nodes.ElementAtOrDefault(index) as T;

    public IEnumerable<T> GetCullNodes<T>() => m_nodes.OfType<T>();

    /// <summary>Sorts the elements. Equal ones keep their order. The comparer receives null for elements of other classes.</summary>
    public void SortNodes<T>(IComparer<T>? comparer) where T : CullNodeData
    {
        if (comparer is null)
            return;

        List<CullNodeData> sorted = [.. m_nodes.OrderBy(node => (node as T)!, comparer)];
        m_nodes.Clear();
        m_nodes.AddRange(sorted);
        sorted.ForEach(node => node.CullNodeRect!.Owner.SiblingIndex = int.MaxValue);
    }

    /// <summary>Updates visibility at the end of the frame, only once however often this is called.</summary>
    public void QueueCullCheck()
    {
        if (IsLive && m_queueCull is null or { IsDone: true })
            m_queueCull = StartRoutine(QueueCull());
    }

    /// <summary>Updates visibility now.</summary>
    public void ForceCullCheck()
    {
        if (!IsLive)
            return;

        Ui.LayoutNow();
        m_queueCull?.Cancel();
        UpdateCull();
    }

    protected override void OnActivated()
    {
        m_scrollView = Owner.GetAbove<ScrollView>();
        Listen(m_scrollView, nameof(ScrollView.Moved), OnScroll);
        QueueCullCheck();
    }

    protected override void OnDeactivated() => SetAllNodesVisible(false);

    protected override void OnDestroyed() => Clear();

    protected override void OnChildrenChanged() => QueueCullCheck();

    protected override void OnBoxResized() => QueueCullCheck();

    /// <summary>Detects changes of the visible area without scrolling, as when the window is resized or something above shrinks.</summary>
    protected override void OnUpdate()
    {
        if (CullRect is not { } view)
            return;
        var (min, max) = InOwnSpace(view);
        if (Vector2.Distance(min, m_view.Min) > 1 || Vector2.Distance(max, m_view.Max) > 1)
            QueueCullCheck();
    }

    private void OnScroll(Vector2 position) => UpdateCull();

    private IEnumerator QueueCull()
    {
        yield return Wait.EndOfFrame;
        UpdateCull();
    }

    private void UpdateCull()
    {
        if (!IsLive || CullRect is not { } view)
            return;

        // PERF: transforms the visible area into the list's space once, instead of transforming every placeholder.
        m_view = InOwnSpace(view);
        var (min, max) = m_view;

        // Rows are hidden first, so that those that become visible can reuse them.
        m_comingIntoView.Clear();
        foreach (var node in m_nodes)
        {
            if (node.CullNodeRect is not { Owner.IsActive: true } place)
                continue;
            if (!Overlaps(place, min, max))
                node.SetCullState(false);
            else if (!node.IsVisible)
                m_comingIntoView.Add(node);
        }

        // A for loop, because filling a row may trigger another update.
        for (var i = 0; i < m_comingIntoView.Count; i++)
            m_comingIntoView[i].SetCullState(true);
    }

    private (Vector2 Min, Vector2 Max) InOwnSpace(Box view)
    {
        var area = view.Area;
        var one = Own(new Vector2(area.X, area.Y) - m_padding);
        var other = Own(new Vector2(area.X + area.Width, area.Y + area.Height) + m_padding);

        // The tolerance keeps rows hidden that only touch the edge, despite rounding errors.
        var slack = new Vector2(0.02f);
        return (Vector2.Min(one, other) + slack, Vector2.Max(one, other) - slack);

        Vector2 Own(Vector2 point) => Owner.ToLocal(view.Owner.ToWorld(new(point, 0))).AsVector2();
    }

    private static bool Overlaps(Box place, Vector2 min, Vector2 max)
    {
        var area = place.Area;
        var at = place.Owner.LocalPosition;
        var left = at.X + area.X;
        var bottom = at.Y + area.Y;
        return bottom + area.Height > min.Y && bottom < max.Y && left + area.Width > min.X && left < max.X;
    }
}
