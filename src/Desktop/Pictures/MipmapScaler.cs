using System.Runtime.InteropServices;

namespace Desktop.Pictures;

/// <summary>Halves a picture, as a graphics card does for what is seen from afar.</summary>
internal static class MipmapScaler
{
    /// <summary>All bits of each byte but the highest: after a shift by one, that holds a bit of the neighbouring colour.</summary>
    private const uint LowBits = 0x7f7f7f7f;

    /// <summary>In place: the smaller picture begins where the larger one did. An odd last row or column is left out; a single one stays.</summary>
    /// <param name="rgba">Four bytes a pixel.</param>
    public static void Halve(Span<byte> rgba, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        for (var y = 0; y < halfHeight; y++)
        {
            var to = pixels.Slice(y * halfWidth, halfWidth);
            ReadOnlySpan<uint> upper = pixels.Slice(2 * y * width, width), lower = pixels.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
            for (var x = 0; x < to.Length; x++)
            {
                var (left, right) = (2 * x, Math.Min(2 * x + 1, width - 1));
                var (above, below) = (RoundedUp(upper[left], upper[right]), RoundedUp(lower[left], lower[right]));
                // Once up and once down: the levels grow neither lighter nor darker.
                to[x] = (above & below) + (((above ^ below) >> 1) & LowBits);
            }
        }
    }

    /// <summary>The way back, also in place: each pixel becomes four.</summary>
    /// <param name="width">Of the larger picture, an even number, as its height.</param>
    public static void Double(Span<byte> rgba, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        // From the end on, nothing is written over before it is read.
        for (var i = width * height - 1; i >= 0; i--)
            pixels[i] = pixels[i / width / 2 * (width / 2) + i % width / 2];
    }

    /// <summary>The mean of each of the four bytes.</summary>
    private static uint RoundedUp(uint a, uint b) => (a | b) - (((a ^ b) >> 1) & LowBits);
}
