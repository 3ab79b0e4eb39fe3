namespace MORV.Client;

/// <summary>
/// Makes a long list cheap. It sits beside the layout group inside a scroll view: every element gets an empty box there, and
/// only those that can be seen get a row.
/// </summary>
public sealed class CullToRect : Component
{
    /// <summary>Rows are ready this far beyond the edges.</summary>
    private readonly Vector2 m_padding;

    private readonly List<CullNodeData> m_nodes = [];
    private ScrollView? m_scrollView;
    private Routine? m_queueCull;

    /// <summary>In the order in which they are shown.</summary>
    public IReadOnlyList<CullNodeData> CullNodes => m_nodes;

    public int NodeCount => m_nodes.Count;

    public void AddCullNode(CullNodeData data) => InsertCullNode(data, m_nodes.Count);

    public void InsertCullNode(CullNodeData data, int index)
    {
        m_nodes.Insert(index, data);
        data.SetCullNode(new SceneObject("CullNode", Owner, withBox: true) { SiblingIndex = index }.Box);
    }

    public void RemoveCullNode(CullNodeData? data)
    {
        if (data is null || !m_nodes.Remove(data))
            return;

        var placeholder = data.CullNodeRect!.Owner;
        data.SetCullNode(null);
        placeholder.Destroy();
    }

    public void Clear()
    {
        while (m_nodes is [.., var last])
            RemoveCullNode(last);
    }

    /// <summary>For filters: an element that is off takes no room.</summary>
    public void SetCullNodeActive(CullNodeData data, bool active)
    {
        if (!active)
            data.SetCullState(false);
        data.CullNodeRect?.Owner.IsActive = active;
        QueueCullCheck();
    }

    public IEnumerable<T> GetCullNodes<T>() => m_nodes.OfType<T>();

    public void SortNodes<T>(IComparer<T> comparer) where T : CullNodeData
    {
        List<T> sorted = [.. m_nodes.Cast<T>().Order(comparer)];
        m_nodes.Clear();
        m_nodes.AddRange(sorted);
        sorted.ForEach(node => node.CullNodeRect!.Owner.SiblingIndex = int.MaxValue);
    }

    /// <summary>Hands out the rows now, not at the end of the frame.</summary>
    public void ForceCullCheck()
    {
        Ui.LayoutNow();
        UpdateCull();
    }

    protected override void OnActivated()
    {
        m_scrollView = Owner.GetAbove<ScrollView>();
        Listen(m_scrollView, nameof(m_scrollView.Moved), OnScroll);
        QueueCullCheck();
    }

    protected override void OnDeactivated() => m_nodes.ForEach(node => node.SetCullState(false));

    protected override void OnChildrenChanged() => QueueCullCheck();

    protected override void OnBoxResized() => QueueCullCheck();

    private void OnScroll(Vector2 position) => UpdateCull();

    private void QueueCullCheck()
    {
        if (IsLive && m_queueCull is null or { IsDone: true })
            m_queueCull = StartRoutine(QueueCull());
    }

    private IEnumerator QueueCull()
    {
        yield return Wait.EndOfFrame;
        UpdateCull();
    }

    private void UpdateCull()
    {
        if (!IsLive)
            return;

        // All hiding comes first: the rows that go back serve those that come into view.
        foreach (var node in m_nodes)
        {
            if (node.IsVisible && !CanBeSeen(node))
                node.SetCullState(false);
        }
        foreach (var node in m_nodes)
        {
            if (!node.IsVisible && CanBeSeen(node))
                node.SetCullState(true);
        }
    }

    private bool CanBeSeen(CullNodeData node)
    {
        if (!node.IsActive || m_scrollView?.Viewport is not { Area: var view } viewport)
            return node.IsActive;

        Span<Vector3> corners = stackalloc Vector3[4];
        node.CullNodeRect!.WorldCorners(corners);
        var min = viewport.Owner.ToLocal(corners[0]).AsVector2() - m_padding;
        var max = viewport.Owner.ToLocal(corners[2]).AsVector2() + m_padding;
        return max.X > view.X && min.X < view.X + view.Width && max.Y > view.Y && min.Y < view.Y + view.Height;
    }
}
