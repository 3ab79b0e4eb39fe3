namespace MORV.Client;

/// <summary>Scenery that never moves, written in a layout as rows of <see cref="Landscape"/>'s letters around its object.</summary>
public sealed class Diorama : Component
{
    /// <summary>From far to near. Beside the plots, '=' is a road tile and '.' the bare table.</summary>
    private readonly List<string> m_rows = [];

    /// <summary>The kinds of the road tiles in reading order, again and again.</summary>
    private readonly List<string> m_road = ["path"];

    /// <summary>Of houses and trees.</summary>
    private readonly float m_size = 1;

    /// <summary>How much higher each row lies than the one before it.</summary>
    private readonly float m_rise;

    /// <summary>What all plots are painted with, and their texture on the sheet of tiles; without a paint, each is its own land.</summary>
    private readonly Color? m_floor;

    private readonly string m_print = "grain";

    /// <summary>All things are tinted with it, as far as it covers.</summary>
    private readonly Color m_wash = new(1, 1, 1, 0);

    private readonly List<string> m_roofs = ["lake", "madder", "plum", "madder"];

    protected override void OnCreated()
    {
        var landscape = new Landscape(m_size)
        {
            Floor = m_floor is { } paint ? new(paint, Tiles.Print(m_print)) : null, Wash = m_wash, Roofs = m_roofs
        };
        var roads = 0;
        foreach (var (row, plots) in m_rows.Index())
        {
            foreach (var (column, plot) in plots.Index())
            {
                var behind = m_rows.Count - 1 - row;
                var top = new Vector3(column - (plots.Length - 1) / 2f, Tiles.HEIGHT + behind * m_rise, behind - (m_rows.Count - 1) / 2f);
                if (plot == '=')
                    landscape.Still.Road(top, top.Y, m_road[roads++ % m_road.Count]);
                else if (plot != '.')
                    landscape.Lay(plot, top - new Vector3(0, 0.01f, 0));
            }
        }

        landscape.Show(Owner);
    }
}
