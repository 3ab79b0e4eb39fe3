namespace MORV.Client;

/// <summary>Shakes the camera beneath it along three curves. It runs at the battle's speed, even while the game is paused.</summary>
public sealed class CameraShake : Component
{
    private Curve? m_curveX, m_curveY, m_curveZ;
    private float m_duration, m_remainingTime;

    static CameraShake() => AppStatics.OnReset(() =>
    {
        OnShakeStart = null;
        OnShakeEnd = null;
    });

    [PublicAPI] public static event Action<CameraShake>? OnShakeStart, OnShakeEnd;

    /// <summary>Starts a shake, which replaces a running one. Missing curves rise from 0 to 1.</summary>
    public void AddShake(Curve? curveX, Curve? curveY, Curve? curveZ, float duration)
    {
        m_curveX = curveX;
        m_curveY = curveY;
        m_curveZ = curveZ;
        m_duration = duration;
        m_remainingTime = duration;
        OnShakeStart?.Invoke(this);
        if (duration <= 0)
            CancelAllShake();
    }

    public void CancelAllShake()
    {
        m_curveX = null;
        m_curveY = null;
        m_curveZ = null;
        m_duration = 0;
        m_remainingTime = 0;
        Owner.LocalPosition = Vector3.Zero;
        OnShakeEnd?.Invoke(this);
    }

    protected override void OnDeactivated()
    {
        if (m_remainingTime > 0)
            CancelAllShake();
    }

    protected override void OnUpdate()
    {
        if (m_remainingTime <= 0)
            return;
        m_remainingTime -= TimeManager.Instance.DeltaTimeScaledReal;
        if (m_remainingTime <= 0)
        {
            CancelAllShake();
            return;
        }

        var t = 1 - m_remainingTime / m_duration;
        var jolt = MathF.Cos(VisualRandom.Shared.NextSingle() * MathF.Tau);
        var reach = new Vector3(m_curveX?.At(t) ?? t, m_curveY?.At(t) ?? t, m_curveZ?.At(t) ?? t);
        Owner.LocalPosition = reach * new Vector3(-jolt, 1 - jolt, 0.5f - jolt);
    }
}
