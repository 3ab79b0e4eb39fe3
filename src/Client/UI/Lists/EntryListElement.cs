namespace MORV.Client;

/// <summary>A short list. Its rows come from pools, are placed under its object, and are returned when it is switched off.</summary>
public class EntryListElement : Component
{
    /// <summary>Whether rows are pooled. Otherwise they are created and destroyed each time.</summary>
    [FromLayout] private readonly bool m_usePool = true;

    [FromLayout] private readonly SceneObject? m_entryParent;

    private readonly List<Component> m_entries = [];

    /// <summary>The parent of the rows: the list's own object, unless the layout names another.</summary>
    public SceneObject EntryParent => m_entryParent ?? Owner;

    public int EntryCount => m_entries.Count;

    /// <returns>Null if the layout doesn't exist or has no <typeparamref name="T"/>.</returns>
    public T? AddEntry<T>(int tid) where T : Component
    {
        if ((m_usePool ? GameObjectPool.GetFromPool<T>(tid, EntryParent) : Instantiate<T>(tid)) is not { } entry)
            return null;

        entry.Owner.IsActive = true;
        m_entries.Add(entry);
        return entry;
    }

    public T? GetEntry<T>(int index) where T : Component => m_entries.ElementAtOrDefault(index) as T;

    public T? FindEntry<T>(Func<T, bool> predicate) where T : Component => m_entries.OfType<T>().FirstOrDefault(predicate);

    /// <summary>Returns the entries of this class.</summary>
    public List<T> GetEntryList<T>() => [.. m_entries.OfType<T>()];

    public void RemoveEntry(Component? entry)
    {
        if (entry is null || !m_entries.Remove(entry))
            return;

        if (m_usePool)
            GameObjectPool.ReleaseToPool(entry);
        else
            entry.Owner.Destroy();
    }

    public void ClearEntries()
    {
        while (m_entries is [.., var last])
            RemoveEntry(last);
    }

    [PublicAPI]
    public void ToggleEntries(bool visible)
    {
        for (var i = m_entries.Count - 1; i >= 0; i--)
            m_entries[i].Owner.IsActive = visible;
    }

    /// <summary>Moves the first entry to the end, for lists that rotate.</summary>
    /// <returns>False if the list is empty.</returns>
    [PublicAPI]
    public bool FirstEntryToLast()
    {
        if (m_entries.Count == 0 || EntryParent.Children is not [var first, ..])
            return false;

        first.SiblingIndex = int.MaxValue;
        return true;
    }

    protected override void OnDeactivated() => ClearEntries();

    private T? Instantiate<T>(int tid) where T : Component =>
        AssetCacher.Instance.CacheAsset<SceneObject>(tid) is { } source && source.Get<T>() is not null
            ? source.Copy(EntryParent).Get<T>()
            : null;
}
