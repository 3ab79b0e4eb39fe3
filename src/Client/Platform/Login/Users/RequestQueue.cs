namespace Platform.Login;

/// <summary>A load that waits for the earlier ones of its kind, which may well fetch all that it needs.</summary>
public abstract class RequestQueue
{
    /// <summary>One for all requests of the class. Its head is the one at work.</summary>
    protected abstract Queue<RequestQueue> InternalQueue { get; }

    /// <summary>Nothing is left to fetch.</summary>
    protected abstract bool IsComplete { get; }

    public void Enqueue()
    {
        if (IsComplete)
        {
            OnComplete();
            return;
        }
        InternalQueue.Enqueue(this);
        if (InternalQueue.Count == 1)
            Runnable.Run(Process(checkComplete: false), "RequestEnqueue");
    }

    /// <summary>Delivers the result.</summary>
    protected abstract void OnComplete();

    /// <summary>Fetches, and ends by calling <see cref="OnComplete"/>.</summary>
    protected abstract IEnumerator OnProcess();

    private IEnumerator Process(bool checkComplete)
    {
        try
        {
            if (checkComplete && IsComplete)
                OnComplete();
            else
                yield return Runnable.Run(OnProcess(), "RequestQueueProcess");
        }
        finally
        {
            Dequeue();
        }
    }

    private void Dequeue()
    {
        if (InternalQueue.TryPeek(out var head) && head == this)
            InternalQueue.Dequeue();
        if (InternalQueue.TryPeek(out var next))
            Runnable.Run(next.Process(checkComplete: true), "RequestDequeue");
    }
}
