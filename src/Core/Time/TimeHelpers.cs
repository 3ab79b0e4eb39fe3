/// <summary>Converts between dates and the Unix seconds in saves and messages. <see cref="EPOCH_START"/> means "no such time".</summary>
public static class TimeHelpers
{
    public const int SECONDS_PER_DAY = 86400, SECONDS_PER_HOUR = 3600, SECONDS_PER_MINUTE = 60;
    [PublicAPI] public const int MINUTES_PER_HOUR = 60;
    public const int MINUTES_PER_DAY = 1440;

    public static readonly DateTime EPOCH_START = DateTime.UnixEpoch;

    /// <summary>Converts to a date, rounded to milliseconds. Returns the epoch if the number isn't a valid date.</summary>
    public static DateTime DateTimeForUnixSeconds(double unixSeconds) =>
        Math.Abs(unixSeconds) < TimeSpan.MaxValue.TotalSeconds ? DateTimeForUnixTime(SpanForSeconds(unixSeconds)) : EPOCH_START;

    public static DateTime DateTimeForUnixTime(TimeSpan unixTimespan) =>
        unixTimespan >= DateTime.MinValue - EPOCH_START && unixTimespan <= DateTime.MaxValue - EPOCH_START
            ? EPOCH_START + unixTimespan
            : EPOCH_START;

    public static DateTime MillisecondOffsetToDateTime(long offsetMS) => EPOCH_START + TimeSpan.FromMilliseconds(offsetMS);

    /// <summary>Converts to a time span, rounded to milliseconds so that client and service get the same result.</summary>
    public static TimeSpan SpanForSeconds(double seconds) =>
        TimeSpan.FromMilliseconds((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));

    /// <summary>Converts a date, rounded down. Unless it is marked as UTC, it is treated as local time.</summary>
    public static long ToUnixSeconds(this DateTime dateTime) => new DateTimeOffset(dateTime.ToUniversalTime()).ToUnixTimeSeconds();

    public static float GetSecondsSinceTimeStamp(long timeStamp, DateTime utcNow) =>
        (float)(utcNow - DateTimeForUnixSeconds(timeStamp)).TotalSeconds;

    [PublicAPI]
    public static int GetLastTimeOnlineInDays(DateTime lastTimeOnline, DateTime utcNow) => (utcNow - lastTimeOnline).Days;

    public static double SecondsSinceDayStart(DateTime now) => now.TimeOfDay.TotalSeconds;

    [PublicAPI]
    public static double SecondsUntilDayEnd(DateTime now) => SECONDS_PER_DAY - SecondsSinceDayStart(now);

    /// <summary>Returns the seconds until the next such day begins, or 0 if it is today.</summary>
    [PublicAPI]
    public static double SecondsUntilDayStarts(DateTime now, DayOfWeek day) => SecondsUntilDayStarts(now, day.AsFlag());

    /// <summary>Returns the seconds until the next of these days, 0 if it is today, or <see cref="double.MaxValue"/> if there is none.</summary>
    public static double SecondsUntilDayStarts(DateTime now, DayOfWeekFlags days)
    {
        for (var ahead = 0; ahead < 7; ahead++)
        {
            if (days.HasFlag(now.AddDays(ahead).DayOfWeek.AsFlag()))
                return Math.Max(0, ahead * SECONDS_PER_DAY - SecondsSinceDayStart(now));
        }
        return double.MaxValue;
    }
}
