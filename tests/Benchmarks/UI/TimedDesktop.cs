using Desktop;

namespace MORV.Tests;

/// <summary>Real fonts and pictures without a window. It notes how long the game works when a screen is new.</summary>
/// <param name="openings">By the ids of the screens' layouts: the slowest frame from the first on, in milliseconds.</param>
internal sealed class TimedDesktop(Dictionary<int, double> openings) : IDesktop
{
    /// <summary>By then it has opened, and has all that it shows.</summary>
    private const int FRAMES = 60;

    private readonly RasterDesktop m_inner = new();
    private List<int> m_newest = [];
    private double m_start;
    private int m_framesLeft;

    public DeviceFacts Device => m_inner.Device;
    public ITextSetter Texts => m_inner.Texts;
    public ISpeaker Sounds => m_inner.Sounds;
    public IPictures Pictures => m_inner.Pictures;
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
            (m_newest, m_framesLeft) = (fresh, FRAMES);
        if (m_framesLeft-- <= 0)
            return;
        foreach (var screen in m_newest)
            openings[screen] = Math.Max(openings[screen], took);
    }

    public bool Open(string address) => m_inner.Open(address);

    public void Dispose() => m_inner.Dispose();
}
