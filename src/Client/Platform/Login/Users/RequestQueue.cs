namespace Platform.Login;

/// <summary>A request that waits for earlier ones of the same type, because they may already load everything that it needs.</summary>
public abstract class RequestQueue
{
    /// <summary>The queue that all requests of this class share. The first one is being processed.</summary>
    protected abstract Queue<RequestQueue> InternalQueue { get; }

    /// <summary>Whether nothing is left to load.</summary>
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

    public IEnumerator Process(bool checkComplete)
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

    public void Dequeue()
    {
        if (InternalQueue.TryPeek(out var head) && head == this)
            InternalQueue.Dequeue();
        if (InternalQueue.TryPeek(out var next))
            Runnable.Run(next.Process(checkComplete: true), "RequestDequeue");
    }

    /// <summary>Passes the result to the caller.</summary>
    protected abstract void OnComplete();

    /// <summary>Loads the data, and then calls <see cref="OnComplete"/>.</summary>
    protected abstract IEnumerator OnProcess();
}
