namespace MORV.Client;

/// <summary>The few solids that everything on the table is made of.</summary>
public static class Solids
{
    /// <summary>The direction that each side faces, and the directions in which its picture runs to the right and up.</summary>
    private static readonly (Vector3 Out, Vector3 Right, Vector3 Up)[] sm_sides =
    [
        (Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), (-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
        (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ), (-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
        (Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY)
    ];

    /// <summary>A block around the origin with rounded edges: tiles, dice, walls.</summary>
    /// <param name="skins">For the right, left, top, bottom, far and near side. Null leaves a side open.</param>
    /// <param name="steps">How many facets each half of a rounded edge has.</param>
    public static void Block(this MeshBuilder mesh, Vector3 half, float round, ReadOnlySpan<Skin?> skins, int steps = 2)
    {
        var inner = half - new Vector3(round);
        Span<float> u = stackalloc float[2 * steps + 2], v = stackalloc float[2 * steps + 2];
        Span<int> row = stackalloc int[u.Length], last = stackalloc int[u.Length];
        for (var side = 0; side < 6; side++)
        {
            if (skins[side] is not { } skin) continue;
            var (outwards, right, up) = sm_sides[side];
            float wide = MathF.Abs(Vector3.Dot(half, right)), high = MathF.Abs(Vector3.Dot(half, up));
            Cuts(u, wide, round, steps);
            Cuts(v, high, round, steps);
            for (var j = 0; j < v.Length; j++)
            {
                for (var i = 0; i < u.Length; i++)
                {
                    var cube = outwards * MathF.Abs(Vector3.Dot(half, outwards)) + right * u[i] + up * v[j];
                    var core = Vector3.Clamp(cube, -inner, inner);
                    var normal = Vector3.Normalize(cube - core);
                    var point = core + normal * round;
                    var at = new Vector2(Vector3.Dot(point, right) / wide,
                        Vector3.Dot(point, up) / high) * 0.5f + new Vector2(0.5f);
                    row[i] = mesh.Point(point, normal, skin.Paint,
                        new(skin.Print.X + at.X * skin.Print.Width, skin.Print.Y + at.Y * skin.Print.Height));
                    if (i > 0 && j > 0) mesh.Quad(last[i - 1], last[i], row[i], row[i - 1]);
                }
                row.CopyTo(last);
            }
        }
    }

    /// <summary>A block with the same skin on all sides, and an open bottom.</summary>
    public static void Block(this MeshBuilder mesh, Vector3 half, float round, Skin skin, int steps = 1) =>
        mesh.Block(half, round, [skin, skin, skin, null, skin, skin], steps);

    /// <summary>Divides each rounded edge into equal angles.</summary>
    private static void Cuts(Span<float> cuts, float half, float round, int steps)
    {
        for (var i = 0; i <= steps; i++)
        {
            cuts[i] = -half + round * (1 - MathF.Tan(MathF.PI / 4 * (1 - i / (float)steps)));
            cuts[^(i + 1)] = -cuts[i];
        }
    }

    /// <summary>A turned piece standing on the origin: pegs, trees, towers, feet of figures.</summary>
    public static void Cylinder(this MeshBuilder mesh, float height, float foot, float top, Skin skin, float round = 0.012f,
        int around = 20)
    {
        round = MathF.Min(round, height / 3);
        var side = Vector2.Normalize(new(height, foot - top));
        Span<(float Radius, float Y, Vector2 Normal)> rings =
        [
            (foot - round * 0.3f, 0, Vector2.Normalize(side - Vector2.UnitY)), (foot, round, side),
            (top, height - round, side),
                (MathF.Max(0, top - round * 0.3f), height - round * 0.3f, Vector2.Normalize(side + Vector2.UnitY)),
            (MathF.Max(0, top - round), height, Vector2.UnitY), (0, height, Vector2.UnitY)
        ];
        var first = -1;
        // A pointed piece needs no lid.
        foreach (var (radius, y, normal) in top > 0.02f ? rings : rings[..3])
        {
            var start = -1;
            for (var i = 0; i <= around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var point = mesh.Point(new(radius * sin, y, radius * cos), new(normal.X * sin, normal.Y, normal.X * cos),
                    skin.Paint,
                    new(skin.Print.X + skin.Print.Width * i / around, skin.Print.Y + skin.Print.Height * y / height));
                if (i == 0) start = point;
                else if (first >= 0) mesh.Quad(first + i - 1, first + i, point, point - 1);
            }
            first = start;
        }
    }

    /// <summary>A ball around the origin.</summary>
    public static void Ball(this MeshBuilder mesh, float radius, Skin skin, int around = 16)
    {
        Span<int> row = stackalloc int[around + 1], last = stackalloc int[around + 1];
        for (var ring = 0; ring <= around / 2; ring++)
        {
            var (high, wide) = MathF.SinCos(ring * MathF.Tau / around - MathF.PI / 2);
            for (var i = 0; i <= around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var normal = new Vector3(wide * sin, high, wide * cos);
                row[i] = mesh.Point(normal * radius, normal, skin.Paint, new(skin.Print.X, skin.Print.Y));
                if (ring > 0 && i > 0)
                    mesh.Quad(last[i - 1], last[i], row[i], row[i - 1]);
            }
            row.CopyTo(last);
        }
    }

    /// <summary>A roof standing on the origin, its ridge along z.</summary>
    public static void Gable(this MeshBuilder mesh, Vector3 half, Skin skin)
    {
        float x = half.X, y = half.Y * 2, z = half.Z;
        for (var s = -1; s <= 1; s += 2)
        {
            mesh.Face(new(s * x, 0, -z), new(s * x, 0, z), new(0, y, z), new(0, y, -z), new(s * y, x, 0), skin);
            var normal = new Vector3(0, 0, s);
            mesh.Triangle(mesh.Point(new(-x, 0, s * z), normal, skin.Paint), mesh.Point(new(x, 0, s * z), normal, skin.Paint),
                mesh.Point(new(0, y, s * z), normal, skin.Paint));
        }
    }
}
