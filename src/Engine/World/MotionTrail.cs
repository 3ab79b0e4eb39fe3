namespace Engine;

/// <summary>The trail that a moving object leaves behind.</summary>
public sealed class MotionTrail : Renderer
{
    /// <summary>Where it was, and how long ago.</summary>
    internal record struct Spot(Vector3 At, float Age);

    /// <summary>Shorter steps than this part of its width can't be seen.</summary>
    private const float Step = 0.25f;

    private readonly List<Spot> m_spots = [];

    /// <summary>How long the trail stays.</summary>
    public float Seconds { get; set; } = 0.5f;

    /// <summary>At the object; it thins out towards its end.</summary>
    public float Width { get; set; } = 0.1f;
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>From the oldest to where the object is now.</summary>
    internal IReadOnlyList<Spot> Spots => m_spots;

    /// <summary>For an object that is put somewhere else: it leaves no trail on the way.</summary>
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
