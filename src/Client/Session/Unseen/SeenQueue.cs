namespace MORV.Client;

/// <summary>The things of one kind that the player has looked at, until the service has confirmed that it knows.</summary>
internal class SeenQueue<TKey> : List<TKey>
{
    /// <returns>False: it waits already.</returns>
    public bool Enqueue(TKey key)
    {
        if (Contains(key))
            return false;
        Add(key);
        return true;
    }

    /// <returns>A copy; null while there is nothing to send.</returns>
    public List<TKey>? ToSend() => Count > 0 ? [.. this] : null;

    /// <summary>What was queued while these were on their way stays.</summary>
    public void Confirm(List<TKey>? sent) => RemoveAll(key => sent?.Contains(key) == true);
}

/// <summary>The queue of a kind whose unseen things the service lists.</summary>
/// <param name="unseen">Gives the service's latest word.</param>
/// <param name="onMarked">Called for each new mark.</param>
internal sealed class UnseenTracker<TKey>(Func<IReadOnlyList<TKey>> unseen, Action? onMarked = null) : SeenQueue<TKey>
{
    /// <summary>Only counts: what waits here is taken to be on the service's list still.</summary>
    public bool IsAnyUnseen => unseen().Count > Count;

    public bool IsUnseen(TKey key) => !Contains(key) && unseen().Contains(key);

    public void GetUnseen(List<TKey>? into) => into?.AddRange(unseen().Where(key => !Contains(key)));

    public void MarkSeen(TKey key)
    {
        if (unseen().Contains(key) && Enqueue(key))
            onMarked?.Invoke();
    }
}
