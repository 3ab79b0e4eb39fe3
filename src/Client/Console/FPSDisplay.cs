using System.Globalization;

namespace MORV.Client;

/// <summary>A developer overlay that shows the frame rate.</summary>
public sealed class FPSDisplay : Component, IOverlay
{
    private const int DEFAULT_TARGET_FPS = 30, DEFAULT_HALF_FPS = 15, FONT_SIZE = 30;
    private const float BORDER_WIDTH = 10, LINE_HEIGHT = 40, UPDATE_INTERVAL = 0.5f;

    /// <summary>A target of 30 is missed below 29.5.</summary>
    private const float TOLERANCE = 0.5f;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("FPS");
    private static readonly Color sm_good = new(0, 1, 0), sm_fair = new(1, 1, 0), sm_poor = new(1, 0, 0);

    [FromLayout] private readonly Rect m_textArea = new(10, 10, 275, 290);

    private float m_accum, m_fpsCurrent, m_fpsAverage, m_fpsTotal, m_timeLeft;
    private float m_fpsLow = float.MaxValue, m_fpsHigh = float.MinValue, m_fpsTarget = DEFAULT_TARGET_FPS;
    private int m_frames, m_fpsUnderTargetCount, m_averageCount = 1;
    private bool m_lastUnderTarget;
    private string m_scene = "", m_current = "", m_average = "", m_low = "", m_high = "", m_target = "";

    /// <summary>How many times the frame rate has fallen below the target. A long dip counts once.</summary>
    public int FpsUnderTargetCount => m_fpsUnderTargetCount;

    public void DrawOverlay(Overlay o)
    {
        o.Box(m_textArea);
        var row = new Rect(m_textArea.X + BORDER_WIDTH, m_textArea.Y, m_textArea.Width - BORDER_WIDTH, LINE_HEIGHT);
        Write($"Scene = {m_scene}", new(1, 1, 1), isItalic: true);
        Write($"CUR = {m_current}", ColorOf(m_fpsCurrent));
        Write($"AVG = {m_average}", ColorOf(m_fpsAverage));
        Write($"LOW = {m_low}", ColorOf(m_fpsLow));
        Write($"HIGH = {m_high}", ColorOf(m_fpsHigh));
        Write($"Times < {m_target} = {m_fpsUnderTargetCount}", m_fpsUnderTargetCount == 0 ? sm_good : sm_poor);
        if (o.Button(new(row.X, row.Y, row.Width - BORDER_WIDTH, row.Height), "Reset"))
            ResetValues();

        void Write(string text, Color color, bool isItalic = false)
        {
            o.Label(row, text, FONT_SIZE, color, isItalic);
            row = new(row.X, row.Y + LINE_HEIGHT, row.Width, row.Height);
        }
    }

    public void ResetValues()
    {
        sm_log.Status(ToString());
        m_fpsAverage = 0;
        m_fpsTotal = 0;
        m_averageCount = 1;
        m_fpsLow = float.MaxValue;
        m_fpsHigh = float.MinValue;
        m_fpsUnderTargetCount = 0;
        m_lastUnderTarget = false;
        FindTarget();
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"Scene[{m_scene}] Average[{m_fpsAverage:F0}] Low[{m_fpsLow:F0}] High[{m_fpsHigh:F0}] Under{m_target}[{m_fpsUnderTargetCount}]");

    protected override void OnStarted()
    {
        m_timeLeft = UPDATE_INTERVAL;
        m_averageCount = 1;
        FindTarget();
    }

    protected override void OnUpdate()
    {
        // The clock may stand still for a frame.
        if (Clock.RealDelta <= 0)
            return;
        m_timeLeft -= Clock.RealDelta;
        m_accum += 1 / Clock.RealDelta;
        m_fpsCurrent = m_accum / ++m_frames;
        m_fpsTotal += m_fpsCurrent;
        m_fpsAverage = m_fpsTotal / m_averageCount++;
        m_fpsHigh = Math.Max(m_fpsHigh, m_fpsCurrent);
        m_fpsLow = Math.Min(m_fpsLow, m_fpsCurrent);

        var isUnderTarget = m_fpsTarget > m_fpsCurrent;
        if (isUnderTarget && !m_lastUnderTarget)
            m_fpsUnderTargetCount++;
        m_lastUnderTarget = isUnderTarget;
        if (m_timeLeft > 0)
            return;
        m_scene = Scene.Active.Name is { Length: > 0 } name ? name : "NOT FOUND";
        m_current = Text(m_fpsCurrent);
        m_average = Text(m_fpsAverage);
        m_high = Text(m_fpsHigh);
        m_low = Text(m_fpsLow);
        m_timeLeft = UPDATE_INTERVAL;
        m_accum = 0;
        m_frames = 0;
    }

    protected override void OnDestroyed() => sm_log.Status(ToString());

    private static string Text(float value) => value.ToString("F2", CultureInfo.InvariantCulture);

    private static Color ColorOf(float value) => value >= DEFAULT_TARGET_FPS ? sm_good : value >= DEFAULT_HALF_FPS ? sm_fair : sm_poor;

    private void FindTarget()
    {
        m_fpsTarget = Device.VerticalSync ? Device.RefreshRate : Device.TargetFrameRate < 1 ? DEFAULT_TARGET_FPS : Device.TargetFrameRate;
        m_target = m_fpsTarget.ToString("F0", CultureInfo.InvariantCulture);
        m_fpsTarget -= TOLERANCE;
    }
}
