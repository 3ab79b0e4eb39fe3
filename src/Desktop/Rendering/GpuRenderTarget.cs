using Engine;
using SkiaSharp;

namespace Desktop.Rendering;

/// <summary>What a <see cref="RenderTarget"/> is on the graphics card. Its colours are multiplied by their cover, as the UI wants them.</summary>
internal sealed class GpuRenderTarget : IDisposable
{
    private readonly Framebuffer m_target;
    private SKImage? m_image;

    private GpuRenderTarget(RenderTarget target) => m_target = Framebuffer.Map(target.Width, target.Height, Gl.Rgba8);

    ~GpuRenderTarget() => Leave();

    public static Framebuffer Of(RenderTarget target) => From(target).m_target;

    /// <summary>The same pixels as a picture of the UI, without a copy.</summary>
    public static SKImage ImageOf(RenderTarget target, GRContext context)
    {
        var card = From(target);
        if (card.m_image != null) return card.m_image;
        using var texture = TextureOf(target);
        return card.m_image = SKImage.FromTexture(context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    public static GRBackendTexture TextureOf(RenderTarget target) =>
        new(target.Width, target.Height, false, new GRGlTextureInfo(Gl.Texture2D, Of(target).Texture, Gl.Rgba8));

    public void Dispose()
    {
        Leave();
        GC.SuppressFinalize(this);
    }

    private static GpuRenderTarget From(RenderTarget target) => (GpuRenderTarget)(target.GpuCopy ??= new GpuRenderTarget(target));

    private void Leave()
    {
        var (target, image) = (m_target, m_image);
        GpuDeletionQueue.Add(() =>
        {
            image?.Dispose();
            target.Dispose();
        });
    }
}
