namespace MORV.Client;

/// <summary>Deactivates its object some seconds after it was activated.</summary>
public sealed class AutoDisable : Component
{
    [FromLayout] private readonly float m_disableAfterTime = 5;

    public Timer? Timer { get; private set; }

    protected override void OnActivated()
    {
        Timer = new ScaledTimerPausable(m_disableAfterTime) { Delegate = _ => Owner.IsActive = false };
        Timer.Reset();
        Timer.AddToProcessing(recurring: false);
    }

    protected override void OnDeactivated()
    {
        Timer?.RemoveFromProcessing();
        Timer = null;
    }
}
