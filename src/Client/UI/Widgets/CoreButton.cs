using Platform.Store;

namespace MORV.Client;

/// <summary>
/// The game's button. It has a click sound, another one while it is disabled, and optionally a key. If a click sends a request or leads
/// elsewhere, further clicks are ignored until that is done, and the button is dimmed if it takes long. It is also dimmed while it has a
/// new price that can't be clicked yet.
/// </summary>
public sealed class CoreButton : Button
{
    /// <summary>How many seconds the service usually takes. Dimming the button for such a short time would make it flicker.</summary>
    private const float SHORT_WAIT = 0.1f;

    /// <summary>How many seconds a button with a tooltip must be held, so that releasing it isn't a click.</summary>
    private const double TOOLTIP_HOLD = 0.5;

    /// <summary>The frame in which a key last pressed a button.</summary>
    private static long sm_lastPress;

    /// <summary>The click sound. If null, it depends on the style.</summary>
    [FromLayout] private readonly GlobalSoundGroup? m_sound;

    [FromLayout] private Key m_key;

    /// <summary>The frame in which it was activated.</summary>
    private long m_cameAt;

    /// <summary>Since when the result of a press has been pending. Null if nothing is pending.</summary>
    private double? m_waitsSince;

    /// <summary>Whether it is dimmed, because it can't be pressed at the moment.</summary>
    private bool m_isDark;

    /// <summary>Whether it costs something although the price isn't on the button itself, but beside it.</summary>
    [FromLayout] private bool m_costs;

    /// <summary>Whether to free its pictures when it is destroyed, unless they are still used elsewhere. For large pictures.</summary>
    [FromLayout] private readonly bool m_UnloadAssets;

    static CoreButton() => AppStatics.OnReset(() => sm_lastPress = -1);

    /// <summary>Raised when it was clicked while disabled. Screens that explain the reason use <see cref="ButtonObjects"/>.</summary>
    internal event Action? Refused;

    /// <summary>The key that presses it.</summary>
    public Key Shortcut { get => m_key; set => m_key = value; }

    /// <summary>Whether it costs something that the player may want to keep. Then only its own key can press it.</summary>
    public bool Costs
    {
        get => m_costs || Owner.GetBelow<CurrencyBalanceVisual>() is not null || Owner.GetBelow<ShopCurrencyVisual>() is not null;
        set => m_costs = value;
    }

    public ButtonClickSound ClickSound => Owner.AddRequiredButtonClicker()!;

    private static bool IsSomethingUnderWay =>
        ServiceManager.HasInstance && ServiceManager.Instance.BlockingNetworkCommunicationsActive
        || Purchasing.IsUnderWay
        || GameManager.HasInstance && GameManager.Instance.NextGamePhase is not null;

    public override void OnPointerClick(PointerEvent e)
    {
        // If the button has a tooltip, holding it only opens that. During a tutorial every press is a click.
        if (Owner.Get<TooltipEmitter>() is not null && Input.HeldFor(e.Id) >= TOOLTIP_HOLD && !ITutorialService.IsTeaching)
            return;

        // If frames are slow, the click may have been made while the page was still opening. It must not buy anything then.
        if (!Costs || Owner.GetAbove<UIScreen>() is not { CoversTable: true } page || e.PressedAfter > page.FullyOpenSince)
            Press();
    }

    /// <summary>Claims a key press, so that it presses only one button, even if that reveals another one.</summary>
    /// <returns>False if another button has already used it.</returns>
    internal static bool ClaimKeyPress()
    {
        if (sm_lastPress == Clock.Frame)
            return false;
        sm_lastPress = Clock.Frame;
        return true;
    }

    /// <summary>Presses the button as if it was clicked, including the sound.</summary>
    public void Press()
    {
        if (m_waitsSince is not null && IsSomethingUnderWay)
            return;

        // Only a click has to wait until a new price can be read, and if this is a click, it has already waited.
        if (m_isDark && m_waitsSince is null)
            IsBusy = m_isDark = false;
        ClickSound.Play(!IsInteractable ? "refused" : m_sound?.GroupName ?? (Style == "primary" ? "button-main" : "button"));
        if (!IsInteractable)
        {
            Refused?.Invoke();
            return;
        }
        var isForSomethingElse = IsSomethingUnderWay;
        Click();
        m_waitsSince = !isForSomethingElse && IsSomethingUnderWay ? Clock.RealNow : null;
    }

    protected override void OnActivated() => m_cameAt = Clock.Frame;

    protected override void OnDeactivated()
    {
        m_waitsSince = null;
        IsBusy = m_isDark = false;
    }

    protected override void OnUpdate()
    {
        var isDark = WaitsForLong() || Ui.IsPriceUnread(Owner);
        if (isDark != m_isDark)
            IsBusy = m_isDark = isDark;

        // In its first frame nobody has seen the button yet, and a tutorial may be about to explain it.
        if (Input.AnyWentDown && m_cameAt != Clock.Frame && IsKeyPressed() && IsWithinReach() && ClaimKeyPress())
            Press();
    }

    protected override void OnDestroyed()
    {
        if (m_UnloadAssets && Looks.Count > 0)
            SpriteHelpers.UnloadUnused();
        Looks.Clear();
    }

    private bool WaitsForLong()
    {
        if (m_waitsSince is not { } start)
            return false;

        // If the button is dimmed while its page closes, it stays dimmed, because its action is done. It also stays dimmed while a loading
        // overlay is shown, so that it doesn't flicker when its price has changed.
        var isWaiting = IsSomethingUnderWay
            || (m_isDark && (LoadingOverlay.IsShown || Owner.GetAbove<UIScreen>() is { State: UIState.Closing }));
        m_waitsSince = isWaiting ? start : null;
        return isWaiting && Clock.RealNow - start > SHORT_WAIT;
    }

    private bool IsKeyPressed()
    {
        var isMeant = m_key != Key.None && WentDown(m_key) || WentDown(Key.Space) && IsMainAction();

        // A disabled button leaves the key to others, unless it has a reason to explain.
        if (!IsInteractable && Refused is null)
            return false;

        // While a note is waiting for an answer, keys only press its buttons.
        return isMeant && (DialogPopup.Asking is not { } note || note == Owner.GetAbove<DialogPopup>());
    }

    /// <summary>Whether the key was pressed. Enter works wherever Space does.</summary>
    private static bool WentDown(Key key) => Input.WentDown(key) || key == Key.Space && Input.WentDown(Key.Enter);

    /// <summary>
    /// Whether this is a screen's highlighted main button, which Space and Enter press. Excludes purchases and message boxes, because a
    /// player who keeps rolling the dice with Space mustn't buy or accept anything by accident.
    /// </summary>
    private bool IsMainAction() => Style == "primary" && IsInteractable && !Costs && Owner.GetAbove<MessageBox>() is null;

    /// <summary>Whether the button could be clicked. A key must not press it while another screen covers it.</summary>
    private bool IsWithinReach()
    {
        var hits = new List<UiHit>();
        if (Canvas.Above(Owner, root: true) is { } canvas)
            Ui.HitsAt(canvas.Camera.ToScreen(UICanvas.MiddleOf(Owner.Box!)).AsVector2(), hits);
        return hits is [var topmost, ..] && topmost.Object.GetAbove<CoreButton>() == this;
    }
}
