using System.Runtime.InteropServices;

namespace Desktop.Pictures;

/// <summary>Scales pictures down by half, like a graphics card does for mipmaps.</summary>
internal static class MipmapScaler
{
    /// <summary>A mask without the highest bit of each byte, which after a shift by one comes from the neighbouring colour.</summary>
    private const uint LowBits = 0x7f7f7f7f;

    /// <summary>Halves a picture in place, at the beginning of the buffer. An odd last row or column is ignored, but not a single one.</summary>
    /// <param name="rgba">The pixels, with four bytes each.</param>
    public static void Halve(Span<byte> rgba, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        var halfWidth = Math.Max(1, width / 2);
        var halfHeight = Math.Max(1, height / 2);
        for (var y = 0; y < halfHeight; y++)
        {
            var to = pixels.Slice(y * halfWidth, halfWidth);
            ReadOnlySpan<uint> upper = pixels.Slice(2 * y * width, width), lower = pixels.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
            for (var x = 0; x < to.Length; x++)
            {
                var left = 2 * x;
                var right = Math.Min(2 * x + 1, width - 1);
                var above = RoundedUp(upper[left], upper[right]);
                var below = RoundedUp(lower[left], lower[right]);
                // One average is rounded up and the other down, so that the picture doesn't become lighter or darker.
                to[x] = (above & below) + (((above ^ below) >> 1) & LowBits);
            }
        }
    }

    /// <summary>Doubles a picture in place: each pixel becomes four.</summary>
    /// <param name="width">The width of the larger picture. Like the height, it must be even.</param>
    public static void Double(Span<byte> rgba, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        // This runs backwards, so that no pixel is overwritten before it is read.
        for (var i = width * height - 1; i >= 0; i--)
            pixels[i] = pixels[i / width / 2 * (width / 2) + i % width / 2];
    }

    /// <summary>Returns the average of each of the four bytes, rounded up.</summary>
    private static uint RoundedUp(uint a, uint b) => (a | b) - (((a ^ b) >> 1) & LowBits);
}
