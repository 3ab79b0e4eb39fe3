namespace MORV.Client;

/// <summary>A die that only lies on the table, one unit wide around its object.</summary>
public sealed class DieProp : Component
{
    private const int SIDES = 6;

    /// <summary>A ground of <c>art/signs</c>.</summary>
    private readonly string m_ground = "bone";

    /// <summary>The signs on its sides, on top and bottom, and on front and back.</summary>
    private readonly List<string> m_signs = ["3", "6", "2"];

    protected override void OnCreated()
    {
        var cube = DieSolid.Of(SIDES);
        foreach (var (side, way) in cube.Sides.Index())
        {
            var sign = MathF.Abs(way.X) > 0.5f ? 0 : MathF.Abs(way.Y) > 0.5f ? 1 : 2;
            Owner.AddModel("Side", cube.SideMesh(side), SceneMaterials.Bone($"art/signs/{m_ground}/{m_signs[sign]}/{cube.PrintName}"));
        }
    }
}
