using Engine;
using SkiaSharp;

namespace Desktop.Canvases;

/// <summary>
/// PERF: caches the background of full screens. Without a graphics card, the table and the screens on it take half a second to draw, but
/// behind a full screen they are dark and blurred. They are therefore kept as one picture until a screen opens or closes there. If
/// something only moves, the picture is updated after 4 seconds, then after 8 more, and so on. Behind a plain colour, as on the loading
/// screen, nothing is drawn at all.
/// </summary>
internal sealed class BackgroundCache : IDisposable
{
    private const double FirstRest = 4;

    /// <summary>The object that hides the background, and its parents up to the root.</summary>
    private readonly List<SceneObject> m_way = [];

    private SKSurface? m_window;
    private SKImage? m_picture;
    private SceneObject? m_backdrop, m_blur;

    /// <summary>The plain colour that covered the whole window in the last frame, if it was above everything that blurs.</summary>
    private SceneObject? m_cover;

    private double m_drawnAt, m_rest;
    private int m_screens;

    /// <summary>Whether objects are skipped now, up to the backdrop of the cached picture or the plain colour that hides them.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Whether something blurs the whole window, so that the table can be drawn at a lower resolution.</summary>
    public bool IsBlurred { get; private set; }

    /// <summary>Must be called before anything is drawn in a frame.</summary>
    public void Begin(SKSurface window)
    {
        if (m_window != window) Forget();
        m_window = window;
        IsBlurred = m_blur != null && HidesBackground(m_blur);
        m_blur = null;
        IsShown = m_cover != null && HidesBackground(m_cover);
        if (IsShown) return;
        m_cover = null;
        var stands = m_picture != null && HidesBackground(m_backdrop!) && ScreensBehind() == m_screens;
        if (!stands) m_rest = FirstRest;
        IsShown = stands && Clock.RealNow < m_drawnAt + m_rest;
        if (IsShown) return;
        if (stands) m_rest *= 2;
        Forget();
        m_drawnAt = Clock.RealNow;
    }

    public void Forget()
    {
        IsShown = false;
        m_cover = null;
        m_picture?.Dispose();
        m_picture = null;
    }

    /// <summary>Whether an object and its children can be skipped.</summary>
    public bool CanSkip(SceneObject it) => IsShown && !m_way.Contains(it);

    /// <summary>Must be called before an object is drawn.</summary>
    public void BeforeDrawing(SceneObject it) => IsShown &= it != m_cover;

    /// <summary>Must be called after a plain colour was drawn over the whole window.</summary>
    public void AfterPlainColor(SceneObject cover)
    {
        if (!IsShown && HidesBackground(cover)) m_cover = cover;
    }

    /// <summary>Must be called after an object that blurs the whole window was reached. Draws the cached picture, or caches a new one.</summary>
    public void AfterBlur(SceneObject blur)
    {
        m_cover = null;
        if (IsShown)
        {
            if (blur != m_backdrop) return;
            IsShown = false;
            m_window!.Canvas.Save();
            m_window.Canvas.ResetMatrix();
            m_window.Canvas.DrawImage(m_picture, 0, 0, SKSamplingOptions.Default);
            m_window.Canvas.Restore();
            m_blur = blur;
            return;
        }
        if (!HidesBackground(blur)) return;
        m_blur = blur;
        if (blur.Get<Image>()!.Style != "backdrop") return;
        m_picture?.Dispose();
        m_picture = m_window!.Snapshot();
        m_backdrop = blur;
        m_screens = ScreensBehind();
    }

    public void Dispose() => Forget();

    /// <summary>Whether the object hides everything behind it: it is opaque, and its canvas is visible.</summary>
    private bool HidesBackground(SceneObject blur)
    {
        m_way.Clear();
        if (!blur.Alive() || blur.Get<Image>() is not { Enabled: true, Color.A: 1 }) return false;
        for (var it = blur; it != null; it = it.Parent)
        {
            if (!it.IsActive || it.Box is { Alpha: < 1 } || it.Get<Canvas>() is { IsShown: false }) return false;
            m_way.Add(it);
        }
        return true;
    }

    /// <summary>Returns a hash of the open screens behind the backdrop, which are its siblings and those on lower layers.</summary>
    private int ScreensBehind()
    {
        var open = new HashCode();
        foreach (var it in m_way)
        {
            for (var i = 0; i < it.SiblingIndex && it.Parent != null; i++)
            {
                var layer = it.Parent.Children[i];
                if (!layer.IsActive) continue;
                open.Add(layer.InstanceId);
                foreach (var screen in layer.Children)
                    if (screen.IsActive) open.Add(screen.InstanceId);
            }
        }
        return open.ToHashCode();
    }
}
