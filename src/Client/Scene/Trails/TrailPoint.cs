namespace Platform.Trails;

/// <summary>A point that a trail has dropped.</summary>
/// <param name="Tangent">The emitter's right direction when the point was dropped.</param>
/// <param name="Normal">The emitter's forward direction at that time.</param>
/// <param name="Life">How many seconds it has left.</param>
public record struct TrailPoint(
    Vector3 Position, Vector3 Velocity, Vector3 Tangent, Vector3 Normal, Color Color, float Thickness, float Life)
{
    /// <summary>Whether the trail is interrupted after this point.</summary>
    public bool Discontinuous { get; set; }

    public static TrailPoint operator +(TrailPoint a, TrailPoint b) => new(
        a.Position + b.Position, a.Velocity + b.Velocity, a.Tangent + b.Tangent, a.Normal + b.Normal,
        new(a.Color.R + b.Color.R, a.Color.G + b.Color.G, a.Color.B + b.Color.B, a.Color.A + b.Color.A),
        a.Thickness + b.Thickness, a.Life + b.Life);

    public static TrailPoint operator -(TrailPoint a, TrailPoint b) => a + b * -1;

    public static TrailPoint operator *(TrailPoint a, float by) => new(
        a.Position * by, a.Velocity * by, a.Tangent * by, a.Normal * by,
        new(a.Color.R * by, a.Color.G * by, a.Color.B * by, a.Color.A * by), a.Thickness * by, a.Life * by);

    /// <summary>Interpolates all values along the Catmull-Rom spline from b (0) to c (1).</summary>
    public static TrailPoint Interpolate(TrailPoint a, TrailPoint b, TrailPoint c, TrailPoint d, float t) =>
        a * CatmullRom(1, 0, 0, 0, t) + b * CatmullRom(0, 1, 0, 0, t) + c * CatmullRom(0, 0, 1, 0, t) + d * CatmullRom(0, 0, 0, 1, t);

    public static float CatmullRom(float p0, float p1, float p2, float p3, float t) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + (3 * p1 - p0 - 3 * p2 + p3) * t * t * t);
}
