using Engine;

namespace Desktop.Rendering;

/// <summary>A texture on the graphics card, for surfaces in the 3D world.</summary>
internal sealed unsafe class GpuTexture : IDisposable
{
    /// <summary>The last mipmap level. On smaller ones, neighbouring pictures in an atlas would blend into each other.</summary>
    private const int SmallestLevel = 4;

    /// <summary>The maximum number of pixels on a software renderer, which draws smaller pictures and is slow to copy large ones.</summary>
    private const int MaxPixelsOnSoftware = 1024 * 1024;

    private readonly uint m_id;
    private (bool IsSmooth, bool Repeats)? m_sampling;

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
            width = width / 2;
            height = height / 2;
        }
        Flip(pixels.AsSpan(0, width * height * 4), width);
        Gl.TexParameter(Gl.Texture2D, Gl.MaxLevel, SmallestLevel);
        Send(pixels, 0, width, height);
        if (Gl.IsSoftware) SendSmaller(pixels, width, height);
        else Gl.GenerateMipmap(Gl.Texture2D);
        if (!Gl.IsSoftware) Gl.TexParameter(Gl.Texture2D, Gl.MaxAnisotropy, 8);
    }

    ~GpuTexture() => DeleteLater();

    public static void Bind(int unit, Texture texture)
    {
        Gl.ActiveTexture(Gl.Texture0 + unit);
        if (texture is RenderTarget target)
        {
            Gl.BindTexture(Gl.Texture2D, GpuRenderTarget.Of(target).Texture);
            return;
        }
        if (texture.GpuCopy is not GpuTexture copy) texture.GpuCopy = copy = new(texture);
        Gl.BindTexture(Gl.Texture2D, copy.m_id);
        copy.SetSampling(texture);
    }

    /// <summary>Returns the texture's pixels from wherever they are stored now, as RGBA without premultiplied alpha, the top row first.</summary>
    public static byte[] PixelsOf(Texture texture)
    {
        if (texture.Pixels is { Length: > 0 } kept) return kept;
        var size = texture.Width * texture.Height * 4;
        if (texture is not RenderTarget && texture.GpuCopy == null) return texture.CanvasCopy is SkiaSharp.SKImage image ? Pictures.Pixels.Read(image) : new byte[size];
        Bind(0, texture);
        var pixels = new byte[size];
        fixed (byte* data = pixels) Gl.GetTexImage(Gl.Texture2D, 0, Gl.Rgba, Gl.UnsignedByte, data);
        if (IsHalved(texture)) MipmapScaler.Double(pixels, texture.Width, texture.Height);
        Flip(pixels, texture.Width);
        return pixels;
    }

    /// <summary>Whether the graphics card has the texture at only half its width and height.</summary>
    public static bool IsHalved(Texture texture) =>
        Gl.IsSoftware && texture is not RenderTarget && texture.Width * texture.Height > MaxPixelsOnSoftware;

    public void Dispose()
    {
        DeleteLater();
        GC.SuppressFinalize(this);
    }

    /// <summary>Flips the picture vertically in place, because the graphics card begins with the bottom row.</summary>
    private static void Flip(Span<byte> pixels, int width)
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

    // PERF: a software renderer would generate each mipmap by drawing it, which would delay the title screen.
    private static void SendSmaller(byte[] pixels, int width, int height)
    {
        for (var level = 1; level <= SmallestLevel && (width > 1 || height > 1); level++)
        {
            MipmapScaler.Halve(pixels, width, height);
            width = Math.Max(1, width / 2);
            height = Math.Max(1, height / 2);
            Send(pixels, level, width, height);
        }
    }

    private void SetSampling(Texture texture)
    {
        var sampling = (texture.IsSmooth, texture.Repeats);
        if (m_sampling == sampling) return;
        m_sampling = sampling;
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, texture.IsSmooth ? Gl.LinearMipmapLinear : Gl.Nearest);
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, texture.IsSmooth ? Gl.Linear : Gl.Nearest);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
    }

    private void DeleteLater()
    {
        var id = m_id;
        GpuDeletionQueue.Add(() =>
        {
            var gone = id;
            Gl.DeleteTextures(1, &gone);
        });
    }
}
