namespace Platform.Networking;

/// <summary>Monitors a transfer according to a <see cref="StallDetection"/>. All times are in seconds.</summary>
internal sealed class StallMonitor(StallDetection detection, double start)
{
    private const float WARM_UP_SECONDS = 3;

    private double m_mark = start;
    private bool m_isWarm;
    private uint m_reached;

    /// <summary>Records the progress, and returns whether the transfer has stalled. Must be called every frame.</summary>
    /// <param name="progress">From 0 to 1.</param>
    public bool DetectStall(double now, float progress)
    {
        if (!m_isWarm && now - m_mark > WARM_UP_SECONDS)
        {
            m_isWarm = true;
            m_mark = now;
        }

        var (least, whole) = detection is { Type: StallDetectionType.Size, DownloadSize: > 0 }
            ? (detection.MinimumByteRate, detection.DownloadSize)
            : (detection.MinimumProgressRate, 100);
        if (!m_isWarm || now - m_mark <= least.Time)
            return false;

        var before = m_reached;
        m_mark = now;
        m_reached = (uint)(progress * whole);
        return m_reached - before < least.Amount;
    }
}
