using System.Globalization;
using System.Text;
using System.Web;

/// <summary>Additional methods for strings.</summary>
[PublicAPI]
public static class String_Extension
{
    public static string? NullIfWhitespace(this string? value) => string.IsNullOrWhiteSpace(value) ? null : value;

    /// <summary>Like the method of <see cref="string"/>, but finds nothing in null or "". Must be called through this class.</summary>
    public static bool Contains(string? source, string toCheck, StringComparison comparison) =>
        !string.IsNullOrEmpty(source) && source.Contains(toCheck, comparison);

    /// <summary>Converts each written <c>\n</c> to a line break.</summary>
    public static string ConvertNewLineCharacters(this string? text) => text?.Replace(@"\n", "\n") ?? "";

    /// <summary>Shortens "5m 00s" to "5m". Only the tens digit of the second value is checked, so "5m 09s" is shortened too.</summary>
    public static string ToShortTimeString(this string time) =>
        time.Split(' ') is [var first, var second, ..] && int.Parse(second[..^2], CultureInfo.InvariantCulture) == 0 ? first : time;

    /// <summary>Returns a text such as "5m 09s", or "5:09" if <paramref name="useNiceTimeString"/> is false.</summary>
    public static string FormatTime(this float time, bool useNiceTimeString) => (TimeHelpers.SpanForSeconds(time), useNiceTimeString) switch
    {
        ({ Days: > 0 } span, true) => $"{span.Days}d {span.Hours:00}h",
        ({ Hours: > 0 } span, true) => $"{span.Hours}h {span.Minutes:00}m",
        ({ Minutes: > 0 } span, true) => $"{span.Minutes}m {span.Seconds:00}s",
        (var span, true) => $"{span.Seconds}s",
        (var span, false) => $"{span.Days}:{span.Hours:00}:{span.Minutes:00}".TrimStart('0', ':') + $":{span.Seconds:00}",
    };

    /// <summary>Returns as many characters as fit into the limit in UTF-8, without splitting any. A limit of 0 means no limit.</summary>
    public static string ExtractWithByteLimit(this string source, int byteLimit)
    {
        if (byteLimit == 0)
            return source;
        var length = 0;
        while (length < source.Length)
        {
            var next = StringInfo.GetNextTextElementLength(source, length);
            byteLimit -= Encoding.UTF8.GetByteCount(source.AsSpan(length, next));
            if (byteLimit < 0)
                break;
            length += next;
        }
        return source[..length];
    }

    /// <summary>Encodes or decodes a part of a URL or a form field.</summary>
    /// <param name="encoding">The encoding. If null, UTF-8.</param>
    public static string EscapeURL(this string source, Encoding? encoding = null) => HttpUtility.UrlEncode(source, encoding ?? Encoding.UTF8);

    /// <inheritdoc cref="EscapeURL"/>
    public static string UnEscapeURL(this string source, Encoding? encoding = null) => HttpUtility.UrlDecode(source, encoding ?? Encoding.UTF8);

    /// <inheritdoc cref="Enum_Extension.TryParse{T}(string, out T)"/>
    public static bool TryParse<T>(this string? value, out T result) where T : struct, Enum => Enum_Extension.TryParse(value, out result);

    public static IEnumerable<string> SplitToLines(this string? value)
    {
        using var reader = new StringReader(value ?? "");
        while (reader.ReadLine() is { } line)
            yield return line;
    }
}

/// <summary>Formats values for developers. Texts for players come from the string tables instead.</summary>
[PublicAPI]
public static class StringHelpers
{
    private static readonly string[] sm_byteUnits = ["bytes", "kB", "MB", "GB", "TB"];

    /// <summary>
    /// Returns a text such as "1.5 kB". A unit is only used above 1, so 1024 bytes give "1024.0 bytes", and a single byte gives "".
    /// </summary>
    public static string GetByteSizeString(double byteSize, int decimalPoints = 1)
    {
        for (var unit = sm_byteUnits.Length - 1; unit >= 0; unit--)
        {
            if (byteSize / Math.Pow(1024, unit) is > 1 and var amount)
                return $"{amount.ToString($"F{Math.Max(0, decimalPoints)}", CultureInfo.CurrentCulture)} {sm_byteUnits[unit]}";
        }
        return byteSize == 0 ? "0 bytes" : "";
    }
}
