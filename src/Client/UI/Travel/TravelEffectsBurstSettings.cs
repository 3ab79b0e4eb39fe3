namespace MORV.Client;

/// <summary>Beside a <see cref="TravelEffect"/>: it first springs to a point nearby, and lingers there.</summary>
public sealed class TravelEffectsBurstSettings : Component
{
    public readonly bool m_active;

    /// <summary>How far at most along each axis: in units of the world, and of a canvas.</summary>
    public readonly Vector3 m_burstDistance = new(0.5f, 0.5f, 0), m_anchoredBurstDistance = new(100, 100, 0);

    /// <summary>From the part of spring and lingering that has passed to the part of the way.</summary>
    public readonly Curve m_movementEasing = new((0, 0), (1, 1));

    public readonly float m_timeForBurst = 0.25f, m_timeToLinger = 0.15f, m_timeToLingerRandomRange;
}
