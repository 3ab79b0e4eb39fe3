using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>The painted blocks of road and land, all printed from one sheet. One tile is one unit wide.</summary>
public static class Tiles
{
    /// <summary>The height of a road tile above the table.</summary>
    public const float HEIGHT = 0.42f;

    public const int LAND_VARIANTS = 4;

    private const string SHEET = "art/prints/tiles";

    public static Material Material => SceneMaterials.Wood(SHEET);

    /// <summary>Returns where a picture is on the sheet. A missing one is plain white.</summary>
    public static Rect Print(string name) => Content.Load<JObject>($"{SHEET}-parts")?[name] is JArray part
        ? new((float)part[0], (float)part[1], (float)part[2], (float)part[3])
        : default;

    /// <param name="top">The centre of the tile's upper side.</param>
    /// <param name="kind">One of the theme's tiles.</param>
    public static void Road(this MeshBuilder mesh, Vector3 top, float height, string kind) =>
        Tile(mesh, top, height, 0.93f, Print(kind), Theme.Color($"tile.{kind}").Mix(SceneMaterials.Paint("leather"), 0.45f));

    /// <param name="land">One of the theme's lands.</param>
    public static void Land(this MeshBuilder mesh, Vector3 top, string land, int variant) =>
        Tile(mesh, top, top.Y, 0.985f, Print($"{land} {variant}"), Theme.Color($"land.{land}").Mix(SceneMaterials.Paint("leather"), 0.5f));

    /// <summary>A block of land in one paint.</summary>
    public static void Floor(this MeshBuilder mesh, Vector3 top, Skin skin) =>
        Tile(mesh, top, top.Y, 0.985f, skin.Print, skin.Paint.Mix(SceneMaterials.Paint("leather"), 0.5f), skin.Paint);

    /// <summary>The dark strip on which a road lies. It's a little wider than the road on all sides, so that the road has an edge.</summary>
    /// <param name="top">The centre of the tile's upper side.</param>
    public static void Bed(this MeshBuilder mesh, Vector3 top, Color paint)
    {
        var half = (top.Y - 0.07f) / 2;
        mesh.At(new(top.X, half, top.Z)).Block(new(0.55f, half, 0.55f), 0.03f, new Skin(paint, Print("side")));
    }

    /// <summary>An arrowhead between the tops of two neighbouring road tiles, pointing along the road.</summary>
    public static void Link(this MeshBuilder mesh, Vector3 from, Vector3 to, Color paint)
    {
        const float half = 0.13f, length = 0.17f, thick = 0.03f;

        // On a slope, the arrowhead lies flat on the edge of the higher tile.
        var way = Vector3.Normalize((to - from) with { Y = 0 });
        var up = Vector3.UnitY;
        var skin = new Skin(paint);
        var middle = ((from + to) / 2) with { Y = MathF.Max(from.Y, to.Y) };
        var across = Vector3.Cross(up, way);
        var tip = middle + way * length / 2 + up * thick;
        var left = middle - way * length / 2 - across * half + up * thick;
        var right = middle - way * length / 2 + across * half + up * thick;
        mesh.Place = Matrix4x4.Identity;
        mesh.Triangle(mesh.Point(tip, up, paint), mesh.Point(left, up, paint), mesh.Point(right, up, paint));
        foreach (var (a, b) in (ReadOnlySpan<(Vector3, Vector3)>)[(tip, left), (right, tip), (left, right)])
            mesh.Face(a, b, b - up * thick * 2, a - up * thick * 2, Vector3.Normalize((a + b) / 2 - middle), skin);
    }

    private static void Tile(MeshBuilder mesh, Vector3 top, float height, float width, Rect print, Color side, Color? paint = null)
    {
        var wood = new Skin(side, Print("side"));
        mesh.At(top - new Vector3(0, height / 2, 0))
            .Block(new(width / 2, height / 2, width / 2), 0.045f, [wood, wood, new Skin(paint ?? Skin.White, print), null, wood, wood]);
    }
}
