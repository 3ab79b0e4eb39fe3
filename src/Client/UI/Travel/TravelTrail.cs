namespace MORV.Client;

/// <summary>A trail for effects on a canvas, where particles aren't available. Each of its children follows the one before.</summary>
public sealed class TravelTrail : Component
{
    /// <summary>The distance from the head, in units, at which a spark is fully opaque.</summary>
    private const float FULL_LIGHT_AT = 24;

    /// <summary>How many seconds each spark lags behind the one before.</summary>
    [FromLayout] private readonly float m_lag = 0.014f;

    /// <summary>The world positions of the sparks.</summary>
    private readonly List<Vector3> m_places = [];

    /// <summary>Whether any spark is visible. False once all have caught up with the head and faded out.</summary>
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
        var ahead = Owner.Position;
        var share = seconds / (seconds + m_lag);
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
