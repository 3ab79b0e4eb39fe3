using System.Globalization;
using System.Text;
using System.Web;

/// <summary>What texts can't do by themselves.</summary>
public static class String_Extension
{
    public static string? NullIfWhitespace(this string? value) => string.IsNullOrWhiteSpace(value) ? null : value;

    /// <summary>Unlike the runtime's, it finds nothing in a missing or empty text. Call it by its class.</summary>
    public static bool Contains(string? source, string toCheck, StringComparison comparison) =>
        !string.IsNullOrEmpty(source) && source.Contains(toCheck, comparison);

    /// <summary>A written <c>\n</c> becomes a line break.</summary>
    public static string ConvertNewLineCharacters(this string? text) => text?.Replace(@"\n", "\n") ?? "";

    /// <summary>"5m 00s" becomes "5m". Of the second figure only the tens count.</summary>
    public static string ToShortTimeString(this string time) =>
        time.Split(' ') is [var first, var second, ..] && int.Parse(second[..^2], CultureInfo.InvariantCulture) == 0 ? first : time;

    /// <summary>The longest beginning that fits in UTF-8 and cuts no letter in two. The limit 0 means none.</summary>
    public static string ExtractWithByteLimit(this string source, int byteLimit)
    {
        if (byteLimit == 0)
            return source;
        var length = 0;
        while (StringInfo.GetNextTextElementLength(source, length) is > 0 and var next
               && (byteLimit -= Encoding.UTF8.GetByteCount(source.AsSpan(length, next))) >= 0)
            length += next;
        return source[..length];
    }

    /// <summary>For a part of an address, or for a form's field.</summary>
    /// <param name="encoding">Null: UTF-8.</param>
    public static string EscapeURL(this string source, Encoding? encoding = null) => HttpUtility.UrlEncode(source, encoding ?? Encoding.UTF8);

    /// <inheritdoc cref="EscapeURL"/>
    public static string UnEscapeURL(this string source, Encoding? encoding = null) => HttpUtility.UrlDecode(source, encoding ?? Encoding.UTF8);

    public static IEnumerable<string> SplitToLines(this string? value)
    {
        using var reader = new StringReader(value ?? "");
        while (reader.ReadLine() is { } line)
            yield return line;
    }
}

/// <summary>Figures as developers read them; players get theirs from the string tables.</summary>
public static class StringHelpers
{
    private static readonly string[] sm_byteUnits = ["bytes", "kB", "MB", "GB", "TB"];

    /// <summary>"5m 09s", or without <paramref name="useNiceTimeString"/> "5:09".</summary>
    public static string FormatTime(float time, bool useNiceTimeString) => (TimeHelpers.SpanForSeconds(time), useNiceTimeString) switch
    {
        ({ Days: > 0 } span, true) => $"{span.Days}d {span.Hours:00}h",
        ({ Hours: > 0 } span, true) => $"{span.Hours}h {span.Minutes:00}m",
        ({ Minutes: > 0 } span, true) => $"{span.Minutes}m {span.Seconds:00}s",
        (var span, true) => $"{span.Seconds}s",
        (var span, false) => $"{span.Days}:{span.Hours:00}:{span.Minutes:00}".TrimStart('0', ':') + $":{span.Seconds:00}",
    };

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
