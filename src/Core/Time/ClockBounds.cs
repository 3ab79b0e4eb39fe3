/// <summary>
/// Limits the damage of a wrong clock. Times that were stored while a machine's clock was ahead lie far in the future once it is corrected,
/// and anything that waits for them would wait for as long. With these methods, the wait is at most one interval or period.
/// </summary>
/// <remarks>The service must limit each stored time before it uses it, <b>and store the result</b>. Otherwise the wait never gets shorter.</remarks>
public static class ClockBounds
{
    /// <summary>The game's clock follows that of the service, so a recent time may appear to be slightly in the future.</summary>
    private static readonly TimeSpan sm_tolerance = TimeSpan.FromMinutes(1);

    /// <summary>Limits the time at which something last happened (a refill, a claim, a reset) to now. Both values must have the same unit.</summary>
    public static T ClampPast<T>(T stored, T now) where T : IComparable<T> => stored.CompareTo(now) > 0 ? now : stored;

    /// <summary>Limits when something is next due (a refresh, the end of a cooldown) to one period from now, in the same unit.</summary>
    public static long ClampDeadline(long stored, long now, long period) => Math.Min(stored, now + period);

    /// <inheritdoc cref="ClampDeadline(long, long, long)"/>
    public static DateTime ClampDeadline(DateTime stored, DateTime now, TimeSpan period) => ClampPast(stored, now + period);

    /// <summary>Whether a stored time lies in the future and must be ignored. Polls that let the service correct it are then due.</summary>
    public static bool IsAhead(DateTime stamp, DateTime now) => stamp - now > sm_tolerance;
}
