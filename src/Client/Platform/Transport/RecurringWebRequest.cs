namespace Platform.Networking;

/// <summary>Asks again and again, at the pace that the service wishes, and ever more slowly while it is overloaded.</summary>
/// <param name="requestRoutine">Makes the routine for one run; it must send its request before it first waits.</param>
public sealed class RecurringWebRequest(float waitTimeMS, Func<IEnumerator> requestRoutine, string name) : IDisposable
{
    private const float BACKOFF_BASE = 2;

    /// <summary>Without an end to them a poll would be as good as dead after a long overload.</summary>
    private const int MAX_DOUBLINGS = 6;

    private int? m_overrideMS;
    private int m_overloadCount;

    public bool IsRunning { get; private set; }
    public bool IsWaitingForResponse { get; private set; }
    public float BaseWaitTimeMS => m_overrideMS ?? waitTimeMS;
    public float CurrentWaitTimeMS => BaseWaitTimeMS * MathF.Pow(BACKOFF_BASE, m_overloadCount);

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

    /// <returns>False: it wasn't running.</returns>
    public bool Stop()
    {
        if (!IsRunning)
            return false;
        Runnable.Cancel(name);
        WWWManager.RemoveRecurringRequest(name);
        (IsRunning, IsWaitingForResponse) = (false, false);
        return true;
    }

    public void Dispose() => Stop();

    private IEnumerator ProcessRequest()
    {
        while (true)
        {
            IsWaitingForResponse = true;
            // A routine of its own: a fault in one run mustn't end all later ones.
            yield return Runnable.Run(requestRoutine(), name);
            IsWaitingForResponse = false;

            // What ends itself in its first step isn't known by its name yet.
            if (!IsRunning)
                yield break;

            var backoff = WWWManager.RecurringRequestStatus(name);
            m_overrideMS = backoff?.PollingTimeOverrideMS;
            m_overloadCount = Math.Clamp(m_overloadCount + (backoff?.BackoffOverloaded == true ? 1 : -1), 0, MAX_DOUBLINGS);
            yield return Wait.RealSeconds(CurrentWaitTimeMS / 1000);
        }
    }
}
