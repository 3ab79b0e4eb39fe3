namespace MORV.Client;

/// <summary>
/// Makes a long list cheap. It sits beside the layout group inside a scroll view: every element gets an empty box there, and
/// only those that can be seen get a row.
/// </summary>
public sealed class CullToRect : Component
{
    /// <summary>Rows are ready this far beyond the edges.</summary>
    private readonly Vector2 m_padding;

    private readonly List<CullNodeData> m_nodes = [], m_comingIntoView = [];
    private ScrollView? m_scrollView;
    private Box? m_overrideCullRect;
    private bool m_hasOverride;
    private Routine? m_queueCull;

    /// <summary>Where <see cref="CullRect"/> lay on the list when the rows were last handed out.</summary>
    private (Vector2 Min, Vector2 Max) m_view;

    /// <summary>In the order in which they are shown.</summary>
    public IReadOnlyList<CullNodeData> CullNodes => m_nodes;

    public int NodeCount => m_nodes.Count;

    /// <summary>Through what the list is seen: its scroll view, unless another was given. Without any, no row comes or goes.</summary>
    public Box? CullRect => m_hasOverride ? m_overrideCullRect : m_scrollView?.Viewport;

    public void SetOverrideCullRect(Box? rect)
    {
        (m_overrideCullRect, m_hasOverride) = (rect, true);
        QueueCullCheck();
    }

    public void AddCullNode(CullNodeData? data) => InsertCullNode(data, -1);

    /// <param name="index">Below 0: at the end.</param>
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

    public void RemoveCullNode(CullNodeData? data) => RemoveCullNodeAt(m_nodes.IndexOf(data!));

    /// <summary>The element that stands for this.</summary>
    public void RemoveCullNode(object thing) => RemoveCullNodeAt(GetIndex(thing));

    /// <returns>Null: there is none at that place.</returns>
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

    /// <summary>For filters: an element that is off takes no room.</summary>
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
    public void SetCullNodeActive(object thing, bool active) => SetCullNodeActive(GetCullNodeData(thing), active);

    /// <inheritdoc cref="SetCullNodeActive(CullNodeData?, bool)"/>
    public void SetCullNodeActiveAt(int index, bool active) => SetCullNodeActive(m_nodes.ElementAtOrDefault(index), active);

    /// <summary>Gives all their rows, or takes them, until the list next looks.</summary>
    public void SetAllNodesVisible(bool value) => m_nodes.ForEach(node => node.SetCullState(value));

    /// <summary>The first that stands for this hero, item or record.</summary>
    public CullNodeData? GetCullNodeData(object thing) => m_nodes.Find(node => node.Contains(thing));

    /// <returns>-1: none stands for it.</returns>
    public int GetIndex(object thing) => m_nodes.FindIndex(node => node.Contains(thing));

    /// <returns>Null: it isn't in this list.</returns>
    public Box? GetRectTransformForCullNode(CullNodeData? data) => data?.CullNodeRect?.Owner.Parent == Owner ? data.CullNodeRect : null;

    public T? GetCullNode<T>(int index) where T : CullNodeData => m_nodes.ElementAtOrDefault(index) as T;

    public IEnumerable<T> GetCullNodes<T>() => m_nodes.OfType<T>();

    /// <summary>Equal ones keep their order. An element of another class comes to the comparer as null.</summary>
    public void SortNodes<T>(IComparer<T>? comparer) where T : CullNodeData
    {
        if (comparer is null)
            return;

        List<CullNodeData> sorted = [.. m_nodes.OrderBy(node => (node as T)!, comparer)];
        m_nodes.Clear();
        m_nodes.AddRange(sorted);
        sorted.ForEach(node => node.CullNodeRect!.Owner.SiblingIndex = int.MaxValue);
    }

    /// <summary>Hands out the rows at the end of the frame, once for all who ask.</summary>
    public void QueueCullCheck()
    {
        if (IsLive && m_queueCull is null or { IsDone: true })
            m_queueCull = StartRoutine(QueueCull());
    }

    /// <summary>Hands out the rows now.</summary>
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

    /// <summary>The view may grow with the window, and what stands above the list may get smaller, while nobody scrolls.</summary>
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

        // PERF: the view comes into the list's space once, in place of every box of a list that has moved into the view's.
        m_view = InOwnSpace(view);
        var (min, max) = m_view;

        // All hiding comes first: the rows that go back serve those that come into view.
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

        // A row that is being filled may make the list look again.
        for (var i = 0; i < m_comingIntoView.Count; i++)
            m_comingIntoView[i].SetCullState(true);
    }

    private (Vector2 Min, Vector2 Max) InOwnSpace(Box view)
    {
        var area = view.Area;
        var one = Own(new Vector2(area.X, area.Y) - m_padding);
        var other = Own(new Vector2(area.X + area.Width, area.Y + area.Height) + m_padding);

        // What only touches the edge stays hidden, however the way through the world has rounded.
        var slack = new Vector2(0.02f);
        return (Vector2.Min(one, other) + slack, Vector2.Max(one, other) - slack);

        Vector2 Own(Vector2 point) => Owner.ToLocal(view.Owner.ToWorld(new(point, 0))).AsVector2();
    }

    private static bool Overlaps(Box place, Vector2 min, Vector2 max)
    {
        var (area, at) = (place.Area, place.Owner.LocalPosition);
        var (left, bottom) = (at.X + area.X, at.Y + area.Y);
        return bottom + area.Height > min.Y && bottom < max.Y && left + area.Width > min.X && left < max.X;
    }
}
