using System.Text;

/// <summary>Hexadecimal conversions that never throw.</summary>
[PublicAPI]
public static class HexUtility
{
    /// <summary>Returns the text's UTF-16 bytes: "A" becomes "4100".</summary>
    public static string AsHex(string source) => Convert.ToHexStringLower(Encoding.Unicode.GetBytes(source));

    /// <summary>Parses pairs of hexadecimal digits. Returns null if the text is empty or contains anything else.</summary>
    public static byte[]? ToBytes(string? source) =>
        source is { Length: > 0 } && source.Length % 2 == 0 && source.All(char.IsAsciiHexDigit) ? Convert.FromHexString(source) : null;

    /// <summary>Returns the digit's value, or -1 if it isn't hexadecimal.</summary>
    public static int Digit(char value) => char.IsAsciiHexDigit(value) ? Convert.ToInt32(value.ToString(), 16) : -1;
}
