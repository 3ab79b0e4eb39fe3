namespace MORV.Client;

/// <summary>The service's clock, which all schedules go by: its last answer, plus the time since.</summary>
[StartsWithGame(StartOrder.ServerTime)]
public sealed class ServerTimeManager : MonoSingleton<ServerTimeManager>
{
    private const float UPDATE_TIME_SECONDS = 30, RETRY_SECONDS = 1;

    /// <summary>Without news from the service the clock stops after this, whatever the device's own does.</summary>
    private const double TIME_DIFF_CLAMP = 90_000;

    /// <summary>Between two frames. After more the machine has slept, and with it all that counts seconds, or its clock was set.</summary>
    private const double LONGEST_FRAME_SECONDS = 10;

    private ServerTimeArgs? m_cachedTime;
    private bool m_requestingTime;
    private double m_nextRequest;
    private DateTime m_lastFrame = Clock.UtcNow;

    /// <summary>This clock, for the session.</summary>
    public TimeProvider Time => field ??= new Provider(this);

    public bool HasValidTime => m_cachedTime is not null;

    /// <summary>It has no answer, or none since the machine has slept or its clock was set.</summary>
    private bool IsStopped => m_cachedTime is not { RequestAge.TotalMilliseconds: >= 0 and < TIME_DIFF_CLAMP };

    /// <summary>The beginning of 1970 until the first answer.</summary>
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

    private void OnServerTimeReceived(ServerTimeArgs? time)
    {
        m_requestingTime = false;
        m_cachedTime = time ?? m_cachedTime;
        m_nextRequest = Clock.RealNow + (IsStopped ? RETRY_SECONDS : UPDATE_TIME_SECONDS);
    }

    private sealed class Provider(ServerTimeManager manager) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(manager.CachedTimeUTC, TimeSpan.Zero);
    }
}
