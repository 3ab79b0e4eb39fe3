namespace MORV.Client;

/// <summary>
/// Static scenery around its object. A layout describes it as rows of letters, with the meaning that they have in <see cref="Landscape"/>.
/// </summary>
public sealed class Diorama : Component
{
    /// <summary>The plots, from far to near. Besides the letters, '=' is a road tile and '.' the bare table.</summary>
    [FromLayout] private readonly List<string> m_rows = [];

    /// <summary>Additional kinds of bare ground. Their letters take precedence over those of the landscape.</summary>
    [FromLayout] private readonly List<GroundKind> m_kinds = [];

    /// <summary>
    /// What stands on the plots, row by row, scaled by <see cref="m_size"/>. The letters have the same meaning, but add no ground. '.' is
    /// nothing.
    /// </summary>
    [FromLayout] private readonly List<string> m_things = [];

    /// <summary>The kinds of the road tiles in reading order. The list is repeated as needed.</summary>
    [FromLayout] private readonly List<string> m_road = ["path"];

    /// <summary>The colour of all plots, and their texture on the sheet of tiles. If null, each plot looks like its own kind of land.</summary>
    [FromLayout] private readonly Color? m_floor;

    [FromLayout] private readonly string m_print = "grain";

    [FromLayout] private readonly List<string> m_roofs = ["lake", "madder", "plum", "madder"];

    /// <summary>The tint of everything that stands there.</summary>
    [FromLayout] private readonly Color m_wash = new(1, 1, 1, 0);

    /// <summary>The scale of houses and trees.</summary>
    [FromLayout] private readonly float m_size = 1;

    /// <summary>How much higher each row lies than the one in front of it.</summary>
    [FromLayout] private readonly float m_rise;

    protected override void OnCreated()
    {
        var land = new Landscape(m_size)
        {
            Floor = m_floor is { } paint ? new(paint, Tiles.Print(m_print)) : null, Tint = m_wash, Roofs = m_roofs
        };
        var things = new Landscape { Tint = m_wash, Roofs = m_roofs };
        var roads = 0;
        foreach (var (row, plots) in m_rows.Index())
        {
            foreach (var (column, plot) in plots.Index())
            {
                var behind = m_rows.Count - 1 - row;
                var top = new Vector3(column - (plots.Length - 1) / 2f, Tiles.HEIGHT + behind * m_rise, behind - (m_rows.Count - 1) / 2f);
                if (plot == '=')
                    land.StaticMesh.Road(top, top.Y, m_road[roads++ % m_road.Count]);
                else if (m_kinds.Find(kind => kind.m_letter[0] == plot) is { } kind)
                    land.StaticMesh.Floor(top, new(kind.m_paint, Tiles.Print(kind.m_print)));
                else if (plot != '.')
                    land.AddPlot(plot, top - new Vector3(0, 0.01f, 0));

                if ((m_things.ElementAtOrDefault(row)?.ElementAtOrDefault(column) ?? '.') is not ('.' or '\0') and var thing)
                    things.AddObjects(thing, top / m_size, Landscape.Hash(column, row));
            }
        }

        land.Show(Owner);
        things.Show(new SceneObject("Things", Owner) { LocalScale = new(m_size) });
    }
}
