namespace MORV.Client;

/// <summary>A tail for what flies over a canvas, where there are no particles: each of its children runs after the one before.</summary>
public sealed class TravelTrail : Component
{
    /// <summary>Units from the head at which a spark has its full light.</summary>
    private const float FULL_LIGHT_AT = 24;

    /// <summary>Seconds that each lags behind.</summary>
    private readonly float m_lag = 0.014f;

    /// <summary>Where the sparks are, in the world.</summary>
    private readonly List<Vector3> m_places = [];

    /// <summary>False: all have caught up with the head, and gone out.</summary>
    public bool IsSeen { get; private set; }

    protected override void OnActivated()
    {
        m_places.Clear();
        m_places.AddRange(Enumerable.Repeat(Owner.Position, Owner.Children.Count));
        Follow(0);
    }

    protected override void OnLateUpdate() => Follow(TimeManager.Instance.DeltaTimeReal);

    private void Follow(float seconds)
    {
        var (ahead, share) = (Owner.Position, seconds / (seconds + m_lag));
        IsSeen = false;
        for (var i = 0; i < m_places.Count; i++)
        {
            var spark = Owner.Children[i];
            spark.Position = ahead = m_places[i] = Vector3.Lerp(m_places[i], ahead, share);
            spark.Box!.Alpha = Math.Min(1, Owner.ToLocal(ahead).Length() / FULL_LIGHT_AT);
            IsSeen |= spark.Box.Alpha > 0.05f;
        }
    }
}
