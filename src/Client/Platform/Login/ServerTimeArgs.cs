namespace Platform.Login;

/// <summary>A time reported by the service, and when the device received it.</summary>
public readonly struct ServerTimeArgs(long epochMilliseconds)
{
    private static readonly long sm_earliest = DateTimeOffset.MinValue.ToUnixTimeMilliseconds();
    private static readonly long sm_latest = DateTimeOffset.MaxValue.ToUnixTimeMilliseconds();

    /// <summary>The service's time. Values outside the supported range are clamped to it.</summary>
    public DateTime UTC { get; } = DateTimeOffset.FromUnixTimeMilliseconds(Math.Clamp(epochMilliseconds, sm_earliest, sm_latest)).UtcDateTime;

    /// <summary>When the time was received, by the device's clock.</summary>
    public DateTime CreationTimeUTC { get; } = Clock.UtcNow;

    public TimeSpan RequestAge => Clock.UtcNow - CreationTimeUTC;

    [PublicAPI]
    public DateTime InLocalTimeZone() => UTC.ToLocalTime();

    /// <summary>Returns the milliseconds since midnight.</summary>
    /// <param name="timeZone">Null for UTC.</param>
    public long TimeSinceMidnight(TimeZoneInfo? timeZone = null) => (long)In(timeZone).TimeOfDay.TotalMilliseconds;

    /// <summary>Returns the milliseconds since this day of the week last began.</summary>
    public long TimeSinceWeekly(DayOfWeek firstDayAfterReset, TimeZoneInfo? timeZone = null) =>
        (In(timeZone).DayOfWeek - firstDayAfterReset + 7) % 7 * TimeSpan.MillisecondsPerDay + TimeSinceMidnight(timeZone);

    public override string ToString() => $"Server Time is {UTC}, request is {RequestAge} old, {TimeSinceMidnight()} ms since midnight, "
        + $"{TimeSinceWeekly(DayOfWeek.Monday)} ms since reset";

    private DateTime In(TimeZoneInfo? timeZone) => timeZone is null ? UTC : TimeZoneInfo.ConvertTimeFromUtc(UTC, timeZone);
}
