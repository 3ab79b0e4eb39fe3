namespace MORV.Client;

/// <summary>
/// The shape of a die with 6, 8 or 12 sides, centred on the origin. One side is on top, the opposite one at the bottom, and another one
/// faces the viewer.
/// </summary>
public sealed class DieSolid
{
    private const float ROUND = 0.13f;

    /// <summary>How many facets each half of a rounded edge has.</summary>
    private const int STEPS = 4;

    private static readonly float sm_golden = (1 + MathF.Sqrt(5)) / 2;
    private static readonly DieSolid sm_six = new(0.5f, 1, [.. Turns(1, 0, 0)], [.. Turns(1, 1, 1)]);
    private static readonly DieSolid sm_eight = new(0.46f, 1.25f, [.. Turns(1, 1, 1)], [.. Turns(1, 0, 0)]);
    private static readonly DieSolid sm_twelve =
        new(0.54f, 1.08f, [.. Turns(0, 1, sm_golden)], [.. Turns(1, 1, 1), .. Turns(0, sm_golden, 1 / sm_golden)]);

    private readonly float m_reach, m_printSize;
    private readonly List<Vector3> m_corners;

    /// <param name="reach">The distance from the middle to each side.</param>
    /// <param name="printSize">The size of the picture on a side, relative to the circle that fits into the side.</param>
    private DieSolid(float reach, float printSize, List<Vector3> sides, List<Vector3> corners)
    {
        m_reach = reach;
        sides = sides.ConvertAll(Vector3.Normalize);
        var top = sides[0];
        var near = sides.Skip(1).MaxBy(side => Vector3.Dot(side, top));
        EdgeTurn = MathF.Acos(Vector3.Dot(top, near));
        var z = -Vector3.Normalize(near - top * Vector3.Dot(near, top));
        var x = Vector3.Cross(top, z);
        Vector3 Laid(Vector3 it) => new(Vector3.Dot(it, x), Vector3.Dot(it, top), Vector3.Dot(it, z));

        var laid = sides.ConvertAll(Laid);
        Sides = [laid[0], -laid[0], Laid(near), .. laid.Where(side => side != laid[0] && side != Laid(near) && side.Y > -0.99f)];
        // Each corner is moved to the point where its sides meet.
        m_corners = corners.ConvertAll(corner => Laid(corner) * (reach / laid.Max(side => Vector3.Dot(side, Laid(corner)))));
        var onTop = m_corners.Where(corner => IsOn(corner, 0)).ToList();
        var edge = onTop.Select(corner => corner + onTop.Where(other => other != corner).MinBy(other => Vector3.Distance(corner, other)))
            .First() / 2;
        m_printSize = printSize * (edge with { Y = 0 }).Length();
    }

    /// <summary>The direction that each side faces: top, bottom, near, then the others.</summary>
    public IReadOnlyList<Vector3> Sides { get; }

    /// <summary>How far the die turns, in radians, when it falls from one side onto the next.</summary>
    public float EdgeTurn { get; }

    /// <summary>Which version of the pictures fits. Those for square sides have a frame, which wouldn't fit the other shapes.</summary>
    public string PrintName => Sides.Count == 6 ? "print" : "plain";

    /// <summary>Returns the smallest shape with at least this many sides.</summary>
    public static DieSolid Of(int sides) => sides <= 6 ? sm_six : sides <= 8 ? sm_eight : sm_twelve;

    /// <summary>How far the die reaches down from its middle in a given rotation.</summary>
    public float DepthAt(Quaternion rotation)
    {
        var down = Vector3.Transform(-Vector3.UnitY, Quaternion.Conjugate(rotation));
        var most = 0f;
        foreach (var corner in m_corners)
            most = MathF.Max(most, Vector3.Dot(corner, down));
        return most * (1 - ROUND / m_reach) + ROUND;
    }

    /// <summary>Creates one side with its half of the rounded edges.</summary>
    public Mesh SideMesh(int side)
    {
        var mesh = new MeshBuilder();
        var outwards = Sides[side];
        var up = MathF.Abs(outwards.Y) > 0.99f
            ? Vector3.UnitZ * outwards.Y
            : Vector3.Normalize(Vector3.UnitY - outwards * outwards.Y);
        var right = Vector3.Cross(outwards, up);
        int Point(Vector3 core, Vector3 normal)
        {
            normal = Vector3.Normalize(normal);
            var at = core + normal * ROUND;
            return mesh.Point(at, normal, Skin.White,
                new Vector2(Vector3.Dot(at, right), Vector3.Dot(at, up)) / (2 * m_printSize) + new Vector2(0.5f));
        }

        // The die is a smaller one with a rounded skin, which is flat over the sides and curved over the edges and corners.
        List<Vector3> around =
        [
            .. m_corners.Where(corner => IsOn(corner, side)).OrderBy(corner => MathF.Atan2(Vector3.Dot(corner, up), Vector3.Dot(corner, right)))
                .Select(corner => corner * (1 - ROUND / m_reach)),
        ];
        var middle = Point(outwards * (m_reach - ROUND), outwards);
        for (var i = 0; i < around.Count; i++)
        {
            var before = around[(i + around.Count - 1) % around.Count];
            var corner = around[i];
            var next = around[(i + 1) % around.Count];
            var lastEdge = Vector3.Normalize(before + corner);
            var nextEdge = Vector3.Normalize(corner + next);
            mesh.Triangle(middle, Point(corner, outwards), Point(next, outwards));
            for (var step = 0; step < STEPS; step++)
            {
                float from = step / (float)STEPS, to = (step + 1) / (float)STEPS;
                Vector3 low = Vector3.Lerp(outwards, nextEdge, from), high = Vector3.Lerp(outwards, nextEdge, to);
                mesh.Quad(Point(corner, low), Point(next, low), Point(next, high), Point(corner, high));
                for (var other = 0; other < STEPS; other++)
                {
                    float start = other / (float)STEPS, end = (other + 1) / (float)STEPS;
                    mesh.Quad(Point(corner, Bent(from, start)), Point(corner, Bent(to, start)), Point(corner, Bent(to, end)),
                        Point(corner, Bent(from, end)));
                }
            }

            Vector3 Bent(float toNext, float toLast) => Vector3.Lerp(
                Vector3.Lerp(outwards, nextEdge, toNext), Vector3.Lerp(lastEdge, Vector3.Normalize(corner), toNext), toLast);
        }

        return mesh.ToMesh();
    }

    /// <summary>
    /// All the directions of a cube, an octahedron or a dodecahedron: the three numbers with every combination of signs, in every cyclic
    /// order.
    /// </summary>
    private static IEnumerable<Vector3> Turns(float a, float b, float c)
    {
        float[] signs = [1, -1];
        return (from i in signs from j in signs from k in signs
                from it in (Vector3[])[new(i * a, j * b, k * c), new(k * c, i * a, j * b), new(j * b, k * c, i * a)]
                select it + Vector3.Zero).Distinct(); // adding zero turns -0 into 0
    }

    private bool IsOn(Vector3 corner, int side) => Vector3.Dot(corner, Sides[side]) > m_reach - 0.001f;
}
