namespace MORV.Client;

/// <summary>A piece of ground, one tile wide: its height, its colour, and its texture on the sheet of tiles.</summary>
public readonly record struct Plot(float Height, Color Paint, Rect Print);

/// <summary>Continuous soft ground. Heights and colours blend from the centre of each plot to the next.</summary>
/// <param name="size">The size of a plot.</param>
/// <param name="isStepped">Whether each plot is flat instead, with an edge towards lower ones.</param>
public sealed class Terrain(IReadOnlyDictionary<IntVector2, Plot> plots, Vector2 size, bool isStepped = false)
{
    /// <summary>Into how many parts each side of a plot is divided.</summary>
    private const int CUTS = 5;

    /// <param name="mesh">Receives the ground, and the walls from its edges down to the table.</param>
    public void Show(MeshBuilder mesh)
    {
        mesh.At(Vector3.Zero);
        foreach (var (place, plot) in plots)
        {
            Top(mesh, place, plot);
            foreach (var side in TileConnectionPolicy.DIRECTION_OFFSETS)
            {
                if (!plots.TryGetValue(place + side, out var next))
                    Wall(mesh, place, side, plot.Paint, 0);
                else if (isStepped && next.Height < plot.Height)
                    Wall(mesh, place, side, plot.Paint, next.Height);
            }
        }
    }

    public float HeightAt(IntVector2 place) => plots.GetValueOrDefault(place).Height;

    private void Top(MeshBuilder mesh, IntVector2 place, Plot plot)
    {
        Span<int> row = stackalloc int[CUTS + 1], last = stackalloc int[CUTS + 1];
        for (var j = 0; j <= CUTS; j++)
        {
            for (var i = 0; i <= CUTS; i++)
            {
                var u = i / (float)CUTS;
                var v = j / (float)CUTS;
                var at = new Vector2(place.X + u - 0.5f, place.Y + v - 0.5f);
                var (height, paint) = isStepped ? (plot.Height, plot.Paint) : Blend(at);
                const float step = 0.05f;
                var normal = isStepped ? Vector3.UnitY : new Vector3(Blend(at - new Vector2(step, 0)).Height - Blend(at + new Vector2(step, 0)).Height, 2 * step,
                    Blend(at - new Vector2(0, step)).Height - Blend(at + new Vector2(0, step)).Height);

                // The texture is mirrored from plot to plot, so that there are no seams.
                var uv = new Vector2((place.X & 1) == 0 ? u : 1 - u, (place.Y & 1) == 0 ? v : 1 - v);
                row[i] = mesh.Point(new(at.X * size.X, height, at.Y * size.Y), normal, paint,
                    new(plot.Print.X + uv.X * plot.Print.Width, plot.Print.Y + uv.Y * plot.Print.Height));
                if (i > 0 && j > 0)
                    mesh.Quad(last[i - 1], last[i], row[i], row[i - 1]);
            }
            row.CopyTo(last);
        }
    }

    private void Wall(MeshBuilder mesh, IntVector2 place, IntVector2 side, Color paint, float foot)
    {
        var outwards = new Vector2(side.X, side.Y);
        var along = new Vector2(-side.Y, side.X);
        var skin = new Skin(paint.Mix(SceneMaterials.Paint("leather"), 0.55f));
        for (var i = 0; i < CUTS; i++)
        {
            var a = Edge(i);
            var b = Edge(i + 1);
            mesh.Face(a with { Y = foot }, b with { Y = foot }, b, a, new(side.X, 0, side.Y), skin);
        }

        Vector3 Edge(int cut)
        {
            var at = new Vector2(place.X, place.Y) + outwards / 2 + along * (cut / (float)CUTS - 0.5f);
            return new(at.X * size.X, isStepped ? plots[place].Height : Blend(at).Height, at.Y * size.Y);
        }
    }

    /// <summary>Blends the four nearest plots, or as many of them as exist.</summary>
    private (float Height, Color Paint) Blend(Vector2 at)
    {
        var x = (int)MathF.Floor(at.X);
        var y = (int)MathF.Floor(at.Y);
        var right = Soften(at.X - x);
        var up = Soften(at.Y - y);
        var sum = 0f;
        var height = 0f;
        var paint = Vector3.Zero;
        for (var corner = 0; corner < 4; corner++)
        {
            var i = corner & 1;
            var j = corner >> 1;
            var weight = (i == 0 ? 1 - right : right) * (j == 0 ? 1 - up : up);
            if (weight <= 0 || !plots.TryGetValue(new(x + i, y + j), out var plot))
                continue;
            sum += weight;
            height += weight * plot.Height;
            paint += weight * new Vector3(plot.Paint.R, plot.Paint.G, plot.Paint.B);
        }

        return sum <= 0 ? (0, Skin.White) : (height / sum, new Color(paint.X / sum, paint.Y / sum, paint.Z / sum));
    }

    /// <summary>Makes the blend flat around the centre of a plot, and steep at its edge.</summary>
    private static float Soften(float t) => Smooth.Step(0, 1, (t - 0.2f) / 0.6f);
}
