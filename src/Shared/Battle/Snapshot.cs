using System.Buffers;

namespace MORV.Shared;

/// <summary>A list as it stood, to walk while what is done on the way changes the list. Borrows its memory: dispose of it.</summary>
public readonly ref struct Snapshot<T> where T : class
{
    private readonly T[] m_borrowed;

    public Snapshot(List<T> list)
    {
        m_borrowed = list.Count == 0 ? [] : ArrayPool<T>.Shared.Rent(list.Count);
        list.CopyTo(m_borrowed);
        Items = m_borrowed.AsSpan(0, list.Count);
    }

    public Span<T> Items { get; }

    public Span<T>.Enumerator GetEnumerator() => Items.GetEnumerator();

    public void Dispose()
    {
        Items.Clear();
        if (m_borrowed.Length > 0)
            ArrayPool<T>.Shared.Return(m_borrowed);
    }
}
