/// <summary>Work that would stall a frame. A <see cref="TaskProcessor"/> takes it through its three stages.</summary>
public abstract class BackgroundTask
{
    /// <summary>All stages are over, well or badly.</summary>
    public bool IsComplete { get; private set; }

    /// <summary><see cref="Process"/> threw; then <see cref="Complete"/> doesn't run.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>On the thread that queues it.</summary>
    public virtual void PreProcess()
    {
    }

    /// <summary>On the worker: it must not touch the scene or the session.</summary>
    public abstract void Process();

    /// <summary>Back on the main thread.</summary>
    public virtual IEnumerator Complete()
    {
        yield break;
    }

    internal void Finish()
    {
        if (Runnable.Run(FinishCR(), "TaskFinish") is null)
            IsComplete = true;
    }

    private IEnumerator FinishCR()
    {
        try
        {
            if (!HasFailed)
                yield return Complete();
        }
        finally
        {
            IsComplete = true;
        }
    }
}
