using System.Runtime.InteropServices;

namespace MORV.Shared;

/// <summary>
/// A pooled list, which is returned when this is disposed. Actions can trigger talents, runes and effects, whose own actions change the
/// lists that are being enumerated, so each loop needs its own copy. Pooling them avoids garbage during a battle.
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

    /// <summary>Returns a copy of the list.</summary>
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
