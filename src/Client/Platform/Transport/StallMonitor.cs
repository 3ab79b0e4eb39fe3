namespace Platform.Networking;

/// <summary>Watches one transfer by the rules of a <see cref="StallDetection"/>. Times are in seconds.</summary>
internal sealed class StallMonitor(StallDetection detection, double start)
{
    private const float WARM_UP_SECONDS = 3;

    private double m_mark = start;
    private bool m_isWarm;
    private uint m_reached;

    /// <summary>Asked each frame.</summary>
    /// <param name="progress">0 to 1.</param>
    public bool IsStalled(double now, float progress)
    {
        if (!m_isWarm && now - m_mark > WARM_UP_SECONDS)
            (m_isWarm, m_mark) = (true, now);

        var (least, whole) = detection is { Type: StallDetectionType.Size, DownloadSize: > 0 }
            ? (detection.MinimumByteRate, detection.DownloadSize)
            : (detection.MinimumProgressRate, 100);
        if (!m_isWarm || now - m_mark <= least.Time)
            return false;

        var before = m_reached;
        (m_mark, m_reached) = (now, (uint)(progress * whole));
        return m_reached - before < least.Amount;
    }
}
