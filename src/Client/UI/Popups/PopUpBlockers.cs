namespace MORV.Client;

/// <summary>
/// While one of its kind is live, pop-ups that would come by themselves wait. Several add up. That on a screen lets go when the screen
/// begins to leave, so that the next one takes its place.
/// </summary>
public abstract class PopUpBlocker<TKind> : Component where TKind : PopUpBlocker<TKind>
{
    private static BooleanOrdinal sm_blockUI;

    private IDisposable? m_hold;
    private UIScreen? m_screen;

    static PopUpBlocker() => AppStatics.OnReset(() => sm_blockUI = default);

    /// <summary>Counted: code that sets it must clear it once.</summary>
    public static bool IsBlocking { get => sm_blockUI; set => sm_blockUI.Value = value; }

    /// <summary>For code that waits for something which may end in several ways.</summary>
    /// <returns>Dispose it to let go. Doing so again does nothing, so nobody else's hold is taken away.</returns>
    public static IDisposable Hold() => new Held();

    protected override void OnActivated()
    {
        Follow(isShown: true);
        m_screen = Owner.GetAbove<UIScreen>();
        m_screen?.OnShow += Follow;
    }

    protected override void OnDeactivated()
    {
        m_screen?.OnShow -= Follow;
        Follow(isShown: false);
    }

    private void Follow(bool isShown)
    {
        m_hold?.Dispose();
        m_hold = isShown ? Hold() : null;
    }

    private sealed class Held : IDisposable
    {
        private bool m_isOver;

        public Held() => IsBlocking = true;

        public void Dispose()
        {
            if (!m_isOver)
                IsBlocking = false;
            m_isOver = true;
        }
    }
}

/// <summary>Holds back the screens that activities have queued.</summary>
public sealed class BlockActivityManagerPopUps : PopUpBlocker<BlockActivityManagerPopUps>;

/// <summary>Holds back the toasts of goals.</summary>
public sealed class BlockGoalToasterPopUps : PopUpBlocker<BlockGoalToasterPopUps>;

/// <summary>Holds back what the hub shows by itself: rewards of seasons and tournaments, offers.</summary>
public sealed class BlockHomeUIPopUps : PopUpBlocker<BlockHomeUIPopUps>;

/// <summary>Holds back the offers that wait to be shown.</summary>
public sealed class BlockOfferManagerPopUps : PopUpBlocker<BlockOfferManagerPopUps>;
