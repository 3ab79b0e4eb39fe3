/// <summary>Gives its object back to its pool after a time, on the clock that follows the battle's speed and pauses.</summary>
public sealed class AutoReturnToPool : Component
{
    private readonly float m_returnAfterTime = 5;

    /// <summary>Comes once, before it goes back or is switched off.</summary>
    public event Action<AutoReturnToPool>? OnReturning;

    /// <summary>Null while it isn't live.</summary>
    public ScaledTimerPausable? Timer { get; private set; }

    public void ReleaseToPool()
    {
        RaiseReturning();
        GameObjectPool.ReleaseToPool(Owner);
    }

    protected override void OnActivated()
    {
        Timer = new(recurring: false, _ => ReleaseToPool(), m_returnAfterTime);
        Timer.Reset();
    }

    protected override void OnDeactivated()
    {
        Timer?.RemoveFromProcessing();
        Timer = null;
        RaiseReturning();
    }

    private void RaiseReturning()
    {
        var listeners = OnReturning;
        OnReturning = null;
        listeners?.Invoke(this);
    }
}
