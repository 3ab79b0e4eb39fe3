using System.Collections;

namespace TextResourceEditorHelpers;

/// <summary>A part of a document, which is found by its name. The name never changes.</summary>
public interface ILocDocCollectionItem
{
    string Name { get; }
}

/// <summary>Uniquely named items, in the order in which they were added. Any change marks the document as changed.</summary>
public abstract class LocDocCollection<T>(LocDoc? doc) : IEnumerable<T> where T : class, ILocDocCollectionItem
{
    private readonly List<T> m_items = [];
    private readonly Dictionary<string, T> m_itemsByName = [];
    private List<T>? m_sortedItems;
    private List<string>? m_sortedNames;

    public LocDoc Doc { get; } = doc ?? throw LocDoc.CreateException("Doc cannot be null");

    public int Count => m_items.Count;

    [PublicAPI] public IReadOnlyList<T> Items => m_items.AsReadOnly();

    /// <summary>The items sorted by name, by the rules of the current culture.</summary>
    public IReadOnlyList<T> SortedItems => m_sortedItems ??= [.. m_items.OrderBy(item => item.Name, StringComparer.CurrentCulture)];

    public IReadOnlyList<string> SortedNames => m_sortedNames ??= [.. SortedItems.Select(item => item.Name)];

    public T? this[string name] => m_itemsByName.GetValueOrDefault(name);

    /// <returns>The item that has this name now, which may be an older one.</returns>
    public T? Add(T? item)
    {
        if (item is null)
            return null;
        if (!m_itemsByName.TryAdd(item.Name, item))
            return DuplicateAdd(m_itemsByName[item.Name], item);

        m_items.Add(item);
        NoteChange();
        OnAdd(item);
        return item;
    }

    public void Remove(T? item)
    {
        if (item is null || !m_items.Remove(item))
            return;

        m_itemsByName.Remove(item.Name);
        NoteChange();
        OnRemove(item);
    }

    public void Remove(string name) => Remove(this[name]);

    /// <summary>Takes over the items of another collection. Items whose names exist here already remain the same objects.</summary>
    public void Reload(LocDocCollection<T> source)
    {
        var gone = SortedNames.ToHashSet();
        foreach (var item in source)
        {
            gone.Remove(item.Name);
            Reload(this[item.Name] ?? Add(Make(item.Name))!, item);
        }
        foreach (var name in gone)
            Remove(name);
    }

    public IEnumerator<T> GetEnumerator() => m_items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => $"{GetType().Name}, Count={Count}";

    protected abstract T Make(string name);

    protected abstract void Reload(T item, T source);

    protected virtual void OnAdd(T item)
    {
    }

    /// <returns>Which of the two items of the same name is kept.</returns>
    protected virtual T DuplicateAdd(T existing, T added) => existing;

    protected virtual void OnRemove(T item)
    {
    }

    private void NoteChange()
    {
        m_sortedItems = null;
        m_sortedNames = null;
        Doc.IsDirty = true;
    }
}
