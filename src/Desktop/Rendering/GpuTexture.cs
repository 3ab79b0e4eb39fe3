using Engine;

namespace Desktop.Rendering;

/// <summary>A texture on the graphics card, for surfaces of the world.</summary>
internal sealed unsafe class GpuTexture : IDisposable
{
    /// <summary>Smaller than this, neighbours on a sheet of prints would run into each other.</summary>
    private const int SmallestLevel = 4;

    /// <summary>The most pixels that a software renderer gets: it draws a smaller picture, and would take long to copy more.</summary>
    private const int MaxPixelsOnSoftware = 1024 * 1024;

    private readonly uint m_id;
    private (bool IsSmooth, bool Repeats)? m_reading;

    private GpuTexture(Texture texture)
    {
        fixed (uint* id = &m_id) Gl.GenTextures(1, id);
        Gl.BindTexture(Gl.Texture2D, m_id);
        var pixels = PixelsOf(texture);
        var width = texture.Width;
        var height = texture.Height;
        texture.Pixels = null;
        if (IsHalved(texture))
        {
            MipmapScaler.Halve(pixels, width, height);
            (width, height) = (width / 2, height / 2);
        }
        Turn(pixels.AsSpan(0, width * height * 4), width);
        Gl.TexParameter(Gl.Texture2D, Gl.MaxLevel, SmallestLevel);
        Send(pixels, 0, width, height);
        if (Gl.IsSoftware) SendSmaller(pixels, width, height);
        else Gl.GenerateMipmap(Gl.Texture2D);
        if (!Gl.IsSoftware) Gl.TexParameter(Gl.Texture2D, Gl.MaxAnisotropy, 8);
    }

    ~GpuTexture() => Leave();

    public static void Bind(int unit, Texture texture)
    {
        Gl.ActiveTexture(Gl.Texture0 + unit);
        if (texture is RenderTarget target)
        {
            Gl.BindTexture(Gl.Texture2D, GpuRenderTarget.Of(target).Texture);
            return;
        }
        if (texture.GpuCopy is not GpuTexture card) texture.GpuCopy = card = new(texture);
        Gl.BindTexture(Gl.Texture2D, card.m_id);
        card.Read(texture);
    }

    /// <summary>RGBA with plain colours, highest row first, from wherever they are by now.</summary>
    public static byte[] PixelsOf(Texture texture)
    {
        if (texture.Pixels is { Length: > 0 } kept) return kept;
        var size = texture.Width * texture.Height * 4;
        if (texture is not RenderTarget && texture.GpuCopy == null) return texture.CanvasCopy is SkiaSharp.SKImage image ? Pictures.Pixels.Read(image) : new byte[size];
        Bind(0, texture);
        var pixels = new byte[size];
        fixed (byte* data = pixels) Gl.GetTexImage(Gl.Texture2D, 0, Gl.Rgba, Gl.UnsignedByte, data);
        if (IsHalved(texture)) MipmapScaler.Double(pixels, texture.Width, texture.Height);
        Turn(pixels, texture.Width);
        return pixels;
    }

    /// <summary>The card has it at half its width and height.</summary>
    public static bool IsHalved(Texture texture) => Gl.IsSoftware && texture is not RenderTarget && texture.Width * texture.Height > MaxPixelsOnSoftware;

    public void Dispose()
    {
        Leave();
        GC.SuppressFinalize(this);
    }

    /// <summary>Upside down, in place: the card counts rows from the lowest one.</summary>
    private static void Turn(Span<byte> pixels, int width)
    {
        Span<byte> spare = stackalloc byte[width * 4];
        for (int top = 0, bottom = pixels.Length - spare.Length; top < bottom; top += spare.Length, bottom -= spare.Length)
        {
            pixels.Slice(top, spare.Length).CopyTo(spare);
            pixels.Slice(bottom, spare.Length).CopyTo(pixels[top..]);
            spare.CopyTo(pixels[bottom..]);
        }
    }

    private static void Send(byte[] pixels, int level, int width, int height)
    {
        fixed (byte* data = pixels) Gl.TexImage2D(Gl.Texture2D, level, Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.UnsignedByte, data);
    }

    // PERF: a software renderer would draw each of them like a picture, and the title would come later.
    private static void SendSmaller(byte[] pixels, int width, int height)
    {
        for (var level = 1; level <= SmallestLevel && (width > 1 || height > 1); level++)
        {
            MipmapScaler.Halve(pixels, width, height);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            Send(pixels, level, width, height);
        }
    }

    private void Read(Texture texture)
    {
        var reading = (texture.IsSmooth, texture.Repeats);
        if (m_reading == reading) return;
        m_reading = reading;
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, texture.IsSmooth ? Gl.LinearMipmapLinear : Gl.Nearest);
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, texture.IsSmooth ? Gl.Linear : Gl.Nearest);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
    }

    private void Leave()
    {
        var id = m_id;
        GpuDeletionQueue.Add(() =>
        {
            var gone = id;
            Gl.DeleteTextures(1, &gone);
        });
    }
}
