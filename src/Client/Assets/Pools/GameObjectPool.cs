/// <summary>Pools the copies of a layout that is often shown and hidden, such as a row, a figure or an effect.</summary>
public sealed partial class GameObjectPool
{
    private const ObjectFlags DONT_SAVE = ObjectFlags.NotSaved | ObjectFlags.NotSavedInBuild | ObjectFlags.KeepAssets;

    private readonly int m_tid;
    private readonly List<SceneObject> m_instances = [];
    private readonly List<SceneObject> m_stack = [];

    /// <param name="defaultParent">The parent of unused copies. It is inactive, so that they aren't activated there.</param>
    /// <param name="tid">The layout's id, with which each copy is marked.</param>
    public GameObjectPool(SceneObject? sourceAsset, SceneObject? defaultParent, int tid = 0)
    {
        SourceAsset = sourceAsset;
        DefaultParent = defaultParent;
        m_tid = tid;
        defaultParent?.IsActive = false;
    }

    public SceneObject? SourceAsset { get; }

    public SceneObject? DefaultParent { get; }

    /// <summary>All existing copies. Copies that were destroyed from outside, for example with their screen, are dropped.</summary>
    public IReadOnlyList<SceneObject> Instances
    {
        get
        {
            m_instances.RemoveAll(copy => !copy.Alive());
            return m_instances;
        }
    }

    public int CountAll => Instances.Count;

    public int CountInactive => m_stack.Count(copy => copy.Alive());

    public int CountActive => CountAll - CountInactive;

    /// <summary>Returns an inactive copy, placed as in its layout. The caller activates it. The copy that was released last is used first.</summary>
    public SceneObject? Get(SceneObject? parent = null)
    {
        var copy = Pop() ?? Make();
        copy?.SetParent(parent);
        PlaceAsNew(copy);
        return copy;
    }

    /// <inheritdoc cref="Get(SceneObject?)"/>
    public T? Get<T>(SceneObject? parent = null) where T : class => SourceAsset?.Get<T>() is null ? null : Get(parent)?.Get<T>();

    /// <param name="skipContainChecks">If false, copies that aren't from this pool or were already released are ignored.</param>
    public void Release(SceneObject? copy, bool skipContainChecks = false)
    {
        if (!copy.Alive() || (!skipContainChecks && !m_instances.Contains(copy)))
            return;
        copy.IsActive = false;

        // Deactivating the copy may already have released it.
        if (!skipContainChecks && m_stack.Contains(copy))
            return;
        if (copy.Parent != DefaultParent)
            copy.SetParent(DefaultParent);
        m_stack.Add(copy);
    }

    /// <summary>Creates copies until there are this many, including those in use.</summary>
    public void Prefill(int count)
    {
        for (var missing = count - CountAll; missing > 0 && Make() is { } copy; missing--)
            Release(copy, skipContainChecks: true);
    }

    /// <summary>Destroys all copies, even those in use.</summary>
    public void Clear()
    {
        var copies = m_instances.ToArray();
        m_instances.Clear();
        m_stack.Clear();
        foreach (var copy in Enumerable.Reverse(copies))
            copy.Destroy();
    }

    /// <summary>Resets the copy's placement, because its last user may have moved, turned or faded it.</summary>
    private void PlaceAsNew(SceneObject? copy)
    {
        if (copy is null || !SourceAsset.Alive())
            return;
        copy.LocalRotation = SourceAsset.LocalRotation;
        copy.LocalScale = SourceAsset.LocalScale;
        if (copy.Box is not { } box || SourceAsset.Box is not { } source)
        {
            copy.LocalPosition = SourceAsset.LocalPosition;
            return;
        }
        box.AnchorMin = source.AnchorMin;
        box.AnchorMax = source.AnchorMax;
        box.Pivot = source.Pivot;
        box.SizeDelta = source.SizeDelta;
        box.AnchoredPosition = source.AnchoredPosition;
        box.Alpha = source.Alpha;

        // If a list gets the same copies as before, it doesn't notice that it has to arrange them again.
        copy.Parent?.Get<LayoutGroup>()?.MarkDirty();
    }

    private SceneObject? Pop()
    {
        while (m_stack is [.., var copy])
        {
            m_stack.RemoveAt(m_stack.Count - 1);
            if (copy.Alive())
                return copy;
        }
        return null;
    }

    private SceneObject? Make()
    {
        if (!SourceAsset.Alive())
            return null;
        var copy = AssetFactory.Instance.Instantiate(SourceAsset, m_tid, DefaultParent);
        copy.IsActive = false;
        m_instances.Add(copy);
        return copy;
    }
}
