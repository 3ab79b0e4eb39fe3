/// <summary>
/// A machine's clock can be wrong, and be put right again. What was stored meanwhile then lies far ahead, and whatever waits
/// for it would wait as long. Passed through here, a wrong clock costs at most one interval or period.
/// </summary>
/// <remarks>The service bounds each stored time before it uses it, <b>and stores what it gets</b>: else the wait never shrinks.</remarks>
public static class ClockBounds
{
    /// <summary>The game's clock only follows the service's, so a fresh stamp may seem a little ahead to it.</summary>
    private static readonly TimeSpan sm_tolerance = TimeSpan.FromMinutes(1);

    /// <summary>When something last happened (a refill, a claim, a reset): not after now. Both in the same unit.</summary>
    public static T ClampPast<T>(T stored, T now) where T : IComparable<T> => stored.CompareTo(now) > 0 ? now : stored;

    /// <summary>When something is next due (a refresh, the end of a cooldown): at most one period from now. All in the same unit.</summary>
    public static long ClampDeadline(long stored, long now, long period) => Math.Min(stored, now + period);

    /// <inheritdoc cref="ClampDeadline(long, long, long)"/>
    public static DateTime ClampDeadline(DateTime stored, DateTime now, TimeSpan period) => ClampPast(stored, now + period);

    /// <summary>For the game: this stamp counts for nothing. If a poll has the service bound it, that is due.</summary>
    public static bool IsAhead(DateTime stamp, DateTime now) => stamp - now > sm_tolerance;
}
