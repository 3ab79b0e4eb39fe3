using System.Collections.Concurrent;

/// <summary>Passes callbacks from other threads to the game's thread. One is called in each frame.</summary>
public sealed class CallbackQueue
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CallbackQueue));

    private readonly ConcurrentQueue<Action> m_callbacks = [];

    /// <param name="owner">Used to name the queue's routine.</param>
    public CallbackQueue(string owner) => Runnable.Run(Process(), $"{owner}.{nameof(CallbackQueue)}");

    public void Enqueue(Action callback) => m_callbacks.Enqueue(callback);

    private IEnumerator Process()
    {
        while (true)
        {
            try
            {
                if (m_callbacks.TryDequeue(out var callback))
                    callback();
            }
            catch (Exception fault)
            {
                // The callbacks behind it must still be called.
                sm_log.Error("A callback failed", fault);
            }
            yield return null;
        }
    }
}
