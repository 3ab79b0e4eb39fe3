using System.Globalization;

/// <summary>Between dates and the Unix milliseconds of the platform's services.</summary>
public static class EpochTimeConversion_Extension
{
    /// <summary>A time that isn't marked as UTC is the device's local time.</summary>
    public static long ToUnixMS(this DateTime dateTime) => new DateTimeOffset(dateTime.ToUniversalTime()).ToUnixTimeMilliseconds();

    /// <summary>Beyond the calendar it is the calendar's first or last moment.</summary>
    public static DateTime TryParseUTC(this double epochMillis) =>
        epochMillis > (DateTime.MaxValue - DateTime.UnixEpoch).TotalMilliseconds - 1 ? DateTimeOffset.MaxValue.UtcDateTime
        : epochMillis < (DateTime.MinValue - DateTime.UnixEpoch).TotalMilliseconds ? DateTimeOffset.MinValue.UtcDateTime
        : TimeHelpers.MillisecondOffsetToDateTime((long)epochMillis);

    /// <summary>The epoch for a text that is no number.</summary>
    public static DateTime TryParseUTC(this string? epochMillis) =>
        TryParseUTC(double.TryParse(epochMillis, CultureInfo.InvariantCulture, out var number) ? number : 0);

    public static DateTime TryParseLocalTime(this double epochMillis) => epochMillis.TryParseUTC().ToLocalTime();

    public static DateTime TryParseLocalTime(this string? epochMillis) => epochMillis.TryParseUTC().ToLocalTime();
}
