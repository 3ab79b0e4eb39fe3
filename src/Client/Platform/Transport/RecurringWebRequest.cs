namespace Platform.Networking;

/// <summary>Repeats a request at the interval that the service asks for, and less often while the service is overloaded.</summary>
/// <param name="requestRoutine">Creates the routine for one run. It must send its request before it first yields.</param>
public sealed class RecurringWebRequest(float waitTimeMS, Func<IEnumerator> requestRoutine, string name) : IDisposable
{
    private const float BACKOFF_BASE = 2;

    private int? m_overrideMS;
    private int m_overloadCount;

    public bool IsRunning { get; private set; }
    public bool IsWaitingForResponse { get; private set; }

    public float GetBaseWaitTimeMS() => m_overrideMS ?? waitTimeMS;

    public float GetCurrentWaitTimeMS() => GetBaseWaitTimeMS() * MathF.Pow(BACKOFF_BASE, m_overloadCount);

    public void Start()
    {
        if (IsRunning || Runnable.TrackedCount(name) > 0)
            return;
        if (name.Length == 0 || waitTimeMS < 1)
            throw new InvalidOperationException("Request is not correctly configured!");
        IsRunning = true;
        WWWManager.TrackRecurringRequest(name);
        Runnable.Run(ProcessRequest(), name);
    }

    /// <returns>False if it wasn't running.</returns>
    public bool Stop()
    {
        if (!IsRunning)
            return false;
        Runnable.Cancel(name);
        WWWManager.RemoveRecurringRequest(name);
        IsRunning = false;
        IsWaitingForResponse = false;
        return true;
    }

    public void Dispose() => Stop();

    private IEnumerator ProcessRequest()
    {
        while (true)
        {
            IsWaitingForResponse = true;
            // Runs as a separate routine, so that an exception in one run doesn't stop all later ones.
            yield return Runnable.Run(requestRoutine(), name);
            IsWaitingForResponse = false;

            // If the request was stopped during its first step, the routine wasn't registered by name yet, and couldn't be cancelled.
            if (!IsRunning)
                yield break;

            var backoff = WWWManager.RecurringRequestStatus(name);
            m_overrideMS = backoff?.PollingTimeOverrideMS;
            m_overloadCount = Math.Max(m_overloadCount + (backoff?.BackoffOverloaded == true ? 1 : -1), 0);
            yield return Wait.RealSeconds(GetCurrentWaitTimeMS() / 1000);
        }
    }
}
