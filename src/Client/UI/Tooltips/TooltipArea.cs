namespace MORV.Client;

/// <summary>
/// Lies over a widget and shows a text bubble beside it, either on request or while the mouse rests on it. Without a text nothing is shown;
/// an enabled button, for instance, usually has none.
/// </summary>
public sealed class TooltipArea : Component
{
    [FromLayout] private readonly string m_parentTag = "";
    [FromLayout] private readonly SceneObject? m_attachTo;
    [FromLayout] private readonly AttachMode m_attachMode;
    [FromLayout] private readonly Vector3 m_offset;
    [FromLayout] private readonly Vector2 m_pivot = new(0.5f);
    [FromLayout] private readonly DialogArrow m_tooltipArrow;

    /// <summary>How many seconds the bubble stays, unless a key or click closes it earlier. 0 for no limit.</summary>
    [FromLayout] private readonly float m_displayTime;

    [FromLayout] private readonly LocalizationText m_tooltipText = new();

    /// <summary>Whether the bubble also opens when hovering. False for texts that explain the result of a click.</summary>
    [FromLayout] private readonly bool m_opensOnHover = true;

    [FromLayout, TemplateIDField] private readonly int m_tooltipTID;

    /// <summary>The bubble to copy if no layout is specified.</summary>
    [FromLayout] private readonly SceneObject? m_tooltipTemplate;

    private DialogPopup? m_tooltip;
    private LocalizationText? m_text;
    private MadlibBlock? m_madlibs;
    private HoverWatch m_hover;

    public LocalizationText? Text { get => m_text; set => m_text = value; }

    public MadlibBlock Madlibs => m_madlibs ??= new();

    /// <summary>Sets the text to a name with a description beneath it. Either may be missing.</summary>
    public void Describe(LocalizationText? name, LocalizationText? description)
    {
        m_text = name.IsNullOrEmpty() ? description : description.IsNullOrEmpty() ? name : "UI_NAME_AND_DESC";
        Madlibs.AddArg("NAME", name).AddArg("DESC", description);
    }

    /// <summary>Shows the bubble. Does nothing while the previous one still exists.</summary>
    public void ShowTooltip()
    {
        if (!IsLive || m_text.IsNullOrEmpty() || m_tooltip.Alive() || (m_tooltip = CreateTooltip()) is null)
            return;

        m_tooltip.InitDialog(m_text, showAccept: false, showCancel: false, m_tooltipArrow);
        if (m_madlibs is not null)
            m_tooltip.SetMadlibs(m_madlibs);
        Place(m_tooltip);
        StartRoutine(TooltipCR(m_tooltip));
    }

    public void HideTooltip()
    {
        CancelRoutines();
        m_tooltip.OrNone()?.ClosePopup(cancelled: false);
        m_tooltip = null;
    }

    public IEnumerator TooltipCR(DialogPopup bubble)
    {
        var endTime = m_displayTime > 0 ? Clock.Now + m_displayTime : float.MaxValue;
        do
            yield return null;
        while (bubble.Alive() && (m_hover.IsHovering || (Clock.Now < endTime && !Input.AnyWentDown)));

        bubble.OrNone()?.ClosePopup(cancelled: false);
        while (bubble.Alive())
            yield return null;
        m_tooltip = null;
    }

    protected override void OnCreated() => m_text ??= m_tooltipText;

    protected override void OnActivated() => m_hover.Reset();

    protected override void OnUpdate()
    {
        if (!m_opensOnHover || !m_hover.Update(m_text.IsNullOrEmpty() ? null : Owner.Parent, Owner.Box))
            return;

        if (m_hover.IsHovering)
            ShowTooltip();
        else
            HideTooltip();
    }

    protected override void OnDeactivated() => HideTooltip();

    private DialogPopup? CreateTooltip()
    {
        var parent = (TagFieldAttribute.IsNullOrDefault(m_parentTag) ? null : Scene.FindTagged(m_parentTag)) ?? Owner;
        var copy = m_tooltipTID != tid.NULL ? AssetFactory.Instance.InstantiateAsset(m_tooltipTID, parent) : m_tooltipTemplate?.Copy(parent);
        var bubble = copy?.Get<DialogPopup>();
        if (bubble is null)
            copy?.Destroy();
        else
            bubble.Owner.IsActive = true;
        return bubble;
    }

    /// <summary>Places the bubble where the layout says, or on the opposite side if the window ends there.</summary>
    private void Place(DialogPopup bubble)
    {
        var box = bubble.Owner.Box!;
        box.Pivot = m_pivot;
        Ui.LayoutNow();
        bubble.Owner.AttachToTarget(m_attachTo, m_attachMode);
        bubble.Owner.LocalPosition += m_offset;

        var isAboveOrBelow = m_tooltipArrow is DialogArrow.UP or DialogArrow.DOWN;
        if (isAboveOrBelow && Owner.Box is { } area && TooltipPlacement.GetOffsetIntoWindow(box).Y != 0)
        {
            bubble.Owner.Position += 2 * (UICanvas.MiddleOf(area) - UICanvas.MiddleOf(box)) * Vector3.UnitY;
            bubble.SetArrows(m_tooltipArrow ^ (DialogArrow.UP | DialogArrow.DOWN));
        }

        var way = TooltipPlacement.GetOffsetIntoWindow(box);
        box.AnchoredPosition += way;
        bubble.ShiftUpAndDownArrows(-way.X);
    }
}
