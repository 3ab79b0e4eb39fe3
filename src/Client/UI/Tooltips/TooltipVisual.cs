namespace MORV.Client;

/// <summary>The card of a <see cref="TooltipEmitter"/>. It comes from a pool, and returns there after it was hidden.</summary>
public class TooltipVisual : Component
{
    private const string SHOW_BOOL_NAME = "bShow";
    private const string REVEAL_TRIGGER_NAME = "tReveal";
    private const string ANCHOR_NAME = "nAnchoringIndex";

    /// <summary>The directions of the <see cref="TooltipAnchor"/>s, in the same order.</summary>
    private static readonly Vector2[] sm_sides =
        [new(0, 0), new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1)];

    [FromLayout] private readonly Label m_name = null!, m_desc = null!;

    /// <summary>How many seconds the card waits before it appears.</summary>
    [FromLayout] private readonly float m_pressToRevealTime;

    /// <summary>How many seconds the card stays at least. If 0, releasing the press doesn't hide it; if negative, that hides it at once.</summary>
    [FromLayout] private readonly float m_autohideAfterTime = 2;

    [FromLayout] private readonly bool m_closeOnAnyOtherTouch;

    private Animator? m_animator;
    private TooltipEmitter? m_emitter;
    private TooltipState m_state;
    private TimerPausable? m_revealTimer, m_autohideTimer;
    private int m_anchorIndex;
    private MadlibBlock? m_descMadLibs;

    /// <summary>Whether the card has been visible. Otherwise its animator doesn't report when it is hidden.</summary>
    private bool m_wasRevealed;

    public enum TooltipAnchor { Center, Top, TopRight, Right, BottomRight, Bottom, BottomLeft, Left, TopLeft }

    public enum TooltipState { Closed, Open_TouchDown, Open_TouchUp }

    public TooltipState State => m_state;

    /// <summary>The emitter that shows the card. Null while the card is in its pool.</summary>
    protected TooltipEmitter? Emitter => m_emitter;

    public void Init(TooltipEmitter emitter) => m_emitter = emitter;

    public virtual void Init(AppearanceComponent? appearance, MadlibBlock? descMadLibs, TooltipAnchor anchor)
    {
        m_descMadLibs = descMadLibs;
        m_anchorIndex = (int)anchor;
        Refresh(appearance);
        StartRevealTimer();
    }

    public virtual void Init(int descriptorTID, MadlibBlock? descMadLibs, TooltipAnchor anchor)
    {
        m_descMadLibs = descMadLibs;
        m_anchorIndex = (int)anchor;
        Refresh(Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID));
        StartRevealTimer();
    }

    public virtual LocalizationText? GetDescFromApperance(AppearanceComponent? appearance) => appearance?.Desc;

    public virtual void Refresh(AppearanceComponent? appearance)
    {
        if (appearance is not null)
            ShowTexts(appearance.Name, GetDescFromApperance(appearance));
    }

    public virtual void Refresh(DescriptorTemplate? descriptor)
    {
        if (descriptor is not null)
            ShowTexts(descriptor.DisplayName, descriptor.Description);
    }

    public void StartRevealTimer()
    {
        if (m_state != TooltipState.Closed || m_pressToRevealTime <= 0)
            PressToRevealTimerFired();
        else
            Restart(ref m_revealTimer, m_pressToRevealTime, PressToRevealTimerFired);
    }

    public void StopRevealTimer() => Stop(ref m_revealTimer);

    public void StartAutoHideTimer()
    {
        if (m_autohideAfterTime > 0)
            Restart(ref m_autohideTimer, m_autohideAfterTime, AutoHideTimerFired);
    }

    public void StopAutoHideTimer() => Stop(ref m_autohideTimer);

    [PublicAPI]
    public void RestartAutoHide()
    {
        if (m_state != TooltipState.Closed)
            StartAutoHideTimer();
    }

    public void Show()
    {
        UIUtils.SetBool(m_animator, SHOW_BOOL_NAME, true);
        UIUtils.SetInteger(m_animator, ANCHOR_NAME, m_anchorIndex);
        UIUtils.SetTrigger(m_animator, REVEAL_TRIGGER_NAME);
        UIUtils.UpdateAnimator(m_animator);
        StartAutoHideTimer();
        m_state = TooltipState.Open_TouchDown;
        m_wasRevealed = true;
    }

    public void Hide()
    {
        StopRevealTimer();
        UIUtils.SetBool(m_animator, SHOW_BOOL_NAME, false);
        m_state = TooltipState.Closed;
        if (!m_wasRevealed || m_animator is null)
            ReleaseTooltip();
    }

    /// <summary>Called when the press ends. Hides the card, unless its minimum time isn't over yet.</summary>
    public void TriggerTouchUp()
    {
        if (m_autohideTimer is null && m_autohideAfterTime != 0)
            Hide();
        else if (m_state != TooltipState.Closed || !m_wasRevealed)
            m_state = TooltipState.Open_TouchUp;
    }

    [AnimatorEvent]
    public void ReleaseTooltip() => m_emitter.OrNone()?.ReleaseTooltip();

    public void PressToRevealTimerFired()
    {
        StopRevealTimer();
        Show();
    }

    public void AutoHideTimerFired()
    {
        StopAutoHideTimer();
        if (m_state == TooltipState.Open_TouchUp)
            Hide();
    }

    public void OnTouchUp(int touchID, Vector2 position) => TriggerTouchUp();

    protected override void OnCreated() => m_animator = Owner.Get<Animator>();

    protected override void OnActivated()
    {
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), OnTouchUp);
        Owner.Box!.Alpha = m_animator is null ? 1 : 0;
    }

    protected override void OnUpdate()
    {
        if (m_closeOnAnyOtherTouch && Input.AnyWentDown && m_state == TooltipState.Open_TouchUp)
            Hide();
    }

    protected override void OnLateUpdate()
    {
        if (!m_emitter.Alive())
            return;

        Ui.LayoutNow();
        TooltipPlacement.StandBeside(Owner.Box!, m_emitter.Anchor, sm_sides[m_anchorIndex]);
    }

    protected override void OnDeactivated()
    {
        StopRevealTimer();
        StopAutoHideTimer();
        m_state = TooltipState.Closed;
        m_wasRevealed = false;
        m_emitter = null;
        m_descMadLibs = null;
    }

    private static void Restart(ref TimerPausable? timer, float seconds, Action onFired)
    {
        Stop(ref timer);
        timer = new(recurring: false, _ => onFired(), seconds);
        timer.Reset();
    }

    private static void Stop(ref TimerPausable? timer)
    {
        timer?.RemoveFromProcessing();
        timer = null;
    }

    private void ShowTexts(LocalizationText? name, LocalizationText? description)
    {
        m_name.SetText(name);
        m_desc.SetText(description, m_descMadLibs ?? new());
        m_desc.Owner.IsActive = !description.IsNullOrEmpty();
    }
}
