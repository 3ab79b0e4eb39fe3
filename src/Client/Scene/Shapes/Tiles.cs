using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>The painted blocks of road and land, all printed from one sheet. One tile is one unit wide.</summary>
public static class Tiles
{
    /// <summary>Of a road tile above the table.</summary>
    public const float HEIGHT = 0.42f;

    public const int LAND_VARIANTS = 4;

    private const string SHEET = "art/prints/tiles";

    public static Material Material => Finishes.Wood(SHEET);

    /// <summary>Where a picture lies on the sheet; plain white for one that it lacks.</summary>
    public static Rect Print(string name) => Content.Load<JObject>($"{SHEET}-parts")?[name] is JArray part
        ? new((float)part[0], (float)part[1], (float)part[2], (float)part[3])
        : default;

    /// <param name="top">The middle of its upper side.</param>
    /// <param name="kind">One of the theme's tiles.</param>
    public static void Road(this MeshBuilder mesh, Vector3 top, float height, string kind) =>
        Tile(mesh, top, height, 0.95f, Print(kind), Theme.Color($"tile.{kind}").Mix(Finishes.Pot("leather"), 0.45f));

    /// <param name="land">One of the theme's lands.</param>
    public static void Land(this MeshBuilder mesh, Vector3 top, string land, int variant) =>
        Tile(mesh, top, top.Y, 0.985f, Print($"{land} {variant}"), Theme.Color($"land.{land}").Mix(Finishes.Pot("leather"), 0.5f));

    /// <summary>The brass strip that joins the tops of two neighbouring road tiles.</summary>
    public static void Link(this MeshBuilder mesh, Vector3 a, Vector3 b)
    {
        var turn = float.RadiansToDegrees(MathF.Atan2(b.X - a.X, b.Z - a.Z));
        mesh.At((a + b) / 2 - new Vector3(0, 0.005f, 0), turn).Block(new(0.055f, 0.02f, 0.1f), 0.012f, new Skin(Finishes.Pot("brass")));
    }

    private static void Tile(MeshBuilder mesh, Vector3 top, float height, float width, Rect print, Color side)
    {
        var wood = new Skin(side, Print("side"));
        mesh.At(top - new Vector3(0, height / 2, 0))
            .Block(new(width / 2, height / 2, width / 2), 0.045f, [wood, wood, new Skin(Skin.White, print), null, wood, wood]);
    }
}
