namespace MORV.Client;

/// <summary>A short list: its rows come from pools, lie under its object, and go back when it is switched off.</summary>
public class EntryListElement : Component
{
    private readonly List<Component> m_entries = [];

    public int EntryCount => m_entries.Count;

    /// <returns>Null: there is no such layout, or it is no <typeparamref name="T"/>.</returns>
    public T? AddEntry<T>(int tid) where T : Component
    {
        if (GameObjectPool.GetFromPool<T>(tid, Owner) is not { } entry)
            return null;

        entry.Owner.IsActive = true;
        m_entries.Add(entry);
        return entry;
    }

    public List<T> GetEntryList<T>() => [.. m_entries.OfType<T>()];

    public void RemoveEntry(Component entry)
    {
        if (m_entries.Remove(entry))
            GameObjectPool.ReleaseToPool(entry);
    }

    public void ClearEntries()
    {
        while (m_entries is [.., var last])
            RemoveEntry(last);
    }

    protected override void OnDeactivated() => ClearEntries();
}
