using Engine;
using SkiaSharp;

namespace Desktop.Rendering;

/// <summary>The graphics card's side of a <see cref="RenderTarget"/>. Its colours have premultiplied alpha, as the UI needs them.</summary>
internal sealed class GpuRenderTarget : IDisposable
{
    private readonly Framebuffer m_target;
    private SKImage? m_image;

    private GpuRenderTarget(RenderTarget target) => m_target = Framebuffer.Map(target.Width, target.Height, Gl.Rgba8);

    ~GpuRenderTarget() => DeleteLater();

    public static Framebuffer Of(RenderTarget target) => From(target).m_target;

    /// <summary>Returns a render target as a picture for the UI, without copying its pixels.</summary>
    public static SKImage ImageOf(RenderTarget target, GRContext context)
    {
        var copy = From(target);
        if (copy.m_image != null) return copy.m_image;
        using var texture = TextureOf(target);
        return copy.m_image = SKImage.FromTexture(context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    public static GRBackendTexture TextureOf(RenderTarget target) =>
        new(target.Width, target.Height, false, new GRGlTextureInfo(Gl.Texture2D, Of(target).Texture, Gl.Rgba8));

    public void Dispose()
    {
        DeleteLater();
        GC.SuppressFinalize(this);
    }

    private static GpuRenderTarget From(RenderTarget target) => (GpuRenderTarget)(target.GpuCopy ??= new GpuRenderTarget(target));

    private void DeleteLater()
    {
        var target = m_target;
        var image = m_image;
        GpuDeletionQueue.Add(() =>
        {
            image?.Dispose();
            target.Dispose();
        });
    }
}
