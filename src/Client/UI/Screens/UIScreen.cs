namespace MORV.Client;

public enum UIState { Opening, Open, Closing, Closed }

/// <summary>
/// The root of every screen: says where it lies among the others, and opens and closes it. An animator beside it is asked
/// through its flag "bShow" and answers with the three events below.
/// </summary>
public sealed class UIScreen : Component, IPage
{
    private const string SHOW = "bShow";

    /// <summary>Seconds after which a press may be meant for a screen that has come up.</summary>
    private const double MIN_REACTION_SECONDS = 0.15;

    private readonly string m_parentTag = "Screens";
    private readonly float m_priority;
    private readonly int m_modalTID;
    private readonly bool m_allowMultiple;
    private readonly bool m_exclusive;
    private readonly bool m_destroyOnClose;

    private bool m_bShown;

    static UIScreen() => AppStatics.OnReset(() => OnStateChange = null);

    /// <summary>Of any screen.</summary>
    public static event Action<UIState, UIScreen>? OnStateChange;

    /// <summary>True whenever it is opened, false when it begins to close.</summary>
    public event Action<bool>? OnShow;

    /// <summary>It is gone. Raised once; who wants to hear it after the next opening subscribes again.</summary>
    public event Action? OnKill;

    /// <summary>The layout it was opened from.</summary>
    public int TID { get; set; }

    /// <summary>The canvas it goes on.</summary>
    public string ParentTag => m_parentTag;

    /// <summary>The player looks at it, not at the table and what lies around that. A mark of the system is none.</summary>
    public bool CoversTable => m_parentTag is "Screens" or "Popups";

    /// <summary>Higher ones lie on top and get the back key first.</summary>
    public float Priority => m_priority;

    /// <summary>The overlay that covers everything below it; 0: none.</summary>
    public int ModalTID => m_modalTID;

    public bool IsModal => m_modalTID != 0;

    public bool AllowMultiple => m_allowMultiple;

    /// <summary>Opening it closes the other screens whose object has the same tag.</summary>
    public bool Exclusive => m_exclusive;

    public bool DestroyOnClose => m_destroyOnClose;

    public Animator? Animator => Owner.Get<Animator>();

    /// <summary>When it last began to open, in real time.</summary>
    public double OpenedAt { get; private set; }

    /// <summary>In real time; infinite while it moves.</summary>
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

    /// <summary>It has only just come up: no press can be meant for it yet.</summary>
    public bool IsUnseen => State == UIState.Opening && Clock.RealNow < OpenedAt + MIN_REACTION_SECONDS;

    /// <summary>
    /// A press is meant for what lies beneath. It leaves, or it has come up behind the loading screen: there it takes no click from a hand
    /// that only rested where a price came to lie.
    /// </summary>
    public bool IsClickThrough => State == UIState.Closing || (CoversTable && !LoadingScreen.IsHidden);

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
            // One that is called back while it leaves is still there to be seen.
            m_bShown = State == UIState.Closing;
            animator.SetBool(SHOW, true);
            State = m_bShown ? UIState.Open : UIState.Opening;
            // Else one frame would show it whole before it fades in.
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

    /// <summary>Takes the listeners of <see cref="OnKill"/> away: the caller decides when they run.</summary>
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

    // For the buttons of a layout: clicked="OpenUI(screens/Home/OptionsUI)".
    public void OpenUI(int tid) => UIManager.Instance.OpenUI(tid);

    public void CloseUI(int tid) => UIManager.Instance.CloseUI(tid);

    public void ToggleUI(int tid)
    {
        if (UIManager.Instance.IsOpen(tid))
            CloseUI(tid);
        else
            OpenUI(tid);
    }

    public void PushUI(int tid) => UIManager.Instance.PushUI(tid);

    public void PopUI() => UIManager.Instance.PopUI();

    protected override void OnCreated() => TID = TID != tid.NULL ? TID : AssetFactory.GetTIDFromObject(Owner);

    protected override void OnActivated() => ApplyOpen();

    protected override void OnDeactivated()
    {
        (State, m_bShown) = (UIState.Closed, false);
        var listeners = TakeOwnershipOfKillEvent();
        if (UIManager.IsUsable)
            UIManager.Instance.ReleaseUI(this);
        listeners?.Invoke();
    }

    [AnimatorEvent]
    private void OnOpenBegin() => m_bShown = true;

    [AnimatorEvent]
    private void OnOpenComplete()
    {
        if (State == UIState.Opening)
            State = UIState.Open;
    }

    [AnimatorEvent]
    private void OnCloseComplete()
    {
        if (!IsLive || ReadyAnimator?.GetBool(SHOW) == true)
            return;

        if (m_destroyOnClose)
            DestroyUIScreen();
        else
            Owner.IsActive = false;
    }
}
