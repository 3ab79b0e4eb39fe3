using Engine;
using SkiaSharp;

namespace Desktop;

/// <summary>
/// A virtual screen for screenshots in tests. It draws canvases with real fonts on the processor. There is no 3D world and no sound.
/// </summary>
public sealed class ScreenshotDesktop(int width = 1280, int height = 720) : IDesktop, IGraphics
{
    private readonly CanvasPainter m_canvases = new(null);
    private readonly SKSurface m_surface = SKSurface.Create(new SKImageInfo(width, height));

    public DeviceFacts Device { get; } = new() { ScreenSize = new(width, height), DisplaySize = new(width, height) };
    public ITypesetter Texts { get; } = new Typesetter();
    public ISoundOutput Sounds { get; } = new SilentSoundOutput();
    public IGraphics Pictures => this;
    public string Clipboard { get; set; } = "";

    /// <summary>The picture that is shown in place of the 3D world. If null, the colour of the sky.</summary>
    public Texture? Behind { get; set; }

    public void Begin(App app) { }
    public void Poll() { }
    public void Draw() { }
    public bool Open(string address) => false;

    public void SaveScreenshot(string file)
    {
        m_surface.Canvas.Clear(SceneEnvironment.Sky.ToSkia());
        if (Behind.OrNone() is { } picture) m_surface.Canvas.DrawImage(ImagePainter.ImageOf(picture), SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
        m_canvases.Draw(m_surface.Canvas, null, Device.ScreenSize);
        using var image = m_surface.Snapshot();
        File.WriteAllBytes(file, Desktop.Pictures.Pixels.ToPng(image));
    }

    public byte[]? Decode(ReadOnlySpan<byte> file, int width, int height) => PictureFile.Decode(file, width, height);
    public byte[] ToPng(Texture texture) => Desktop.Pictures.Pixels.ToPng(GpuTexture.PixelsOf(texture), texture.Width, texture.Height);
    public void Blit(Texture from, RenderTarget? to, Material? through, int pass) { }
    void IGraphics.Draw(Camera camera, RenderTarget? inPlaceOfWindow) { }

    public void Dispose()
    {
        m_canvases.Dispose();
        m_surface.Dispose();
    }
}
