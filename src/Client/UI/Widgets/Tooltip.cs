namespace MORV.Client;

/// <summary>A note beside something that wants explaining. There is one at a time; the next click takes it away.</summary>
public sealed class Tooltip : Component
{
    private const float GAP = 10;
    private const float SECONDS = 4;

    private readonly Label m_title = null!;
    private readonly Label m_text = null!;

    private SceneObject? m_target;
    private long m_shownIn;
    private double m_shownUntil;

    /// <param name="target">A widget, or an object of the 3D world.</param>
    public static void Show(SceneObject target, LocalizationText text, MadlibBlock? madlibs = null) =>
        Show(target, null, text, madlibs);

    /// <inheritdoc cref="Show(SceneObject, LocalizationText, MadlibBlock?)"/>
    public static void Show(SceneObject target, LocalizationText? title, LocalizationText? text, MadlibBlock? madlibs = null)
    {
        if (UIManager.Instance.OpenUI<Tooltip>(MORVUISettings.Instance.m_tooltipTID) is not { } tooltip)
            return;

        foreach (var (label, words) in new[] { (tooltip.m_title, title), (tooltip.m_text, text) })
        {
            label.SetText(words, madlibs);
            label.Owner.IsActive = label.Text.Length > 0;
        }
        (tooltip.m_target, tooltip.m_shownIn, tooltip.m_shownUntil) = (target, Clock.Frame, Clock.RealNow + SECONDS);
        Ui.LayoutNow();
        tooltip.StandBeside(target);
    }

    protected override void OnUpdate()
    {
        var isDismissed = Input.AnyWentDown && Clock.Frame > m_shownIn;
        if (isDismissed || Clock.RealNow > m_shownUntil || m_target.OrNone() is not { IsActiveInScene: true })
            UIManager.CloseUI(this);
    }

    /// <summary>Above the target, below where there is no room, and never out of the window.</summary>
    private void StandBeside(SceneObject target)
    {
        var (canvas, box) = (Owner.GetAbove<UICanvas>()!, Owner.Box!);
        var window = canvas.CanvasRect.Area;
        var room = new Vector2(window.Width - box.Area.Width, window.Height - box.Area.Height) / 2 - new Vector2(GAP);
        var targetHeight = (target.Box?.Area.Height ?? 0) * target.WorldScale.Y / Owner.WorldScale.Y;
        var distance = (targetHeight + box.Area.Height) / 2 + GAP;
        var point = canvas.PointOf(target);
        point.Y += point.Y + distance <= room.Y ? distance : -distance;
        box.AnchoredPosition = Vector2.Clamp(point, -room, room);
    }
}
