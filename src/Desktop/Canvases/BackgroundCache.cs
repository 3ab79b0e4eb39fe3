using Engine;
using SkiaSharp;

namespace Desktop.Canvases;

/// <summary>
/// PERF: without a graphics card, the table and the screens on it take half a second to draw. Behind a full screen they are dark and far
/// out of focus. So all that lies there is kept as one picture until a screen comes or goes there. What only moves is drawn anew after 4
/// seconds, then after 8 more, and so on. Behind a plain colour, as the loading screen has, nothing is drawn at all.
/// </summary>
internal sealed class BackgroundCache : IDisposable
{
    private const double FirstRest = 4;

    /// <summary>From the backdrop that ends the picture up to its canvas.</summary>
    private readonly List<SceneObject> m_way = [];

    private SKSurface? m_window;
    private SKImage? m_picture;
    private SceneObject? m_backdrop, m_blur;

    /// <summary>The plain colour over the whole window, if one lay over all that blurs in the last frame.</summary>
    private SceneObject? m_lid;

    private double m_drawnAt, m_rest;
    private int m_screens;

    /// <summary>The picture stands for all that comes now, until its backdrop has its turn; or nobody sees it, until the lid has.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Something lies over the whole window that puts all behind it out of focus: a smaller picture of the table will do.</summary>
    public bool IsBlurred { get; private set; }

    /// <summary>Before anything of a frame is drawn.</summary>
    public void Begin(SKSurface window)
    {
        if (m_window != window) Forget();
        m_window = window;
        IsBlurred = m_blur != null && HidesBackground(m_blur);
        m_blur = null;
        IsShown = m_lid != null && HidesBackground(m_lid);
        if (IsShown) return;
        m_lid = null;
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
        m_lid = null;
        m_picture?.Dispose();
        m_picture = null;
    }

    /// <summary>Whether an object with all that is in it can be left out.</summary>
    public bool CanSkip(SceneObject it) => IsShown && !m_way.Contains(it);

    /// <summary>Before an object is drawn.</summary>
    public void Reach(SceneObject it) => IsShown &= it != m_lid;

    /// <summary>After a plain colour was drawn over the whole window.</summary>
    public void Close(SceneObject lid)
    {
        if (!IsShown && HidesBackground(lid)) m_lid = lid;
    }

    /// <summary>When something that blurs the whole window has its turn, after it was drawn.</summary>
    public void Pass(SceneObject blur)
    {
        m_lid = null;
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

    /// <summary>Nothing behind it shines through, and its canvas is drawn.</summary>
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

    /// <summary>One number for those that are open: they lie beside the backdrop, or on the layers below its own.</summary>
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
