using System.Collections.Concurrent;

/// <summary>Answers that come on other threads. Each is handled in a frame of its own, on the game's thread.</summary>
public sealed class CallbackQueue
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CallbackQueue));

    private readonly ConcurrentQueue<Action> m_callbacks = [];

    /// <param name="owner">Names its routine.</param>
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
                // Those behind it are still waited for.
                sm_log.Error("A callback failed", fault);
            }
            yield return null;
        }
    }
}
