namespace MORV.Client;

/// <summary>
/// The land around a board's road, as its layout describes it: a <see cref="GroundKind"/> for each letter of the ground, and maps
/// from far to near of what the ground is and of what stands on it. A map begins at the place that lies one step before the
/// road's lower left corner; its last row and its last column go on for ever.
/// </summary>
public sealed class BoardScenery : Component
{
    /// <summary>A place without ground, or without anything on it.</summary>
    private const char NOTHING = '.';

    /// <summary>For the reader of a map: here lies the road.</summary>
    private const char ROAD = '=';

    /// <summary>Plots beyond the road: left, right, far and near.</summary>
    private readonly Vector4 m_margins = Vector4.One;

    private readonly List<string> m_ground = [], m_things = [];

    /// <summary>
    /// Things for a road of any shape, in place of a map: rows of letters, each repeated from left to right. The first lies
    /// directly before the road, the next one step nearer to the viewer; the last fills all the rest.
    /// </summary>
    private readonly List<string> m_inner = [], m_outer = [];

    private readonly Color m_bed = SceneMaterials.Paint("soot"), m_arrow = SceneMaterials.Paint("straw");

    /// <summary>All things are tinted with it, as far as it covers.</summary>
    private readonly Color m_wash = new(1, 1, 1, 0);

    private readonly List<string> m_roofs = ["lake", "madder", "plum", "madder"];

    /// <summary>The surface of a lake or sea that covers what is lower; below 0: there is none.</summary>
    private readonly float m_waterLevel = -1;

    /// <summary>The ground lies in flat steps, like shelves.</summary>
    private readonly bool m_isStepped;

    private readonly Color m_water = Theme.Color("land.water");

    public Color Arrow => m_arrow;

    /// <summary>Lays the land and the bed that the tiles drop into.</summary>
    /// <param name="parent">Its space is that of the grid, with the table at 0.</param>
    /// <returns>The lowest and the highest place that belong to the land.</returns>
    public (Vector2 Least, Vector2 Most) Lay(SceneObject parent, IReadOnlyList<TilePlacementData> tiles, Vector2 tileSize)
    {
        var road = tiles.Select(tile => tile.m_tileCoord).ToHashSet();
        var kinds = Owner.All<GroundKind>(inactiveToo: true).ToDictionary(kind => kind.m_letter[0], kind => kind.Plot);
        var (least, most) = Extent(road);
        var plots = new Dictionary<IntVector2, Plot>();
        var things = m_things.Count > 0 ? [] : Plan(road).ToDictionary();
        for (var y = least.Y; y <= most.Y; y++)
        {
            for (var x = least.X; x <= most.X; x++)
            {
                var place = new IntVector2(x, y);
                if (m_things.Count > 0 && !road.Contains(place) && Read(m_things, place, least, most) is not (NOTHING or ROAD) and var thing)
                    things[place] = thing;
                var letter = m_ground.Count > 0 ? Read(m_ground, place, least, most) : things.GetValueOrDefault(place);
                if (letter != NOTHING)
                    plots[place] = kinds.TryGetValue(letter, out var plot) ? plot : kinds.Values.FirstOrDefault();
            }
        }

        var terrain = new Terrain(plots, tileSize, m_isStepped);
        var landscape = new Landscape { Roofs = m_roofs, Tint = m_wash };
        terrain.Show(landscape.StaticMesh);
        foreach (var (place, thing) in things.Where(thing => m_things.Count > 0 || !kinds.ContainsKey(thing.Value)))
        {
            var ground = MathF.Max(m_waterLevel, terrain.HeightAt(place));
            landscape.AddObjects(thing, new(place.X * tileSize.X, ground, place.Y * tileSize.Y), Landscape.Hash(place.X, place.Y));
        }

        foreach (var tile in tiles)
            landscape.StaticMesh.Bed(new(tile.m_tileCoord.X * tileSize.X, tile.m_tileHeight + Tiles.HEIGHT, tile.m_tileCoord.Y * tileSize.Y), m_bed);
        landscape.Show(parent);
        if (m_waterLevel >= 0)
            Flood(parent, plots, tileSize);
        return (new(least.X, least.Y), new(most.X, most.Y));
    }

    /// <summary>Whether the map of things leaves exactly the places of a road free for it.</summary>
    public bool Follows(HashSet<IntVector2> road)
    {
        var (least, most) = Extent(road);
        return !m_things.Exists(row => row.Contains(ROAD)) || Enumerable.Range(least.Y, most.Y - least.Y + 1).All(y =>
            Enumerable.Range(least.X, most.X - least.X + 1).All(x => road.Contains(new(x, y)) == (Read(m_things, new(x, y), least, most) == ROAD)));
    }

    /// <summary>The letter for each place within one step of the road's extent.</summary>
    private IEnumerable<KeyValuePair<IntVector2, char>> Plan(HashSet<IntVector2> road)
    {
        var (least, most) = Extent(road);
        var outside = new HashSet<IntVector2>();
        for (var next = new Stack<IntVector2>([least]); next.TryPop(out var place);)
        {
            if (place.X < least.X || place.X > most.X || place.Y < least.Y || place.Y > most.Y || road.Contains(place) || !outside.Add(place))
                continue;
            foreach (var step in TileConnectionPolicy.DIRECTION_OFFSETS)
                next.Push(place + step);
        }

        for (var y = least.Y; y <= most.Y; y++)
        {
            for (var x = least.X; x <= most.X; x++)
            {
                var place = new IntVector2(x, y);
                if (road.Contains(place))
                    continue;
                var isOutside = outside.Contains(place);
                var rows = isOutside ? m_outer : m_inner;
                var before = road.Where(tile => tile.X == x && tile.Y > y).Select(tile => tile.Y - y - 1)
                    .DefaultIfEmpty(int.MaxValue).Min();

                // Things get lower towards the viewer, also where no road lies behind them.
                var row = rows[Math.Min(rows.Count - 1, isOutside ? Math.Min(before, (y - least.Y + 1) / 2) : before)];
                yield return new(place, row[(isOutside ? x - least.X + y - least.Y : x - least.X - 2 + row.Length) % row.Length]);
            }
        }
    }

    private (IntVector2 Least, IntVector2 Most) Extent(HashSet<IntVector2> road) => (
        new(road.Min(place => place.X) - (int)m_margins.X, road.Min(place => place.Y) - (int)m_margins.W),
        new(road.Max(place => place.X) + (int)m_margins.Y, road.Max(place => place.Y) + (int)m_margins.Z));

    private static char Read(List<string> map, IntVector2 place, IntVector2 least, IntVector2 most)
    {
        var row = map[Math.Min(map.Count - 1, most.Y - place.Y)];
        return row[Math.Min(row.Length - 1, place.X - least.X)];
    }

    /// <summary>One sheet of water, with a wall of it where the board ends.</summary>
    private void Flood(SceneObject parent, Dictionary<IntVector2, Plot> plots, Vector2 tileSize)
    {
        var print = Tiles.Print("waves");
        var surface = plots.Keys.ToDictionary(place => place, _ => new Plot(m_waterLevel, m_water, print));
        var mesh = new MeshBuilder();
        new Terrain(surface, tileSize * 0.999f).Show(mesh);
        parent.AddModel("Water", mesh.ToMesh(), Tiles.Material);
    }
}
