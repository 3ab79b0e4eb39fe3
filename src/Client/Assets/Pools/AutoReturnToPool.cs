/// <summary>Returns its object to the pool after some time, on the clock that follows the battle's speed and pauses.</summary>
public sealed class AutoReturnToPool : Component
{
    [FromLayout] private readonly float m_returnAfterTime = 5;

    /// <summary>Raised once, before the object is released or deactivated.</summary>
    [PublicAPI] public event Action<AutoReturnToPool>? OnReturning;

    /// <summary>Null while the object is inactive.</summary>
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
