namespace MORV.Client;

/// <summary>Things of one kind that the player has looked at. They are kept until the service has confirmed them.</summary>
internal class SeenQueue<TKey> : List<TKey>
{
    /// <returns>False if it's already queued.</returns>
    public bool Enqueue(TKey key)
    {
        if (Contains(key))
            return false;
        Add(key);
        return true;
    }

    /// <returns>A copy, or null if there is nothing to send.</returns>
    public List<TKey>? ToSend() => Count > 0 ? [.. this] : null;
}

/// <summary>The queue for a kind of thing whose unseen ones are listed by the service.</summary>
/// <param name="unseen">Returns the service's latest list.</param>
/// <param name="onMarked">Called for each new mark.</param>
internal sealed class UnseenTracker<TKey>(Func<IReadOnlyList<TKey>> unseen, Action? onMarked = null) : SeenQueue<TKey>
{
    /// <summary>Only compares the counts, on the assumption that everything queued here is still on the service's list.</summary>
    public bool IsAnyUnseen => unseen().Count > Count;

    public bool IsUnseen(TKey key) => !Contains(key) && unseen().Contains(key);

    public void GetUnseen(List<TKey>? into) => into?.AddRange(unseen().Where(key => !Contains(key)));

    public void MarkSeen(TKey key)
    {
        if (unseen().Contains(key) && Enqueue(key))
            onMarked?.Invoke();
    }
}
