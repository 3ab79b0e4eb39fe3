using static MORV.Client.SceneMaterials;

namespace MORV.Client;

/// <summary>
/// Builds plots of land, each named by a letter, as one mesh, and their lit windows as another. Bare plots: c = cobble, g = grass, s = sand,
/// m = moor, w = water. Plots with something on them: t = trees, h = house, H = large house, T = tower, l = lamp, o = well, y = hay,
/// k = stones, r = crag, e = reeds, n = kiln; below the ground v = wall, b = barrels, d = drawers; indoors u = pillar, and on a laid table
/// p = plate, i = candle.
/// </summary>
/// <param name="size">The scale of what stands on the plots. 1 suits a board.</param>
public sealed partial class Landscape(float size = 1)
{
    private const string BARE = "cgsmw";

    private readonly MeshBuilder m_lights = new();
    private readonly Color m_flame = Paint("flame").Mix(Paint("snow"), 0.08f), m_wood = Paint("leather");

    /// <summary>The paints that the roofs of the houses take turns with.</summary>
    public IReadOnlyList<string> Roofs { get; init; } = ["lake", "madder", "plum", "madder"];

    /// <summary>The tint of everything that stands on the plots. Its alpha says how strong it is.</summary>
    public Color Tint { get; init; } = new(1, 1, 1, 0);

    /// <summary>The surface of all plots. If null, each plot has that of its own land.</summary>
    public Skin? Floor { get; init; }

    /// <summary>The mesh for everything that never changes. Static road tiles can be added to it as well.</summary>
    public MeshBuilder StaticMesh { get; } = new();

    /// <summary>Returns a seemingly random number that is the same for the same plot in every run.</summary>
    public static int Hash(int x, int z) => (int)((uint)(x * 73856093 ^ z * 19349663 ^ 83492791) * 2654435761u >> 12);

    /// <param name="top">The middle of the plot, at the height of its ground.</param>
    public void AddPlot(char plot, Vector3 top)
    {
        var land = plot switch
        {
            'c' or 'h' or 'H' or 'T' or 'l' or 'o' or 'v' or 'b' or 'd' or 'u' or 'A' or 'Z' => "cobble",
            'g' or 'y' or '2' or '3' => "grass",
            's' or 'p' or 'i' or 'U' or '%' or 'L' or 'C' or 'j' => "sand",
            'm' or 'n' or 'k' or 'K' or 'z' => "moor",
            'w' or 'e' or 'q' or 'S' or 'B' or 'P' => "water",
            't' => "wood",
            'r' => "rock",
            _ => "grass"
        };
        var seed = Hash((int)MathF.Floor(top.X), (int)MathF.Floor(top.Z));
        top.Y -= land switch { "water" => 0.16f, "sand" => 0.08f, _ => 0 };
        if (Floor is { } floor)
            StaticMesh.Floor(top, floor);
        else
            StaticMesh.Land(top, land, seed % Tiles.LAND_VARIANTS);
        if (!BARE.Contains(plot))
            AddObjects(plot, top, seed / Tiles.LAND_VARIANTS);
    }

    /// <summary>Shows everything that was built, as children of an object.</summary>
    public void Show(SceneObject parent)
    {
        parent.AddModel("Land", StaticMesh.ToMesh(), Tiles.Material);
        parent.AddModel("Windows", m_lights.ToMesh(), Glowing());
    }

    /// <summary>Adds what a letter stands for, without its ground.</summary>
    /// <param name="top">Where it stands.</param>
    /// <param name="seed">Any number. It selects colours and sizes.</param>
    public void AddObjects(char plot, Vector3 top, int seed)
    {
        StaticMesh.Tint = m_lights.Tint = Tint;
        AddObjectsCore(plot, top, seed);
        StaticMesh.Tint = m_lights.Tint = default;
    }

    private void AddObjectsCore(char plot, Vector3 top, int seed)
    {
        var roof = Paint(Roofs[seed % Roofs.Count]);
        switch (plot)
        {
            case 't':
                var leaf = Paint("pine").Mix(Paint("moss"), seed % 5 * 0.1f);
                At(-0.2f, 0.12f).Tree(size * (0.64f + seed % 4 * 0.07f), leaf, m_wood);
                At(0.22f, -0.16f).Tree(size * (0.5f + seed % 3 * 0.08f), leaf, m_wood);
                break;
            case 'h' or 'H':
                var wide = MathF.Min(size, 1.3f) * (plot == 'H' ? 1.2f : 1);
                StaticMesh.At(top, 7 - seed % 3 * 7).House(m_lights, wide, Paint("linen"), m_wood, roof, Paint("slate"), m_flame);
                break;
            case 'T':
                At(0, 0).Tower(m_lights, size * 1.1f, new(Paint("ash").Mix(m_wood, 0.25f), Tiles.Print("stone")), roof, m_flame);
                break;
            case 'l':
                At(0, 0).StreetLamp(m_lights, MathF.Min(size, 1.35f) * 0.95f, Paint("slate").Mix(Paint("soot"), 0.6f), m_flame);
                break;
            case 'o':
                At(0, 0).Well(Theme.Color("land.rock"), Paint("navy"), m_wood, Paint("madder"));
                break;
            case 'y':
                foreach (var (x, z, heap) in new[] { (-0.2f, 0.12f, 1f), (0.17f, -0.02f, 0.85f), (-0.08f, -0.22f, 0.7f) })
                    At(x, z).Cylinder(0.23f * heap, 0.13f * heap, 0.03f * heap, new(Paint("straw")), 0.02f, 14);
                break;
            case 'k' or 'r':
                At(0.05f, 0).Rock(plot == 'k' ? 0.24f : size * 0.62f, Theme.Color("land.rock"), seed % 7);
                break;
            case 'e':
                for (var i = 0; i < 7; i++)
                    Reed(top + new Vector3((seed / 3 + i * 5) % 7 * 0.1f - 0.3f, 0, i * 0.1f - 0.3f),
                        size * (0.4f + (seed + i) % 4 * 0.08f));
                break;
            case 'n':
                At(0, 0).Cylinder(size * 0.5f, 0.36f, 0.2f, new(Paint("rust"), Tiles.Print("stone")), 0.06f);
                At(0, 0).Cylinder(size * 0.8f, 0.1f, 0.08f, new(Paint("slate")), 0.01f, 12);
                m_lights.At(top + new Vector3(0, 0.13f, -0.29f)).Block(new(0.09f, 0.09f, 0.06f), 0.04f, new Skin(m_flame));
                break;
            case 'v':
                var stone = new Skin(Theme.Color("land.rock").Mix(m_wood, 0.3f), Tiles.Print("stone"));
                StaticMesh.At(top + new Vector3(0, size * 0.6f, 0.1f)).Block(new(0.5f, size * 0.6f, 0.4f), 0.03f, stone);
                break;
            case 'b':
                foreach (var (x, z, height) in new[] { (-0.22f, 0.14f, 0.5f), (0.24f, 0.12f, 0.44f), (0.03f, -0.24f, 0.36f) })
                    At(x, z).Barrel(size * height, m_wood, Paint("slate"));
                break;
            case 'u':
                var pillar = new Skin(Theme.Color("land.rock").Mix(Paint("linen"), 0.35f), Tiles.Print("stone"));
                At(0, 0).Cylinder(size * 1.5f, 0.22f, 0.19f, pillar, 0.02f, 12);
                At(0, 0).Cylinder(size * 0.14f, 0.32f, 0.26f, pillar, 0.03f, 12);
                break;
            case 'p':
                At(0, 0).Cylinder(0.07f, 0.26f, 0.42f, new(Paint("linen")), 0.02f, 20);
                StaticMesh.At(top + new Vector3(0, 0.07f, 0)).Cylinder(0.16f, 0.25f, 0.12f, new(Paint(seed % 2 == 0 ? "tan" : "madder")), 0.06f, 14);
                break;
            case 'i':
                At(0, 0).Cylinder(0.08f, 0.24f, 0.2f, new(Paint("brass")), 0.02f, 14);
                At(0, 0).Cylinder(size * 0.7f, 0.1f, 0.09f, new(Paint("linen")), 0.02f, 12);
                m_lights.At(top + new Vector3(0, size * 0.7f, 0)).Cylinder(0.2f, 0.06f, 0.01f, new(m_flame), 0.02f, 8);
                break;
            case 'd':
                At(0, 0).Drawers(size * 0.9f, Paint("chestnut"), m_wood, Paint("brass"));
                break;
            default:
                AddBoardObjects(plot, top, seed);
                break;
        }

        MeshBuilder At(float x, float z) => StaticMesh.At(top + new Vector3(x, 0, z));
    }

    private void Reed(Vector3 foot, float height)
    {
        StaticMesh.At(foot).Cylinder(height, 0.016f, 0.01f, new(Paint("moss")), 0.004f, 6);
        StaticMesh.At(foot + new Vector3(0, height - 0.14f, 0)).Cylinder(0.14f, 0.028f, 0.026f, new(Paint("chestnut")), 0.012f, 8);
    }
}
