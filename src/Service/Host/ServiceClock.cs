namespace MORV.Service;

/// <summary>The service's time. It follows another clock, but tests and developers can move it.</summary>
public sealed class ServiceClock(TimeProvider source) : TimeProvider
{
    private long m_movedTicks;

    /// <summary>A clock that stands still until it is moved.</summary>
    public static ServiceClock StoppedAt(DateTime utc) => new(new Stopped(utc));

    public DateTime UtcNow => GetUtcNow().UtcDateTime;

    public override DateTimeOffset GetUtcNow() => source.GetUtcNow().AddTicks(Interlocked.Read(ref m_movedTicks));

    [PublicAPI("for tests")]
    public void Advance(TimeSpan by) => Interlocked.Add(ref m_movedTicks, by.Ticks);

    private sealed class Stopped(DateTime utc) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(utc, TimeSpan.Zero);
    }
}
