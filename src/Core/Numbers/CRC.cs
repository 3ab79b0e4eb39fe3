/// <summary>Calculates the raw CRC-32 remainder. For the usual checksum, start with all bits set and invert the result.</summary>
public static class CRC
{
    private const uint POLYNOMIAL = 0xEDB88320;

    private static readonly uint[] sm_table = [.. Enumerable.Range(0, 256).Select(value => Divide((uint)value))];

    public static uint CalcCRC32(ReadOnlySpan<byte> bytes, uint initRemainder = 0)
    {
        foreach (var next in bytes)
            initRemainder = Step(initRemainder, next);
        return initRemainder;
    }

    /// <summary>Calculates the remainder of a value, beginning with its lowest byte.</summary>
    public static uint CalcCRC32(uint value, uint initRemainder = 0) =>
        CalcCRC32(bytes: [(byte)value, (byte)(value >> 8), (byte)(value >> 16), (byte)(value >> 24)], initRemainder);

    /// <summary>Calculates the remainder of several values, each beginning with its lowest byte.</summary>
    [PublicAPI]
    public static uint CalcCRC32(uint[] words, uint initRemainder = 0) => words.Aggregate(initRemainder, (sum, next) => CalcCRC32(next, sum));

    /// <summary>Calculates the remainder of a text. Only the low byte of each character is used.</summary>
    public static uint CalcCRC32(string text, uint initRemainder = 0) =>
        text.Aggregate(initRemainder, (sum, next) => Step(sum, (byte)next));

    /// <summary>Returns the file's checksum, or 0 if it can't be read.</summary>
    [PublicAPI]
    public static uint CalcCRC32OfFile(string file)
    {
        try
        {
            return CalcCRC32(File.ReadAllBytes(file));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return 0;
        }
    }

    private static uint Step(uint remainder, byte next) => sm_table[(byte)(remainder ^ next)] ^ (remainder >> 8);

    private static uint Divide(uint value)
    {
        for (var bit = 0; bit < 8; bit++)
            value = (value >> 1) ^ ((value & 1) * POLYNOMIAL);
        return value;
    }
}
