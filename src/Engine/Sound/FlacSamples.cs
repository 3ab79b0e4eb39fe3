using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// Decodes the samples of a FLAC file. Each block stores its first samples, and for all others the difference from a prediction. Only the
/// features that the game's own music uses are supported: blocks of one size, a seek table, and fixed predictors.
/// </summary>
internal sealed class FlacSamples : ISamples
{
    private const int BlockFrames = 4096;
    private const int HeadLength = 42;
    private const int PointLength = 18;

    /// <summary>The factors of the previous samples (latest first) that predict the next one, indexed by how many samples are used.</summary>
    private static readonly int[][] sm_guesses = [[], [1], [2, -1], [3, -3, 1], [4, -6, 4, -1]];

    private readonly Stream m_file;
    private readonly WaveFormat m_format;

    /// <summary>The positions of the blocks, followed by that of the end of the file.</summary>
    private readonly long[] m_places;

    private readonly int[][] m_channels;
    private long m_block = -1;

    public FlacSamples(Stream file, WaveFormat format)
    {
        m_file = file;
        m_format = format;
        m_channels = [.. Enumerable.Range(0, format.Channels).Select(_ => new int[BlockFrames])];
        var points = new byte[format.Start - HeadLength - 4];
        file.Position = HeadLength + 4;
        file.ReadExactly(points);
        m_places = new long[points.Length / PointLength + 1];
        for (var i = 0; i < m_places.Length - 1; i++)
            m_places[i] = format.Start + BinaryPrimitives.ReadInt64BigEndian(points.AsSpan(i * PointLength + 8));
        m_places[^1] = file.Length;
    }

    /// <returns>Null if the file uses features that aren't supported.</returns>
    public static WaveFormat? ReadFormat(Stream file)
    {
        Span<byte> head = stackalloc byte[HeadLength + 4];
        file.Position = 0;
        if (file.ReadAtLeast(head, head.Length, false) < head.Length || (head[HeadLength] & 0x7F) != 3) return null;
        var facts = BinaryPrimitives.ReadUInt64BigEndian(head[18..]);
        var channels = (int)(facts >> 41 & 7) + 1;
        var bits = (int)(facts >> 36 & 31) + 1;
        var frames = (long)(facts & 0xF_FFFF_FFFF);
        var listLength = BinaryPrimitives.ReadInt32BigEndian(head[HeadLength..]) & 0xFF_FFFF;
        var isKnown = channels <= 2 && bits == 16 && BinaryPrimitives.ReadUInt16BigEndian(head[8..]) == BlockFrames
            && listLength / PointLength == (frames + BlockFrames - 1) / BlockFrames;
        return isKnown ? new(channels, (int)(facts >> 44), bits, head.Length + listLength, frames, IsPacked: true) : null;
    }

    public void Read(long frame, Span<short> samples)
    {
        for (var i = 0; i < samples.Length; frame++)
        {
            if (frame / BlockFrames != m_block) Unpack(frame / BlockFrames);
            foreach (var channel in m_channels) samples[i++] = (short)channel[frame % BlockFrames];
        }
    }

    public void Dispose() => m_file.Dispose();

    private void Unpack(long block)
    {
        var bytes = new byte[Math.Max(0, m_places[block + 1] - m_places[block])];
        m_file.Position = m_places[block];
        m_file.ReadExactly(bytes);
        var bits = new BitReader(bytes);
        var length = (int)Math.Min(BlockFrames, m_format.Frames - block * BlockFrames);

        // Skip the block's header, which contains nothing new. Its number has one byte for each leading 1, and a short block also stores its length.
        bits.Skip(32);
        var ones = BitOperations.LeadingZeroCount(~((uint)bits.Read(8) << 24));
        bits.Skip(8 * Math.Max(0, ones - 1));
        if (length < BlockFrames) bits.Skip(16);
        bits.Skip(8);

        foreach (var channel in m_channels) Unpack(ref bits, channel.AsSpan(0, length), channel == m_channels[0] ? 16 : 17);
        if (m_channels is [var left, var right])
        {
            for (var i = 0; i < length; i++) right[i] = left[i] - right[i];
        }
        m_block = block;
    }

    /// <param name="width">The size of a complete sample in bits.</param>
    private static void Unpack(ref BitReader bits, Span<int> samples, int width)
    {
        var kind = bits.Read(8) >> 1;
        if (kind is < 8 or > 12) throw new IOException("The music is packed in an unknown format.");
        var guess = sm_guesses[kind - 8];
        var at = 0;
        for (; at < guess.Length; at++) samples[at] = bits.Read(width) << (32 - width) >> (32 - width);

        var runs = 1 << bits.Read(6);
        for (var run = 1; run <= runs; run++)
        {
            var plain = bits.Read(4);
            for (var end = run * samples.Length / runs; at < end; at++)
            {
                var off = bits.ReadZeros() << plain | bits.Read(plain);
                var sample = off >> 1 ^ -(off & 1);
                for (var i = 0; i < guess.Length; i++) sample += guess[i] * samples[at - 1 - i];
                samples[at] = sample;
            }
        }
    }

    private ref struct BitReader(ReadOnlySpan<byte> bytes)
    {
        private readonly ReadOnlySpan<byte> m_bytes = bytes;
        private int m_next, m_count;

        /// <summary>The next bits, starting from the highest.</summary>
        private ulong m_bits;

        /// <param name="count">0 to 32.</param>
        public int Read(int count)
        {
            Fill();
            if (count > m_count) throw new EndOfStreamException();
            var value = (int)(m_bits >> 32 >> (32 - count));
            m_bits <<= count;
            m_count -= count;
            return value;
        }

        public void Skip(int count)
        {
            for (; count > 0; count -= 8) Read(8);
        }

        /// <summary>Returns the number of zeros before the next 1, and skips that too.</summary>
        public int ReadZeros()
        {
            for (var zeros = 0; ;)
            {
                Fill();
                if (m_count == 0) throw new EndOfStreamException();
                var run = BitOperations.LeadingZeroCount(m_bits);
                if (run < m_count)
                {
                    m_bits = m_bits << run << 1;
                    m_count -= run + 1;
                    return zeros + run;
                }
                zeros += m_count;
                m_bits = 0;
                m_count = 0;
            }
        }

        private void Fill()
        {
            for (; m_count <= 56 && m_next < m_bytes.Length; m_count += 8) m_bits |= (ulong)m_bytes[m_next++] << (56 - m_count);
        }
    }
}
