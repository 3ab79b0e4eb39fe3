using System.Buffers.Binary;

/// <summary>Reads and writes integers as four bytes, the lowest first.</summary>
public static class Int32_Extension
{
    public static void CopyToBytes(this int source, byte[] dest, int offset) =>
        BinaryPrimitives.WriteInt32LittleEndian(dest.AsSpan(offset), source);

    public static int IntAtOffset(this byte[] source, int offset) => BinaryPrimitives.ReadInt32LittleEndian(source.AsSpan(offset));
}
