using System.Runtime.InteropServices;

namespace MORV.Shared;

/// <summary>
/// A list on loan until it is disposed. Actions set off talents, runes and effects that run further actions and change the
/// lists that are being walked, so each needs a list of its own; borrowing them keeps a battle from making garbage.
/// </summary>
public readonly struct PooledList<T> : IDisposable
{
    [ThreadStatic] private static Stack<List<T>>? sm_free;

    private readonly Stack<List<T>> m_lender;

    private PooledList(Stack<List<T>> lender)
    {
        m_lender = lender;
        Items = lender.TryPop(out var list) ? list : new List<T>(16);
    }

    public List<T> Items { get; }

    public static PooledList<T> Rent() => new(sm_free ??= []);

    /// <summary>The list as it stands now.</summary>
    public static PooledList<T> CopyOf(List<T> list)
    {
        var copy = Rent();
        copy.Items.AddRange(list);
        return copy;
    }

    public Span<T> AsSpan() => CollectionsMarshal.AsSpan(Items);

    public List<T>.Enumerator GetEnumerator() => Items.GetEnumerator();

    public void Dispose()
    {
        Items.Clear();
        m_lender.Push(Items);
    }
}
