using System.Globalization;

/// <summary>Converts between dates and the Unix milliseconds of the platform's services.</summary>
public static class EpochTimeConversion_Extension
{
    /// <summary>Converts a date. Unless it is marked as UTC, it is treated as local time.</summary>
    public static long ToUnixMS(this DateTime dateTime) => new DateTimeOffset(dateTime.ToUniversalTime()).ToUnixTimeMilliseconds();

    /// <summary>Converts to a date. Values outside the calendar become its first or last moment.</summary>
    public static DateTime TryParseUTC<T>(this T epochMillis) where T : struct, INumberBase<T> => ToDate(double.CreateSaturating(epochMillis));

    /// <summary>Converts to a date. Returns the epoch if the text isn't a number.</summary>
    public static DateTime TryParseUTC(this string? epochMillis) =>
        ToDate(double.TryParse(epochMillis, CultureInfo.InvariantCulture, out var number) ? number : 0);

    [PublicAPI]
    public static DateTime TryParseLocalTime<T>(this T epochMillis) where T : struct, INumberBase<T> => epochMillis.TryParseUTC().ToLocalTime();

    [PublicAPI]
    public static DateTime TryParseLocalTime(this string? epochMillis) => epochMillis.TryParseUTC().ToLocalTime();

    private static DateTime ToDate(double epochMillis) =>
        epochMillis > (DateTime.MaxValue - DateTime.UnixEpoch).TotalMilliseconds - 1 ? DateTimeOffset.MaxValue.UtcDateTime
        : epochMillis < (DateTime.MinValue - DateTime.UnixEpoch).TotalMilliseconds ? DateTimeOffset.MinValue.UtcDateTime
        : TimeHelpers.MillisecondOffsetToDateTime((long)epochMillis);
}
