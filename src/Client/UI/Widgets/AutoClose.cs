namespace MORV.Client;

/// <summary>Closes its screen some seconds after it was shown.</summary>
public class AutoClose : Component
{
    [FromLayout] private readonly float m_returnAfterTime = 5;

    /// <summary>Whether the timer stops while the game is paused.</summary>
    [FromLayout] private readonly bool m_pauseable = true;

    /// <summary>Raised once, when the screen is closed for whatever reason.</summary>
    [PublicAPI] public event Action<AutoClose>? OnReturning;

    public Timer? Timer { get; private set; }

    public virtual float ReturnAfterTime => m_returnAfterTime;

    protected override void OnActivated()
    {
        Timer = m_pauseable ? new ScaledTimerPausable(ReturnAfterTime) : new ScaledTimerAbsolute(ReturnAfterTime);
        Timer.Delegate = _ => UIManager.CloseUI(this);
        Timer.Reset();
        Timer.AddToProcessing(recurring: false);
    }

    protected override void OnDeactivated()
    {
        Timer?.RemoveFromProcessing();
        var listeners = OnReturning;
        OnReturning = null;
        Timer = null;
        listeners?.Invoke(this);
    }
}
