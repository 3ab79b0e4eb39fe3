namespace MORV.Client;

/// <summary>
/// The land around a board's road, as its layout describes it: a <see cref="GroundKind"/> for each letter of the ground, and two maps, one
/// of the ground and one of the things on it. A map's first row is the farthest from the viewer, and each row goes from left to right. The
/// last row and the last column are repeated as far as needed.
/// </summary>
public sealed class BoardScenery : Component
{
    /// <summary>A plot without ground, or without anything on it.</summary>
    private const char NOTHING = '.';

    /// <summary>Marks the road, for people who read the map.</summary>
    private const char ROAD = '=';

    /// <summary>How many plots the land extends beyond the road: to the left, to the right, away from the viewer and towards the viewer.</summary>
    [FromLayout] private readonly Vector4 m_margins = Vector4.One;

    [FromLayout] private readonly List<string> m_ground = [], m_things = [];

    /// <summary>
    /// Things for the plots inside and outside a road of any shape, used if there is no map: rows of letters, each repeated from left to
    /// right. The first row stands directly in front of the road, the next one a plot nearer to the viewer, and so on. The last row fills
    /// the rest.
    /// </summary>
    [FromLayout] private readonly List<string> m_inner = [], m_outer = [];

    [FromLayout] private readonly Color m_bed = SceneMaterials.Paint("soot"), m_arrow = SceneMaterials.Paint("straw");

    /// <summary>The tint of all things. Its alpha is the strength.</summary>
    [FromLayout] private readonly Color m_wash = new(1, 1, 1, 0);

    [FromLayout] private readonly List<string> m_roofs = ["lake", "madder", "plum", "madder"];

    /// <summary>The height of the surface of a lake or sea, which covers all lower ground; negative if there is none.</summary>
    [FromLayout] private readonly float m_waterLevel = -1;

    /// <summary>Whether the ground consists of flat steps, like shelves.</summary>
    [FromLayout] private readonly bool m_isStepped;

    [FromLayout] private readonly Color m_water = Theme.Color("land.water");

    public Color Arrow => m_arrow;

    /// <summary>Builds the land, and the bed that the tiles drop into.</summary>
    /// <param name="parent">Uses the coordinates of the grid, with the table at height 0.</param>
    /// <returns>The lowest and the highest grid coordinates of the land.</returns>
    public (Vector2 Least, Vector2 Most) Lay(SceneObject parent, IReadOnlyList<TilePlacementData> tiles, Vector2 tileSize)
    {
        var road = tiles.Select(tile => tile.TileCoord).ToHashSet();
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
            landscape.StaticMesh.Bed(new(tile.TileCoord.X * tileSize.X, tile.TileHeight + Tiles.HEIGHT, tile.TileCoord.Y * tileSize.Y), m_bed);
        landscape.Show(parent);
        if (m_waterLevel >= 0)
            Flood(parent, plots, tileSize);
        return (new(least.X, least.Y), new(most.X, most.Y));
    }

    /// <summary>Whether the map of things marks exactly the plots of a road as road. True if it marks none at all.</summary>
    [PublicAPI("for tests")]
    public bool Follows(HashSet<IntVector2> road)
    {
        var (least, most) = Extent(road);
        return !m_things.Exists(row => row.Contains(ROAD)) || Enumerable.Range(least.Y, most.Y - least.Y + 1).All(y =>
            Enumerable.Range(least.X, most.X - least.X + 1).All(x => road.Contains(new(x, y)) == (Read(m_things, new(x, y), least, most) == ROAD)));
    }

    /// <summary>The letter for each plot that isn't road, if there is no map of things.</summary>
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

                // Things get lower towards the viewer, even where there is no road behind them.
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

    /// <summary>Adds one sheet of water, which ends in a wall at the edge of the board.</summary>
    private void Flood(SceneObject parent, Dictionary<IntVector2, Plot> plots, Vector2 tileSize)
    {
        var print = Tiles.Print("waves");
        var surface = plots.Keys.ToDictionary(place => place, _ => new Plot(m_waterLevel, m_water, print));
        var mesh = new MeshBuilder();
        new Terrain(surface, tileSize * 0.999f).Show(mesh);
        parent.AddModel("Water", mesh.ToMesh(), Tiles.Material);
    }
}
