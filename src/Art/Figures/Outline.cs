namespace MORV.Art;

/// <summary>Finds a figure's outline in a picture: follows the edge of its alpha and returns closed lines, from 0 to 1 with y up.</summary>
internal static class Outline
{
    /// <summary>
    /// The pieces of the outline in a cell, each from one side of the cell to another. The index says which corners of the cell are inside
    /// the figure: the sum of 1, 2, 4 and 8, counter-clockwise from the lower left.
    /// </summary>
    private static readonly (int From, int To)[][] sm_lines =
    [
        [], [(0, 3)], [(1, 0)], [(1, 3)], [(2, 1)], [(0, 3), (2, 1)], [(2, 0)], [(2, 3)],
        [(3, 2)], [(0, 2)], [(1, 0), (3, 2)], [(1, 2)], [(3, 1)], [(0, 1)], [(3, 0)], []
    ];

    /// <param name="cover">The picture's alpha, lowest row first.</param>
    /// <param name="step">How many pixels apart the samples are.</param>
    /// <param name="slack">How far, in pixels, a line may deviate from the true edge.</param>
    public static List<Vector2[]> Trace(ReadOnlySpan<byte> cover, int size, int step = 2, float slack = 0.7f)
    {
        var count = size / step + 2;
        var grid = new float[count * count];
        for (var y = 1; y < count - 1; y++)
            for (var x = 1; x < count - 1; x++)
                grid[y * count + x] = cover[Math.Min(size - 1, (y - 1) * step) * size + Math.Min(size - 1,
                    (x - 1) * step)] - 127.5f;

        // Each point where the outline crosses a grid line starts exactly one piece.
        var next = new Dictionary<int, int>();
        Span<int> corner = stackalloc int[4], side = stackalloc int[4];
        for (var y = 0; y < count - 1; y++)
            for (var x = 0; x < count - 1; x++)
            {
                var at = y * count + x;
                corner[0] = at;
                corner[1] = at + 1;
                corner[2] = at + count + 1;
                corner[3] = at + count;
                side[0] = at * 2;
                side[1] = (at + 1) * 2 + 1;
                side[2] = (at + count) * 2;
                side[3] = at * 2 + 1;
                var inside = 0;
                for (var i = 0; i < 4; i++) if (grid[corner[i]] > 0) inside |= 1 << i;
                foreach (var (from, to) in sm_lines[inside]) next[side[from]] = side[to];
            }

        var lines = new List<Vector2[]>();
        while (next.Count > 0)
        {
            var line = new List<Vector2>();
            for (var at = next.First().Key; next.Remove(at, out var to); at = to) line.Add(Crossing(at));
            if (line.Count > 8) lines.Add(Simplify(line, slack / size));
        }
        return lines;

        Vector2 Crossing(int key)
        {
            var at = key / 2;
            var other = (key & 1) == 0 ? at + 1 : at + count;
            var t = grid[at] / (grid[at] - grid[other]);
            var point = new Vector2(at % count, at / count) + ((key & 1) == 0 ? new Vector2(t, 0) : new Vector2(0, t));
            return (point - Vector2.One) * step / size;
        }
    }

    /// <summary>Removes the points without which the line still fits closely enough.</summary>
    private static Vector2[] Simplify(List<Vector2> line, float slack)
    {
        var kept = new List<Vector2>();
        for (var from = 0; from < line.Count;)
        {
            kept.Add(line[from]);
            var to = from + 1;
            while (to + 1 <= line.Count && to - from < 24 && Fits(from, to + 1)) to++;
            from = to;
        }
        return [.. kept];

        bool Fits(int from, int to)
        {
            var start = line[from];
            var way = line[to % line.Count] - start;
            var length = way.Length();
            if (length < 1e-6f) return false;
            for (var i = from + 1; i < to; i++)
                if (MathF.Abs(way.X * (line[i].Y - start.Y) - way.Y * (line[i].X - start.X)) > slack * length) return false;
            return true;
        }
    }
}
