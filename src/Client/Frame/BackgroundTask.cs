/// <summary>Work that would stall a frame. A <see cref="TaskProcessor"/> runs its three stages.</summary>
public abstract class BackgroundTask
{
    /// <summary>Whether all stages are over, even if one has failed.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>Whether <see cref="Process"/> has failed. If so, <see cref="Complete"/> doesn't run.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>Runs on the thread that queues the task.</summary>
    public virtual void PreProcess()
    {
    }

    /// <summary>Runs on the worker thread. It must not touch the scene or the session.</summary>
    public abstract void Process();

    /// <summary>Runs on the main thread afterwards.</summary>
    public virtual IEnumerator Complete()
    {
        yield break;
    }

    public void Finish()
    {
        if (Runnable.Run(FinishCR(), "TaskFinish") is null)
            IsComplete = true;
    }

    public IEnumerator FinishCR()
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
