using Engine;
using SkiaSharp;

namespace Desktop.Canvases;

/// <summary>Draws the window's contents: the views of the cameras, the canvases on top, and finally the developer overlay.</summary>
internal sealed unsafe class WindowRenderer : IGraphics, IDisposable
{
    private readonly GRContext m_context = GRContext.CreateGl(GRGlInterface.CreateOpenGl(FindFunction));
    private readonly WorldPainter m_world = new(Gl.IsSoftware ? Quality.Low : Quality.High);
    private readonly BlitPainter m_blits = new();
    private readonly CanvasPainter m_canvases;
    private readonly BackgroundCache? m_background = Gl.IsSoftware ? new() : null;
    private readonly OverlayPainter m_overlay = new();
    private readonly List<Camera> m_cameras = [], m_group = [];
    private readonly List<RenderTarget> m_targets = [];
    private SKSurface? m_surface;
    private (int Width, int Height) m_size;

    public WindowRenderer() => m_canvases = new(m_context, m_background);

    public void Draw(int width, int height)
    {
        GpuDeletionQueue.Delete();
        OpenSurface(width, height);
        m_background?.Begin(m_surface!);
        SortCameras();
        // Off-screen pictures come first, because other objects show them in the same frame.
        foreach (var target in m_targets) Draw(target, target.Width, target.Height);
        if (m_background is not { IsShown: true } && !Draw(null, width, height)) Clear(width, height);
        DrawCanvases(width, height);
    }

    public byte[]? Decode(ReadOnlySpan<byte> file, int width, int height) => PictureFile.Decode(file, width, height);

    public byte[] ToPng(Texture texture) => Pixels.ToPng(GpuTexture.PixelsOf(texture), texture.Width, texture.Height);

    public void Blit(Texture from, RenderTarget? to, Material? through, int pass) => m_blits.Draw(from, to, through, pass, m_world.Depth, m_size.Width, m_size.Height);

    public void Draw(Camera camera, RenderTarget? inPlaceOfWindow)
    {
        var target = inPlaceOfWindow ?? camera.Target.OrNone();
        m_world.Draw([camera], target, target?.Width ?? m_size.Width, target?.Height ?? m_size.Height, isWindow: camera.Target is null);
    }

    public void SaveScreenshot(string file)
    {
        m_background?.Forget();
        Draw(m_size.Width, m_size.Height);
        using var image = m_surface!.Snapshot();
        File.WriteAllBytes(file, Pixels.ToPng(image.ToRasterImage()));
        // The cached picture may be the same object, which is disposed at the end of this method.
        m_background?.Forget();
    }

    public void Dispose()
    {
        m_canvases.Dispose();
        m_background?.Dispose();
        m_surface?.Dispose();
        m_context.Dispose();
    }

    /// <summary>X11 returns an address for any name, so EGL functions must be excluded; otherwise Skia would call them.</summary>
    private static nint FindFunction(string name) => name.StartsWith("egl") ? 0 : Gl.Find(name);

    /// <summary>Sorts the cameras by depth. Those of the UI are left out, because canvases are drawn separately.</summary>
    private void SortCameras()
    {
        m_cameras.Clear();
        m_targets.Clear();
        foreach (var camera in App.Current.World.Cameras)
        {
            if (camera.Owner.Tag == "Camera_UI") continue;
            var at = m_cameras.Count;
            while (at > 0 && m_cameras[at - 1].Depth > camera.Depth) at--;
            m_cameras.Insert(at, camera);
        }
        foreach (var camera in m_cameras)
            if (camera.Target.OrNone() is { } target && !m_targets.Contains(target)) m_targets.Add(target);
    }

    /// <returns>False if no camera draws to this target.</returns>
    private bool Draw(RenderTarget? target, int width, int height)
    {
        m_group.Clear();
        var hasChanged = false;
        foreach (var camera in m_cameras)
        {
            if (!camera.IsLive || camera.Target.OrNone() != target) continue;
            m_group.Add(camera);
            hasChanged |= camera.TakeChange();
        }
        var isWindow = target == null;
        if (hasChanged) m_world.Draw(m_group, target, width, height, isWindow, isBlurred: isWindow && m_background is { IsBlurred: true });
        return m_group.Count > 0;
    }

    private static void Clear(int width, int height)
    {
        var sky = SceneEnvironment.Sky;
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        Gl.Viewport(0, 0, width, height);
        Gl.Disable(Gl.ScissorTest);
        Gl.ColorMask(1, 1, 1, 1);
        Gl.ClearColor(sky.R, sky.G, sky.B, 1);
        Gl.Clear(Gl.ColorBit);
    }

    private void OpenSurface(int width, int height)
    {
        if (m_surface != null && m_size == (width, height)) return;
        m_size = (width, height);
        m_surface?.Dispose();
        using var window = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Gl.Rgba8));
        m_surface = SKSurface.Create(m_context, window, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    private void DrawCanvases(int width, int height)
    {
        m_context.ResetContext();
        DrawCanvasesOfTargets();
        m_canvases.Draw(m_surface!.Canvas, null, new(width, height));
        m_overlay.Draw(m_surface.Canvas);
        m_context.Flush();
    }

    private void DrawCanvasesOfTargets()
    {
        var canvases = App.Current.Ui.Canvases;
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (!canvas.IsShown || canvas.IsPartOfOuter || canvas.Camera.Target.OrNone() is not { } target) continue;
            using var texture = GpuRenderTarget.TextureOf(target);
            using var surface = SKSurface.Create(m_context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
            surface.Canvas.Clear(canvas.Camera.Background.ToSkia());
            m_canvases.Draw(surface.Canvas, target, new(target.Width, target.Height));
            surface.Flush();
        }
    }
}
