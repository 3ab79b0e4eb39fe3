/// <summary>Keeps the copies of one layout that is shown and hidden all the time: a row, a figure, an effect.</summary>
public sealed partial class GameObjectPool
{
    private const ObjectFlags DONT_SAVE = ObjectFlags.NotSaved | ObjectFlags.NotSavedInBuild | ObjectFlags.KeepAssets;

    private readonly int m_tid;
    private readonly List<SceneObject> m_instances = [];
    private readonly List<SceneObject> m_stack = [];

    /// <param name="defaultParent">Where the copies wait. It is switched off, so they never wake there.</param>
    /// <param name="tid">The layout's id, which each copy carries.</param>
    public GameObjectPool(SceneObject? sourceAsset, SceneObject? defaultParent, int tid = 0)
    {
        SourceAsset = sourceAsset;
        DefaultParent = defaultParent;
        m_tid = tid;
        defaultParent?.IsActive = false;
    }

    public SceneObject? SourceAsset { get; }

    public SceneObject? DefaultParent { get; }

    /// <summary>A copy that somebody destroyed, as a screen does with its rows, is none any more.</summary>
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

    /// <summary>The most that a prefill asked for.</summary>
    public int PrefillCount { get; private set; }

    /// <summary>The most copies that were out at one time.</summary>
    public int MaxActive { get; private set; }

    /// <summary>Switched off, and placed as its layout says: the caller switches it on. The one that came back last goes first.</summary>
    public SceneObject? Get(SceneObject? parent = null)
    {
        var copy = Pop() ?? Make();
        MaxActive = Math.Max(MaxActive, m_instances.Count - m_stack.Count);
        copy?.SetParent(parent);
        PlaceAsNew(copy);
        return copy;
    }

    /// <inheritdoc cref="Get(SceneObject?)"/>
    public T? Get<T>(SceneObject? parent = null) where T : class => SourceAsset?.Get<T>() is null ? null : Get(parent)?.Get<T>();

    /// <param name="skipContainChecks">False: nothing happens to what this pool didn't make, or has back already.</param>
    public void Release(SceneObject? copy, bool skipContainChecks = false)
    {
        if (!copy.Alive() || (!skipContainChecks && !m_instances.Contains(copy)))
            return;
        copy.IsActive = false;

        // Being switched off may have brought it back.
        if (!skipContainChecks && m_stack.Contains(copy))
            return;
        if (copy.Parent != DefaultParent)
            copy.SetParent(DefaultParent);
        m_stack.Add(copy);
    }

    /// <summary>Makes copies until there are so many, those that are out included.</summary>
    public void Prefill(int count)
    {
        for (var missing = count - CountAll; missing > 0 && Make() is { } copy; missing--)
            Release(copy, skipContainChecks: true);
        PrefillCount = Math.Max(PrefillCount, count);
    }

    /// <summary>Destroys every copy, also those that are out.</summary>
    public void Clear()
    {
        var copies = m_instances.ToArray();
        m_instances.Clear();
        m_stack.Clear();
        foreach (var copy in Enumerable.Reverse(copies))
            copy.Destroy();
    }

    /// <summary>Whoever had it before may have moved, turned or faded it, as a list does that hangs its rows on other anchors.</summary>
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

        // A list that has the same copies as before sees nothing to arrange.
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
