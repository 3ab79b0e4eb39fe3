namespace MORV.Client;

/// <summary>A die that only lies on the table, one unit wide around its object.</summary>
public sealed class DieProp : Component
{
    private const int SIDES = 6;

    /// <summary>A ground of <c>art/signs</c>.</summary>
    private readonly string m_ground = "bone";

    /// <summary>The signs on its sides, on top and bottom, and on front and back.</summary>
    private readonly List<string> m_signs = ["3", "6", "2"];

    /// <param name="side">Right, left, top, bottom, far, near.</param>
    public static Mesh SideMesh(int side)
    {
        var skins = new Skin?[SIDES];
        skins[side] = new(Skin.White, new(0, 0, 1, 1));
        var mesh = new MeshBuilder();
        mesh.Block(new(0.5f), 0.13f, skins, 4);
        return mesh.ToMesh();
    }

    protected override void OnCreated()
    {
        for (var side = 0; side < SIDES; side++)
            Owner.AddModel("Side", SideMesh(side), Finishes.Bone($"art/signs/{m_ground}/{m_signs[side / 2]}/print"));
    }
}
