namespace MORV.Client;

/// <summary>Lets the <see cref="TravelEffect"/> on the same object jump to a point nearby first, and linger there.</summary>
public sealed class TravelEffectsBurstSettings : Component
{
    [FromLayout] public readonly bool m_active;

    /// <summary>The maximum distance along each axis, in world units and in canvas units.</summary>
    [FromLayout] public readonly Vector3 m_burstDistance = new(0.5f, 0.5f, 0), m_anchoredBurstDistance = new(100, 100, 0);

    /// <summary>The fraction of the distance that is covered, over the normalised time of jumping and lingering.</summary>
    [FromLayout] public readonly Curve m_movementEasing = new((0, 0), (1, 1));

    [FromLayout] public readonly float m_timeForBurst = 0.25f, m_timeToLinger = 0.15f, m_timeToLingerRandomRange;
}
