namespace Engine;

/// <summary>The trail that a moving object leaves behind.</summary>
public sealed class MotionTrail : Renderer
{
    /// <summary>A past position of the object, and how long ago that was.</summary>
    internal record struct Spot(Vector3 At, float Age);

    /// <summary>The minimum distance between two spots, as a fraction of the width. Shorter steps can't be seen.</summary>
    private const float Step = 0.25f;

    private readonly List<Spot> m_spots = [];

    /// <summary>How many seconds the trail stays visible.</summary>
    public float Seconds { get; set; } = 0.5f;

    /// <summary>The width at the object. The trail gets thinner towards its end.</summary>
    public float Width { get; set; } = 0.1f;
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>From the oldest position to the current one.</summary>
    internal IReadOnlyList<Spot> Spots => m_spots;

    /// <summary>Removes the trail. Needed when the object jumps to another place, which would otherwise leave a trail too.</summary>
    public void Clear() => m_spots.Clear();

    internal override void Move(float seconds)
    {
        for (var i = 0; i < m_spots.Count; i++) m_spots[i] = m_spots[i] with { Age = m_spots[i].Age + seconds };
        m_spots.RemoveAll(spot => spot.Age > Seconds);
        var at = Owner.Position;
        // The last spot moves along with the object until it is far enough from the one before.
        if (m_spots.Count > 1 && Vector3.Distance(m_spots[^2].At, at) < Width * Step) m_spots[^1] = new(at, 0);
        else m_spots.Add(new(at, 0));
    }

    private protected override Bounds FindBounds()
    {
        var box = base.FindBounds();
        foreach (var spot in m_spots) box = new(Vector3.Min(box.Min, spot.At), Vector3.Max(box.Max, spot.At));
        return new(box.Min - new Vector3(Width / 2), box.Max + new Vector3(Width / 2));
    }

    internal override void WhenDeactivated()
    {
        base.WhenDeactivated();
        Clear();
    }
}
