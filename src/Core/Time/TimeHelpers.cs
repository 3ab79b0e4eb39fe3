/// <summary>Between dates and the Unix seconds of saves and answers. <see cref="EPOCH_START"/> stands for "no such time".</summary>
public static class TimeHelpers
{
    public const int SECONDS_PER_DAY = 86400, SECONDS_PER_HOUR = 3600, SECONDS_PER_MINUTE = 60;
    public const int MINUTES_PER_HOUR = 60, MINUTES_PER_DAY = 1440;

    public static readonly DateTime EPOCH_START = DateTime.UnixEpoch;

    /// <summary>Rounded to milliseconds; the epoch for a number that is no date.</summary>
    public static DateTime DateTimeForUnixSeconds(double unixSeconds) =>
        Math.Abs(unixSeconds) < TimeSpan.MaxValue.TotalSeconds ? DateTimeForUnixTime(SpanForSeconds(unixSeconds)) : EPOCH_START;

    public static DateTime DateTimeForUnixTime(TimeSpan unixTimespan) =>
        unixTimespan >= DateTime.MinValue - EPOCH_START && unixTimespan <= DateTime.MaxValue - EPOCH_START
            ? EPOCH_START + unixTimespan
            : EPOCH_START;

    public static DateTime MillisecondOffsetToDateTime(long offsetMS) => EPOCH_START + TimeSpan.FromMilliseconds(offsetMS);

    /// <summary>Rounded to milliseconds, so that both sides agree on a moment.</summary>
    public static TimeSpan SpanForSeconds(double seconds) =>
        TimeSpan.FromMilliseconds((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));

    /// <summary>Rounded down. A time that isn't marked as UTC is the device's local time.</summary>
    public static long ToUnixSeconds(this DateTime dateTime) => new DateTimeOffset(dateTime.ToUniversalTime()).ToUnixTimeSeconds();

    public static float GetSecondsSinceTimeStamp(long timeStamp, DateTime utcNow) =>
        (float)(utcNow - DateTimeForUnixSeconds(timeStamp)).TotalSeconds;

    public static int GetLastTimeOnlineInDays(DateTime lastTimeOnline, DateTime utcNow) => (utcNow - lastTimeOnline).Days;

    public static double SecondsSinceDayStart(DateTime now) => now.TimeOfDay.TotalSeconds;

    public static double SecondsUntilDayEnd(DateTime now) => SECONDS_PER_DAY - SecondsSinceDayStart(now);

    /// <summary>0 on such a day.</summary>
    public static double SecondsUntilDayStarts(DateTime now, DayOfWeek day) => SecondsUntilDayStarts(now, day.AsFlag());

    /// <summary>0 on such a day; the largest number for no day at all.</summary>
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
