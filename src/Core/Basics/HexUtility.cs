using System.Text;

/// <summary>Hexadecimal text, read without throwing.</summary>
public static class HexUtility
{
    /// <summary>Of its UTF-16 bytes: "A" is 4100.</summary>
    public static string AsHex(string source) => Convert.ToHexStringLower(Encoding.Unicode.GetBytes(source));

    /// <summary>Null for a text that is empty, or anything but pairs of digits.</summary>
    public static byte[]? ToBytes(string? source) =>
        source is { Length: > 0 } && source.Length % 2 == 0 && source.All(char.IsAsciiHexDigit) ? Convert.FromHexString(source) : null;

    /// <summary>-1 for what is none.</summary>
    public static int Digit(char value) => char.IsAsciiHexDigit(value) ? Convert.ToInt32(value.ToString(), 16) : -1;
}
