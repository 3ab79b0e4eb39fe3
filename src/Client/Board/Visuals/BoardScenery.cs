namespace MORV.Client;

/// <summary>Fills the places around and inside any road with the land of one theme, so that nothing tall hides a tile.</summary>
public sealed class BoardScenery : Component
{
    /// <summary>
    /// Rows of <see cref="Landscape"/>'s letters, each repeated from left to right. The first lies directly before the road, the
    /// next one step nearer to the viewer; the last fills all the rest.
    /// </summary>
    private readonly List<string> m_inner = ["g"], m_outer = ["g"];

    /// <summary>The letter for each place within one step of the road's extent.</summary>
    public IEnumerable<(IntVector2 Place, char Plot)> Plan(IReadOnlyCollection<IntVector2> road)
    {
        var (left, right) = (road.Min(place => place.X) - 1, road.Max(place => place.X) + 1);
        var (near, far) = (road.Min(place => place.Y) - 1, road.Max(place => place.Y) + 1);
        var outside = new HashSet<IntVector2>();
        for (var next = new Stack<IntVector2>([new(left, near)]); next.TryPop(out var place);)
        {
            if (place.X < left || place.X > right || place.Y < near || place.Y > far || road.Contains(place) || !outside.Add(place))
                continue;
            foreach (var step in TileConnectionPolicy.DIRECTION_OFFSETS)
                next.Push(place + step);
        }

        for (var y = near; y <= far; y++)
        {
            for (var x = left; x <= right; x++)
            {
                var place = new IntVector2(x, y);
                if (road.Contains(place))
                    continue;
                var isOutside = outside.Contains(place);
                var rows = isOutside ? m_outer : m_inner;
                var before = road.Where(tile => tile.X == x && tile.Y > y).Select(tile => tile.Y - y - 1)
                    .DefaultIfEmpty(int.MaxValue).Min();

                // The land falls away towards the viewer, also where no road lies behind it.
                var row = rows[Math.Min(rows.Count - 1, isOutside ? Math.Min(before, (y - near + 1) / 2) : before)];
                yield return (place, row[(isOutside ? x - left + y - near : x - left - 2 + row.Length) % row.Length]);
            }
        }
    }
}
