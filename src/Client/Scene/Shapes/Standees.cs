namespace MORV.Client;

/// <summary>A figure of thick paper, with its print on the front, mirrored on the back, and a plain edge all around.</summary>
public static class Standees
{
    /// <param name="outline">The lines around the figure and around its holes, in fractions of the picture.</param>
    /// <param name="size">The width and height of the whole picture.</param>
    public static void Standee(this MeshBuilder mesh, List<Vector2[]> outline, float size, float thickness, Skin edge)
    {
        foreach (var line in outline) Edge(mesh, line, size, thickness / 2, edge);

        // Between two neighbouring heights, the figure is a row of trapezoids. This is simpler than ear clipping, and allows for holes.
        var edges = outline.SelectMany(line => line.Select((point, i) => (A: point,
            B: line[(i + 1) % line.Length]))).Where(e => e.A.Y != e.B.Y)
            .Select(e => e.A.Y < e.B.Y ? e : (A: e.B, B: e.A)).ToArray();
        var heights = outline.SelectMany(line => line).Select(point => point.Y).Distinct().Order().ToArray();
        for (var i = 1; i < heights.Length; i++)
        {
            float low = heights[i - 1], high = heights[i];
            var crossing = edges.Where(e => e.A.Y <= low && e.B.Y >= high).Select(e => (Low: X(e, low),
                High: X(e, high))).OrderBy(x => x.Low + x.High).ToArray();
            for (var k = 0; k + 1 < crossing.Length; k += 2)
                foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                    mesh.Quad(Print(crossing[k].Low, low, side), Print(crossing[k + 1].Low, low, side),
                        Print(crossing[k + 1].High, high, side), Print(crossing[k].High, high, side));
        }

        static float X((Vector2 A, Vector2 B) e,
            float y) => y == e.A.Y ? e.A.X : y == e.B.Y ? e.B.X : e.A.X + (e.B.X - e.A.X) * (y - e.A.Y) / (e.B.Y - e.A.Y);

        int Print(float x, float y, int side) => mesh.Point(new((x - 0.5f) * size, y * size, side * thickness / 2), new(0, 0, side),
            Skin.White, new(x, y));
    }

    /// <summary>A band around a paper figure, visible from the front and from the back.</summary>
    /// <param name="width">In units.</param>
    public static void Rim(this MeshBuilder mesh, List<Vector2[]> outline, float size, float width, Skin skin)
    {
        foreach (var line in outline)
        {
            for (var i = 0; i < line.Length; i++)
            {
                var here = Out(line, i);
                var next = Out(line, (i + 1) % line.Length);
                mesh.Quad(here.Inner, next.Inner, next.Outer, here.Outer);
                mesh.Quad(here.Outer, next.Outer, next.Inner, here.Inner);
            }
        }

        (int Inner, int Outer) Out(Vector2[] line, int i)
        {
            var along = Vector2.Normalize(line[(i + 1) % line.Length] - line[(i + line.Length - 1) % line.Length]);
            var at = new Vector3((line[i].X - 0.5f) * size, line[i].Y * size, 0);
            return (Point(at), Point(at + new Vector3(along.Y, -along.X, 0) * width));
        }

        int Point(Vector3 at) => mesh.Point(at, -Vector3.UnitZ, skin.Paint, new(skin.Print.X, skin.Print.Y));
    }

    private static void Edge(MeshBuilder mesh, Vector2[] line, float size, float half, Skin skin)
    {
        var last = (-1, -1);
        for (var i = 0; i <= line.Length; i++)
        {
            var point = line[i % line.Length];
            var along = line[(i + 1) % line.Length] - line[(i + line.Length - 1) % line.Length];
            var normal = new Vector3(along.Y, -along.X, 0);
            var at = new Vector3((point.X - 0.5f) * size, point.Y * size, 0);
            var now = (mesh.Point(at with { Z = -half }, normal, skin.Paint, new(skin.Print.X, skin.Print.Y)),
                mesh.Point(at with { Z = half }, normal, skin.Paint, new(skin.Print.X, skin.Print.Y)));
            if (i > 0) mesh.Quad(last.Item1, now.Item1, now.Item2, last.Item2);
            last = now;
        }
    }
}
