using Desktop;

namespace MORV.Tests;

/// <summary>A desktop with real fonts and pictures, but without a window. It records how long the game works when a screen is new.</summary>
/// <param name="openings">Receives the slowest of each screen's first frames in milliseconds, by the id of the screen's layout.</param>
internal sealed class TimedDesktop(Dictionary<int, double> openings) : IDesktop
{
    /// <summary>After this many frames a screen is open and complete.</summary>
    private const int FRAMES = 60;

    private readonly ScreenshotDesktop m_inner = new();
    private List<int> m_newest = [];
    private double m_start;
    private int m_framesLeft;

    public DeviceFacts Device => m_inner.Device;
    public ITypesetter Texts => m_inner.Texts;
    public ISoundOutput Sounds => m_inner.Sounds;
    public IGraphics Pictures => m_inner.Pictures;
    public string Clipboard { get; set; } = "";

    public void Begin(App app) => m_inner.Begin(app);

    public void Poll() => m_start = ProcessorTime.OfThisThread;

    public void Draw()
    {
        var took = ProcessorTime.OfThisThread - m_start;
        List<int> fresh = UIManager.HasInstance
            ? [.. UIManager.Instance.OpenUIs.Select(screen => screen.TID).Where(screen => openings.TryAdd(screen, 0))]
            : [];
        if (fresh.Count > 0)
        {
            m_newest = fresh;
            m_framesLeft = FRAMES;
        }
        if (m_framesLeft-- <= 0)
            return;
        foreach (var screen in m_newest)
            openings[screen] = Math.Max(openings[screen], took);
    }

    public bool Open(string address) => m_inner.Open(address);

    public void Dispose() => m_inner.Dispose();
}
