namespace MORV.Client;

/// <summary>The service's clock, on which all schedules are based: the time that the service last reported, plus the time since then.</summary>
[StartsWithGame(StartOrder.ServerTime)]
public sealed class ServerTimeManager : MonoSingleton<ServerTimeManager>
{
    private const float UPDATE_TIME_SECONDS = 30, RETRY_SECONDS = 1;

    /// <summary>
    /// For how many milliseconds the clock runs without an update from the service. It then stops, even if the device's clock was changed.
    /// </summary>
    private const double TIME_DIFF_CLAMP = 90_000;

    /// <summary>The longest plausible time between two frames. If it was longer, the machine was asleep or its clock was changed.</summary>
    private const double LONGEST_FRAME_SECONDS = 10;

    private ServerTimeArgs? m_cachedTime;
    private bool m_requestingTime;
    private double m_nextRequest;
    private DateTime m_lastFrame = Clock.UtcNow;

    /// <summary>This clock as a time provider for the session.</summary>
    public TimeProvider Time => field ??= new Provider(this);

    public bool HasValidTime => m_cachedTime is not null;

    /// <summary>
    /// Whether the clock has stopped, because there was no update yet, none for too long, or none since the device's clock was changed.
    /// </summary>
    private bool IsStopped => m_cachedTime is not { RequestAge.TotalMilliseconds: >= 0 and < TIME_DIFF_CLAMP };

    /// <summary>The current time. The beginning of 1970 until the first response.</summary>
    public DateTime CachedTimeUTC => m_cachedTime is { } time
        ? time.UTC.AddMilliseconds((long)Math.Clamp(time.RequestAge.TotalMilliseconds, 0, TIME_DIFF_CLAMP))
        : DateTime.UnixEpoch;

    public void UpdateServerTime()
    {
        if (m_requestingTime)
            return;
        m_requestingTime = true;
        LoginClient.Instance.RequestServerTime(OnServerTimeReceived);
    }

    public void OnServerTimeReceived(ServerTimeArgs? time)
    {
        m_requestingTime = false;
        m_cachedTime = time ?? m_cachedTime;
        m_nextRequest = Clock.RealNow + (IsStopped ? RETRY_SECONDS : UPDATE_TIME_SECONDS);
    }

    protected override void OnCreateInstance() => Reachability.Instance.StatusChanged += _ =>
    {
        if (Reachability.IsConnected)
            UpdateServerTime();
    };

    protected override void OnUpdate()
    {
        var hasJumped = (Clock.UtcNow - m_lastFrame).Duration().TotalSeconds > LONGEST_FRAME_SECONDS;
        m_lastFrame = Clock.UtcNow;
        if (hasJumped || Clock.RealNow >= m_nextRequest)
            UpdateServerTime();
    }

    protected override void OnAppPause(bool paused)
    {
        if (!paused)
            UpdateServerTime();
    }

    private sealed class Provider(ServerTimeManager manager) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(manager.CachedTimeUTC, TimeSpan.Zero);
    }
}
