using System.Buffers.Binary;

namespace Engine;

/// <summary>The header of a WAV or FLAC file.</summary>
/// <param name="Rate">Frames per second. A frame has one sample for each channel.</param>
/// <param name="Start">The position of the first frame in the file.</param>
/// <param name="IsPacked">Whether it is a FLAC file.</param>
internal readonly record struct WaveFormat(int Channels, int Rate, int Bits, long Start, long Frames, bool IsPacked = false)
{
    /// <summary>Goes through the file's chunks until it finds the samples.</summary>
    /// <returns>Null if it isn't a WAV or FLAC file, or isn't supported.</returns>
    public static WaveFormat? Read(Stream file)
    {
        Span<byte> head = stackalloc byte[16];
        if (file.ReadAtLeast(head[..12], 12, false) < 12) return null;
        if (head.StartsWith("fLaC"u8)) return FlacSamples.ReadFormat(file);
        if (!head.StartsWith("RIFF"u8) || !head[8..].StartsWith("WAVE"u8)) return null;
        WaveFormat format = default;
        while (file.ReadAtLeast(head[..8], 8, false) == 8)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(head[4..]);
            var next = file.Position + length + (length & 1);
            if (head.StartsWith("data"u8)) return format.WithSamples(file.Position, Math.Min(length, file.Length - file.Position));
            if (head.StartsWith("fmt "u8) && file.ReadAtLeast(head, 16, false) == 16)
            {
                format = new()
                {
                    Channels = BinaryPrimitives.ReadUInt16LittleEndian(head[2..]),
                    Rate = BinaryPrimitives.ReadInt32LittleEndian(head[4..]),
                    Bits = BinaryPrimitives.ReadUInt16LittleEndian(head[14..]),
                };
            }
            file.Position = next;
        }
        return null;
    }

    private WaveFormat? WithSamples(long start, long bytes) =>
        Channels is < 1 or > 8 || Rate < 1 || Bits < 8 ? null : this with { Start = start, Frames = bytes / (Channels * Bits / 8) };
}
