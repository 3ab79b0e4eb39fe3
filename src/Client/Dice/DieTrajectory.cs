namespace MORV.Client;

/// <summary>
/// The movement of a thrown die that ends with its top side up. There are no physics: the end is fixed, and the rotation is calculated
/// backwards from it. The die never sinks into the table, because its height follows from its rotation.
/// </summary>
/// <param name="from">Where the hand lets go of the die, including the height.</param>
/// <param name="to">Where the die comes to rest on the table.</param>
/// <param name="turn">The die's final rotation about the vertical axis, in radians.</param>
internal sealed class DieTrajectory(Vector3 from, Vector3 to, DieSolid solid, float size, float turn)
{
    /// <summary>When the die first touches the table, as a fraction of the whole throw.</summary>
    public const float FIRST_KNOCK = 0.26f;

    /// <summary>From this fraction of the throw on, the die stands on an edge and falls over onto its final side.</summary>
    private const float EDGE = 0.8f;

    /// <summary>The start, end and height of each bounce, as fractions of the whole. The throw begins in the middle of the first one.</summary>
    private static readonly (float Start, float End, float Height)[] sm_flights =
        [(-0.26f, 0.26f, 1), (0.26f, 0.52f, 0.3f), (0.52f, 0.7f, 0.1f), (0.7f, 0.79f, 0.02f)];

    /// <param name="t">The fraction of the throw that has passed, from 0 to 1.</param>
    public (Vector3 Middle, Quaternion Rotation) At(float t)
    {
        var way = Vector3.Normalize((to - from) with { Y = 0 });
        var left = t < EDGE ? 1 - t / EDGE : 0;
        // How many times the die still has to fall from one side onto the next. The last fall starts on the edge, and ends with a short rock back.
        var over = (t - EDGE) / (1 - EDGE);
        var falls = t < EDGE ? 0.55f + 7 * MathF.Pow(left, 1.5f)
            : over < 0.6f ? 0.55f * (1 - over * over / 0.36f)
            : 0.05f * MathF.Sin((over - 0.6f) / 0.4f * MathF.PI);
        var rolled = Quaternion.CreateFromAxisAngle(Vector3.Cross(Vector3.UnitY, way), -falls * solid.EdgeTurn);
        var spun = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn - 3 * left * left);

        var place = Vector3.Lerp(from, to, 1 - MathF.Pow(1 - t, 1.7f));
        place.Y = to.Y + size * solid.DepthAt(rolled * spun) + Flight(t) * (from.Y - to.Y);
        return (place, rolled * spun);
    }

    private static float Flight(float t)
    {
        foreach (var (start, end, height) in sm_flights)
            if (t < end) return height * 4 * (t - start) * (end - t) / ((end - start) * (end - start));
        return 0;
    }
}
