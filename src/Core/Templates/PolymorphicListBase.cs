using System.Collections;

/// <summary>Authored rules of mixed kinds, in order. To who doesn't know its kind, anything of another counts as an empty entry.</summary>
public class PolymorphicListBase<T> : List<T>, IList where T : PolymorphicListEntry
{
    public PolymorphicListBase()
    {
    }

    public PolymorphicListBase(IEnumerable<T> entries) : base(entries)
    {
    }

    public Type EntryType => typeof(T);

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

    private static T AsEntry(object? value) => (value as T)!;
}

/// <summary>A list of any rules.</summary>
[Tagged]
public sealed class PolymorphicList : PolymorphicListBase<PolymorphicListEntry>;
