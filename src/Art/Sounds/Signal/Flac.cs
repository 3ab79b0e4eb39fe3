using System.Buffers.Binary;

namespace MORV.Art.Sounds;

/// <summary>
/// Writes music as FLAC, which any music player opens: lossless, and a third of a WAV file's size. Each sample is predicted from those
/// before it, and only the difference is stored, in few bits.
/// </summary>
internal static class Flac
{
    private const int Block = 4096;

    /// <summary>How many samples of a block share one parameter for the number of plain bits.</summary>
    private const int Run = 256;

    /// <summary>The highest order of prediction: 1 repeats the sample before, 2 continues a straight line through two samples, and so on.</summary>
    private const int HighestOrder = 4;

    private const int PointLength = 18;

    /// <param name="channels">One or two.</param>
    public static byte[] Pack(short[][] channels, int rate)
    {
        var frames = channels[0].Length;
        var blocks = (frames + Block - 1) / Block;
        var head = new byte[46 + PointLength * blocks];
        "fLaC"u8.CopyTo(head);
        head[7] = 34;
        BinaryPrimitives.WriteUInt16BigEndian(head.AsSpan(8), Block);
        BinaryPrimitives.WriteUInt16BigEndian(head.AsSpan(10), Block);
        BinaryPrimitives.WriteUInt64BigEndian(head.AsSpan(18), (ulong)rate << 44 | (ulong)(channels.Length - 1) << 41 | 15ul << 36 | (uint)frames);

        // The last part of the header says where each block begins, so that players can seek.
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(42), PointLength * blocks);
        head[42] = 0x83;
        var file = new MemoryStream();
        for (var i = 0; i < blocks; i++)
        {
            var start = i * Block;
            var length = Math.Min(Block, frames - start);
            var point = head.AsSpan(46 + PointLength * i);
            BinaryPrimitives.WriteInt64BigEndian(point, start);
            BinaryPrimitives.WriteInt64BigEndian(point[8..], file.Length);
            BinaryPrimitives.WriteInt16BigEndian(point[16..], (short)length);
            file.Write(PackBlock([.. channels.Select(c => c.AsSpan(start, length).ToArray())], i));
        }

        return [.. head, .. file.ToArray()];
    }

    private static byte[] PackBlock(short[][] channels, int number)
    {
        var length = channels[0].Length;
        var bits = new BitWriter();
        bits.Write(0xFFF8, 16);
        bits.Write(length == Block ? 12 : 7, 4);
        bits.Write(0, 4);
        // With two channels, the second one is stored as its difference from the first.
        bits.Write(channels.Length == 2 ? 8 : 0, 4);
        bits.Write(8, 4);
        foreach (var letter in System.Text.Encoding.UTF8.GetBytes(char.ConvertFromUtf32(number)))
            bits.Write(letter, 8);
        if (length != Block)
            bits.Write(length - 1, 16);
        bits.Write(Check(bits.Bytes, 0x07, 8), 8);

        PackChannel([.. channels[0].Select(sample => (int)sample)], 16, bits);
        if (channels.Length == 2)
            PackChannel([.. channels[0].Zip(channels[1], (left, right) => left - right)], 17, bits);
        bits.FillByte();
        bits.Write(Check(bits.Bytes, 0x8005, 16), 16);
        return [.. bits.Bytes];
    }

    private static void PackChannel(int[] samples, int width, BitWriter bits)
    {
        var order = 0;
        var rest = samples;
        var next = samples;
        var least = Size(samples);
        for (var i = 1; i <= Math.Min(HighestOrder, samples.Length - 1); i++)
        {
            next = Steps(next);
            var size = Size(next);
            if (size >= least)
                continue;
            order = i;
            rest = next;
            least = size;
        }

        bits.Write(8 + order, 7);
        bits.Write(0, 1);
        foreach (var sample in samples.Take(order))
            bits.Write(sample, width);

        var runs = samples.Length == Block ? Block / Run : 1;
        bits.Write(0, 2);
        bits.Write(int.Log2(runs), 4);
        var at = 0;
        for (var run = 1; run <= runs; run++)
        {
            // The sign is moved to the last bit, so that small numbers need few bits whether they are positive or negative.
            var values = rest[at..(run * samples.Length / runs - order)].Select(v => (uint)(v << 1 ^ v >> 31)).ToArray();
            var plain = Math.Clamp((int)Math.Log2(1 + 0.7 * values.Sum(v => (double)v) / Math.Max(1, values.Length)), 0, 14);
            bits.Write(plain, 4);
            foreach (var value in values)
            {
                bits.WriteZeros((int)(value >> plain));
                bits.Write(1, 1);
                bits.Write((int)value, plain);
            }

            at += values.Length;
        }
    }

    /// <summary>Returns the difference between each sample and the next.</summary>
    private static int[] Steps(int[] samples)
    {
        var steps = new int[samples.Length - 1];
        for (var i = 0; i < steps.Length; i++)
            steps[i] = samples[i + 1] - samples[i];
        return steps;
    }

    private static long Size(int[] samples)
    {
        var size = 0L;
        foreach (var sample in samples)
            size += Math.Abs(sample);
        return size;
    }

    /// <summary>Returns the checksum by which a player detects a damaged block.</summary>
    private static int Check(IEnumerable<byte> bytes, int divisor, int width)
    {
        var rest = 0;
        foreach (var one in bytes)
        {
            rest ^= one << (width - 8);
            for (var bit = 0; bit < 8; bit++)
                rest = rest << 1 ^ ((rest >> (width - 1) & 1) * divisor);
        }

        return rest & ((1 << width) - 1);
    }

    private sealed class BitWriter
    {
        /// <summary>The last bits, of which some aren't written yet.</summary>
        private ulong m_bits;
        private int m_count;

        public List<byte> Bytes { get; } = [];

        public void Write(int value, int width)
        {
            m_bits = m_bits << width | ((ulong)value & ((1ul << width) - 1));
            m_count += width;
            while (m_count >= 8)
            {
                m_count -= 8;
                Bytes.Add((byte)(m_bits >> m_count));
            }
        }

        public void WriteZeros(int count)
        {
            for (; count > 32; count -= 32)
                Write(0, 32);
            Write(0, count);
        }

        public void FillByte() => WriteZeros((8 - m_count) % 8);
    }
}
