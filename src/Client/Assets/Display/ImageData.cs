/// <summary>A picture from one of the device's services: either raw pixels, or the bytes of a PNG or JPEG.</summary>
public sealed class ImageData(int width, int height, string? format, byte[]? rawBytes)
{
    private const string TOP_ROW_FIRST = "ARGB_8888", BLUE_FIRST = "BGRA32";
    private const int BYTES_A_PIXEL = 4, LONGEST_SIDE = 8192;

    public int Width { get; set; } = width;
    public int Height { get; set; } = height;
    public string? Format { get; set; } = format;
    public byte[]? RawBytes { get; set; } = rawBytes;

    [PublicAPI]
    public float ByteToFloat(int index) => RawBytes![index] / 255f;

    /// <summary>Returns the picture. If the bytes aren't a valid one, returns a single empty pixel.</summary>
    public Texture ToTexture2D() => RawBytes switch
    {
        null => null,
        _ when Format is not (TOP_ROW_FIRST or BLUE_FIRST) => Texture.Decode(RawBytes),
        _ when Width is > 0 and <= LONGEST_SIDE && Height is > 0 and <= LONGEST_SIDE => Texture.FromPixels(Width, Height, ToPixels()),
        _ => null,
    } ?? Texture.FromPixels(1, 1, new byte[BYTES_A_PIXEL]);

    /// <summary>Returns the pixels as opaque RGBA, bottom row first. If there are too few bytes, the remaining pixels are empty.</summary>
    internal byte[] ToPixels()
    {
        var pixels = new byte[Width * Height * BYTES_A_PIXEL];
        for (var index = 0; index < Math.Min(Width * Height, RawBytes!.Length / BYTES_A_PIXEL); index++)
        {
            var (row, column) = Math.DivRem(index, Width);
            var from = RawBytes.AsSpan(index * BYTES_A_PIXEL, 3);
            var to = pixels.AsSpan((((Format == TOP_ROW_FIRST ? Height - 1 - row : row) * Width) + column) * BYTES_A_PIXEL, BYTES_A_PIXEL);
            from.CopyTo(to);
            if (Format == BLUE_FIRST)
                to[..3].Reverse();
            to[3] = byte.MaxValue;
        }
        return pixels;
    }
}
