using System.Collections;

/// <summary>A list of authored rules of different types. Rules that aren't a <typeparamref name="T"/> are stored as null.</summary>
public class PolymorphicListBase<T> : List<T>, IList where T : PolymorphicListEntry
{
    public PolymorphicListBase()
    {
    }

    public PolymorphicListBase(int capacity) : base(capacity)
    {
    }

    public PolymorphicListBase(IEnumerable<T> entries) : base(entries)
    {
    }

    [PublicAPI] public Type EntryType => typeof(T);

    object? IList.this[int index]
    {
        get => this[index];
        set => this[index] = AsEntry(value);
    }

    int IList.Add(object? value)
    {
        Add(AsEntry(value));
        return Count - 1;
    }

    void IList.Insert(int index, object? value) => Insert(index, AsEntry(value));

    bool IList.Contains(object? value) => Contains(AsEntry(value));

    int IList.IndexOf(object? value) => IndexOf(AsEntry(value));

    void IList.Remove(object? value) => Remove(AsEntry(value));

    /// <summary>Iterates over the entries, skipping those that are null. They only exist to preserve the indices of the others.</summary>
    public new PresentEntries GetEnumerator() => new(base.GetEnumerator());

    private static T AsEntry(object? value) => (value as T)!;

    public struct PresentEntries(Enumerator all)
    {
        private Enumerator m_all = all;

        public readonly T Current => m_all.Current;

        public bool MoveNext()
        {
            while (m_all.MoveNext())
            {
                if (m_all.Current is not null)
                    return true;
            }
            return false;
        }
    }
}

/// <summary>A list for rules of any type.</summary>
[Tagged]
public sealed class PolymorphicList : PolymorphicListBase<PolymorphicListEntry>;
