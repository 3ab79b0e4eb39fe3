/// <summary>Gives a short-lived effect back to its pool, by the battle's clock.</summary>
public sealed class AutoReturnToPool : Component
{
    private readonly float m_returnAfterTime = 5;
    private readonly ScaledTimerPausable m_timer = new(0);

    /// <summary>Raised once, when it goes back or is switched off.</summary>
    public event Action<AutoReturnToPool>? OnReturning;

    protected override void OnActivated() => m_timer.Reset(m_returnAfterTime);

    protected override void OnUpdate()
    {
        if (m_timer.ShouldFire)
            GameObjectPool.ReleaseToPool(Owner);
    }

    protected override void OnDeactivated()
    {
        var listeners = OnReturning;
        OnReturning = null;
        listeners?.Invoke(this);
    }
}
