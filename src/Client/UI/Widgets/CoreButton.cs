using Platform.Store;

namespace MORV.Client;

/// <summary>
/// The game's button: it sounds when clicked, knocks when it is off, and may have a key. If its click asks the service for something or
/// leads elsewhere, it takes no second one before that is done, and goes dark if that takes long. It is dark, too, while a new price on it
/// takes no press yet.
/// </summary>
public sealed class CoreButton : Button
{
    /// <summary>Seconds in which the service mostly answers. A button that went dark for them would blink.</summary>
    private const float SHORT_WAIT = 0.1f;

    /// <summary>The frame in which a key has pressed a button.</summary>
    private static long sm_lastPress;

    /// <summary>Null: the one of its style.</summary>
    private readonly GlobalSoundGroup? m_sound;

    private Key m_key;

    /// <summary>The frame in which it came.</summary>
    private long m_cameAt;

    /// <summary>When it was pressed for something that is still under way; null: it waits for nothing.</summary>
    private double? m_waitsSince;

    /// <summary>It shows that it takes no press for now.</summary>
    private bool m_isDark;

    /// <summary>Its price isn't written on it, but beside it.</summary>
    private bool m_costs;

    /// <summary>For large pictures as its looks: they leave the memory with it, unless another still shows them.</summary>
    private readonly bool m_UnloadAssets;

    static CoreButton() => AppStatics.OnReset(() => sm_lastPress = -1);

    /// <summary>It was clicked while it is off. A screen that wants to say why takes <see cref="ButtonObjects"/>.</summary>
    internal event Action? Refused;

    /// <summary>The key that presses it.</summary>
    public Key Shortcut { get => m_key; set => m_key = value; }

    /// <summary>It takes something that the player may have wanted to keep: only its own key presses it.</summary>
    public bool Costs
    {
        get => m_costs || Owner.GetBelow<CurrencyBalanceVisual>() is not null || Owner.GetBelow<ShopCurrencyVisual>() is not null;
        set => m_costs = value;
    }

    public ButtonClickSound ClickSound => Owner.AddRequiredButtonClicker()!;

    /// <summary>Says whether what it was pressed for still goes on when the service has answered. Null: it never does.</summary>
    internal Func<bool>? IsActionRunning { get; set; }

    /// <summary>It was pressed, and what it was pressed for isn't done.</summary>
    internal bool IsWaiting => m_waitsSince is not null;

    private bool IsUnderWay => IsSomethingUnderWay || IsActionRunning?.Invoke() == true;

    private static bool IsSomethingUnderWay =>
        ServiceManager.HasInstance && ServiceManager.Instance.BlockingNetworkCommunicationsActive
        || Purchasing.IsUnderWay
        || GameManager.HasInstance && GameManager.Instance.NextGamePhase is not null;

    /// <summary>Who pressed a price while its page was still on its way may have meant what lay there before.</summary>
    public override void OnPointerClick(PointerEvent e)
    {
        // Who holds one that has a card reads that. In a lesson there are only clicks.
        if (Owner.Get<TooltipEmitter>() is not null && InputSystem.IsHold(e.Id) && !ITutorialService.IsTeaching)
            return;

        if (!Costs || Owner.GetAbove<UIScreen>() is not { CoversTable: true } page || e.PressedAfter > page.LiesStillSince)
            Press();
    }

    /// <summary>One press of a key is for one button, also if the first has just uncovered another.</summary>
    /// <returns>False: another has had it.</returns>
    internal static bool ClaimKeyPress()
    {
        if (sm_lastPress == Clock.Frame)
            return false;
        sm_lastPress = Clock.Frame;
        return true;
    }

    /// <summary>As a click does it, with its sound.</summary>
    public void Press()
    {
        if (m_waitsSince is not null && IsUnderWay)
            return;

        // Only the pointer has to wait for a new price, and that has done so.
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

        // Nobody has seen it before its first frame is over, and a lesson may be about to speak of it.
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

        // One that is dark when its page leaves stays so: what it was pressed for is done. Nor does one blink whose price has changed: that
        // is seen when the cover has gone.
        var isWaiting = IsUnderWay
            || (m_isDark && (LoadingOverlay.IsShown || UIManager.Instance.ScreenOf(Owner) is { State: UIState.Closing }));
        m_waitsSince = isWaiting ? start : null;
        return isWaiting && Clock.RealNow - start > SHORT_WAIT;
    }

    private bool IsKeyPressed()
    {
        var isMeant = m_key != Key.None && WentDown(m_key) || WentDown(Key.Space) && IsMainAction();

        // One that is off leaves the key to others, unless it has to say why.
        if (!IsInteractable && Refused is null)
            return false;

        // While a note waits for its answer, the keys are for its buttons.
        return isMeant && (DialogPopup.Asking is not { } note || note == Owner.GetAbove<DialogPopup>());
    }

    /// <summary>Whatever Space presses, Enter does too.</summary>
    private static bool WentDown(Key key) => Input.WentDown(key) || key == Key.Space && Input.WentDown(Key.Enter);

    /// <summary>
    /// Space and Enter press the lamp-coloured button of any screen, unless it is off. But who throws again and again mustn't buy or
    /// agree to anything by it.
    /// </summary>
    private bool IsMainAction() => Style == "primary" && IsInteractable && !Costs && Owner.GetAbove<MessageBox>() is null;

    /// <summary>A key does only what a click could do: nothing while another screen covers the button.</summary>
    private bool IsWithinReach()
    {
        var hits = new List<UiHit>();
        if (Canvas.Above(Owner, root: true) is { } canvas)
            Ui.HitsAt(canvas.Camera.ToScreen(UICanvas.MiddleOf(Owner.Box!)).AsVector2(), hits);
        return hits is [var topmost, ..] && topmost.Object.GetAbove<CoreButton>() == this;
    }
}
