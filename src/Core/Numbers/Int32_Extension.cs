/// <summary>Reads and writes integers as four bytes, the lowest first.</summary>
[PublicAPI]
public static class Int32_Extension
{
    /// <exception cref="IndexOutOfRangeException">The array ends before the fourth byte.</exception>
    public static void CopyToBytes(this int source, byte[] dest, int offset)
    {
        // The last byte comes first, so that nothing is written if the array is too short.
        for (var i = 3; i >= 0; i--)
            dest[offset + i] = (byte)(source >> (8 * i));
    }

    /// <inheritdoc cref="CopyToBytes"/>
    public static int IntAtOffset(this byte[] source, int offset) =>
        source[offset] | source[offset + 1] << 8 | source[offset + 2] << 16 | source[offset + 3] << 24;
}
