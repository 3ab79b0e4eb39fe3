namespace MORV.Client;

public enum UIState { Opening, Open, Closing, Closed }

/// <summary>
/// The root of every screen: defines its place among the others, and opens and closes it. An animator on the same object is controlled by
/// its flag "bShow", and reports back through the methods marked with <see cref="AnimatorEventAttribute"/>.
/// </summary>
public sealed class UIScreen : Component, IPage
{
    private const string SHOW = "bShow";

    /// <summary>How many seconds a screen must have been visible before a press can be meant for it.</summary>
    private const double MIN_REACTION_SECONDS = 0.15;

    [FromLayout] private readonly string m_parentTag = "Screens";
    [FromLayout] private readonly float m_priority;
    [FromLayout] private readonly int m_modalTID;
    [FromLayout] private readonly bool m_allowMultiple;
    [FromLayout] private readonly bool m_exclusive;
    [FromLayout] private readonly bool m_destroyOnClose;

    private bool m_bShown;

    static UIScreen() => AppStatics.OnReset(() => OnStateChange = null);

    /// <summary>Raised when the state of any screen changes.</summary>
    public static event Action<UIState, UIScreen>? OnStateChange;

    /// <summary>Raised with true whenever the screen is opened, and with false when it begins to close.</summary>
    public event Action<bool>? OnShow;

    /// <summary>Raised once, when the screen has closed. Listeners must subscribe again after the next opening.</summary>
    public event Action? OnKill;

    /// <summary>The id of the screen's layout.</summary>
    public int TID { get; set; }

    /// <summary>The tag of the canvas on which the screen is placed.</summary>
    public string ParentTag => m_parentTag;

    /// <summary>Whether the player looks at this screen instead of the table. Doesn't apply to system indicators.</summary>
    public bool CoversTable => m_parentTag is "Screens" or "Popups";

    /// <summary>Screens with a higher priority lie on top, and receive the back key first.</summary>
    public float Priority => m_priority;

    /// <summary>The overlay that covers everything beneath the screen, or 0 for none.</summary>
    public int ModalTID => m_modalTID;

    public bool IsModal => m_modalTID != 0;

    public bool AllowMultiple => m_allowMultiple;

    /// <summary>Whether opening this screen closes all others whose object has the same tag.</summary>
    public bool Exclusive => m_exclusive;

    public bool DestroyOnClose => m_destroyOnClose;

    public Animator? Animator => Owner.Get<Animator>();

    /// <summary>The real time at which it last began to open.</summary>
    public double OpenedAt { get; private set; }

    /// <summary>The real time since which it has been fully open. Infinite during transitions.</summary>
    public double FullyOpenSince { get; private set; }

    public UIState State
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            if (value == UIState.Opening)
                OpenedAt = Clock.RealNow;
            FullyOpenSince = value == UIState.Open ? Clock.RealNow : double.PositiveInfinity;
            if (IsModal && UIManager.IsUsable)
                UIManager.Instance.AnimateCover(this);
            OnStateChange?.Invoke(value, this);
        }
    } = UIState.Closed;

    /// <summary>Whether it has only just appeared, so that no press can be meant for it yet.</summary>
    public bool IsUnseen => State == UIState.Opening && Clock.RealNow < OpenedAt + MIN_REACTION_SECONDS;

    private Animator? ReadyAnimator => Animator is { IsInitialized: true } animator ? animator : null;

    public void ApplyOpen()
    {
        if (UIManager.HasInstance)
            UIManager.Instance.SortUI(this);

        if (ReadyAnimator is not { } animator)
        {
            State = UIState.Open;
        }
        else if (!animator.GetBool(SHOW))
        {
            // A screen that is reopened while it closes is still visible.
            m_bShown = State == UIState.Closing;
            animator.SetBool(SHOW, true);
            State = m_bShown ? UIState.Open : UIState.Opening;
            // Otherwise the screen would be fully visible for one frame before it fades in.
            animator.Evaluate(0);
        }
        OnShow?.Invoke(true);
    }

    public void CloseSelf()
    {
        if (!IsLive)
            return;

        OnShow?.Invoke(false);
        ReadyAnimator?.SetBool(SHOW, false);
        if (m_bShown && ReadyAnimator is not null)
            State = UIState.Closing;
        else
            OnCloseComplete();
    }

    /// <summary>Returns the listeners of <see cref="OnKill"/> and removes them, so that the caller decides when they run.</summary>
    public Action? TakeOwnershipOfKillEvent()
    {
        var listeners = OnKill;
        OnKill = null;
        return listeners;
    }

    public void DestroyUIScreen()
    {
        if (UIManager.OnDestroyUIScreen is { } destroy)
            destroy(Owner);
        else
            Owner.Destroy();
    }

    // For the buttons in layouts, such as clicked="OpenUI(screens/Home/OptionsUI)".
    public void OpenUI(int tid) => UIManager.Instance.OpenUI(tid);

    public void CloseUI(int tid) => UIManager.Instance.CloseUI(tid);

    [PublicAPI]
    public void ToggleUI(int tid)
    {
        if (UIManager.Instance.IsOpen(tid))
            CloseUI(tid);
        else
            OpenUI(tid);
    }

    [PublicAPI]
    public void PushUI(int tid) => UIManager.Instance.PushUI(tid);

    [PublicAPI]
    public void PopUI() => UIManager.Instance.PopUI();

    [AnimatorEvent]
    public void OnOpenBegin() => m_bShown = true;

    [AnimatorEvent]
    public void OnOpenComplete()
    {
        if (State == UIState.Opening)
            State = UIState.Open;
    }

    [AnimatorEvent]
    public void OnCloseComplete()
    {
        if (!IsLive || ReadyAnimator?.GetBool(SHOW) == true)
            return;

        if (m_destroyOnClose)
            DestroyUIScreen();
        else
            Owner.IsActive = false;
    }

    protected override void OnCreated() => TID = TID != tid.NULL ? TID : AssetFactory.GetTIDFromObject(Owner);

    protected override void OnActivated() => ApplyOpen();

    protected override void OnDeactivated()
    {
        State = UIState.Closed;
        m_bShown = false;
        var listeners = TakeOwnershipOfKillEvent();
        if (UIManager.IsUsable)
            UIManager.Instance.ReleaseUI(this);
        listeners?.Invoke();
    }
}
