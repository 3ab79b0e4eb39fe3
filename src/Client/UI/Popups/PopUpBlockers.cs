namespace MORV.Client;

/// <summary>While a component of this kind is live, pop-ups that would appear by themselves have to wait. Reference-counted.</summary>
public abstract class PopUpBlocker<TKind> : Component where TKind : PopUpBlocker<TKind>
{
    private static BooleanOrdinal sm_blockUI;

    static PopUpBlocker() => AppStatics.OnReset(() => sm_blockUI = default);

    /// <summary>Whether pop-ups have to wait. Reference-counted: everyone who sets it must clear it again.</summary>
    public static bool IsBlocking { get => sm_blockUI; set => sm_blockUI.Value = value; }

    /// <summary>Blocks pop-ups until the result is disposed. For code that waits for something that can end in several ways.</summary>
    /// <returns>Disposing it more than once is safe, and doesn't release anybody else's block.</returns>
    public static IDisposable Hold() => new Held();

    protected override void OnActivated() => IsBlocking = true;

    protected override void OnDeactivated() => IsBlocking = false;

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
