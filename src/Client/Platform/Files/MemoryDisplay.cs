using System.Globalization;

namespace Platform.Utility;

/// <summary>For developers: an overlay that shows how much memory the game uses.</summary>
public sealed partial class MemoryDisplay : Component, IOverlay
{
    private const float BORDER_WIDTH = 10, LINE_HEIGHT = 40, UPDATE_INTERVAL = 0.5f;
    private const int FONT_SIZE = 30;
    private const long MB = 1 << 20;
    private const string RELEASE = nameof(ReleaseAsync);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("MEM");
    private static readonly string[] sm_units = ["B", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"];

    [FromLayout] private readonly Rect m_resTextArea = new(10, 10, 210, 155), m_virTextArea = new(225, 10, 210, 155);

    private readonly MemVal m_resident = new("RM", () => ResidentInUse, 200 * MB, 250 * MB);
    private readonly MemVal m_virtual = new("VM", () => VirtualInUse, 700 * MB, 1000 * MB);
    private float m_timeLeft;

    static MemoryDisplay() => AppStatics.OnReset(() => IsReleasing = false);

    /// <summary>Whether memory is being released. Only one release can run at a time, even with several displays.</summary>
    public static bool IsReleasing { get; private set; }

    public static long ResidentInUse => OS.GetResidentSize();
    public static long VirtualInUse => OS.GetVirtualSize();

    /// <summary>Makes the F3 key show and hide the display.</summary>
    public static void Install()
    {
        SceneObject? shown = null;
        App.Current.Ticked += () =>
        {
            if (!Input.WentDown(Key.F3))
                return;
            var wasShown = shown.Alive();
            shown?.Destroy();
            shown = wasShown ? null : new SceneObject(nameof(MemoryDisplay)) { KeepAcrossScenes = true }.Add<MemoryDisplay>().Owner;
        };
    }

    public static string ToString(long resident, long virtualSize) =>
        $"[ R: {ToAbbreviatedString(resident, 1024, false)} / V: {ToAbbreviatedString(virtualSize, 1024, false)} ]";

    /// <summary>Formats a size in thousandths of the next larger unit.</summary>
    public static string ToAbbreviatedString(long bytes, long basis, bool suppressNegativeValue)
    {
        if (bytes == 0 || (bytes < 0 && suppressNegativeValue))
            return "0";
        if (bytes == long.MaxValue)
            return "Max";
        var unit = Math.Min((int)Math.Log(Math.Abs((double)bytes), basis), sm_units.Length - 1);
        var number = bytes / Math.Pow(basis, unit + 1) * 1000;
        return $"{number.ToString("#.#", CultureInfo.InvariantCulture)} {sm_units[unit]}";
    }

    /// <summary>Releases memory that isn't needed.</summary>
    public static void Free()
    {
        if (!IsReleasing && !AppStatics.ShuttingDown)
            Runnable.Run(ReleaseAsync(), RELEASE);
    }

    public static IEnumerator ReleaseAsync()
    {
        if (IsReleasing || AppStatics.ShuttingDown)
            yield break;
        IsReleasing = true;
        try
        {
            var resident = ResidentInUse;
            var virtualSize = VirtualInUse;
            sm_log.Status($"Before free = {ToString(resident, virtualSize)}");
            GC.Collect();
            Content.UnloadUnused();
            yield return null;
            var residentAfter = ResidentInUse;
            var virtualAfter = VirtualInUse;
            sm_log.Status(
                $"After free = {ToString(residentAfter, virtualAfter)}    diff = {ToString(residentAfter - resident, virtualAfter - virtualSize)}");
        }
        finally
        {
            IsReleasing = false;
        }
    }

    public void ResetValues()
    {
        sm_log.Status(ToString());
        m_resident.Reset();
        m_virtual.Reset();
    }

    public void DrawOverlay(Overlay o)
    {
        if (Draw(o, m_resTextArea, m_resident, "Reset"))
            ResetValues();
        if (Draw(o, m_virTextArea, m_virtual, "Free"))
            Free();
    }

    /// <summary>Draws four rows, and moves the position below them.</summary>
    public void RenderValues(Overlay o, ref Rect position, MemVal memory)
    {
        position = new(position.X + BORDER_WIDTH, position.Y, position.Width - BORDER_WIDTH, LINE_HEIGHT);
        Row(ref position, $"{memory.Label} = {memory.CurrentLabel}", memory.Current);
        Row(ref position, $"AVG = {memory.AverageLabel}", memory.Average);
        Row(ref position, $"LOW = {memory.LowLabel}", memory.Low);
        Row(ref position, $"HIGH = {memory.HighLabel}", memory.High);

        void Row(ref Rect area, string text, long value)
        {
            o.Label(area, text, FONT_SIZE, memory.GetColor(value));
            area = new(area.X, area.Y + LINE_HEIGHT, area.Width, area.Height);
        }
    }

    public override string ToString() => $"{m_resident} {m_virtual}";

    protected override void OnStarted() => m_timeLeft = UPDATE_INTERVAL;

    protected override void OnUpdate()
    {
        m_timeLeft -= Clock.RealDelta;
        var isDue = m_timeLeft <= 0;
        m_resident.Update(isDue);
        m_virtual.Update(isDue);
        if (isDue)
            m_timeLeft = UPDATE_INTERVAL;
    }

    protected override void OnDestroyed() => sm_log.Status(ToString());

    /// <returns>Whether the button below the values was pressed.</returns>
    private bool Draw(Overlay o, Rect area, MemVal memory, string button)
    {
        o.Box(area);
        RenderValues(o, ref area, memory);
        return o.Button(new(area.X, area.Y, area.Width - BORDER_WIDTH, area.Height), button);
    }
}
