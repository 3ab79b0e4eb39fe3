namespace MORV.Client;

/// <summary>A die that only decorates the table. It is one unit wide and centred on its object.</summary>
public sealed class DieProp : Component
{
    private const int SIDES = 6;

    /// <summary>A background from <c>art/signs</c>.</summary>
    [FromLayout] private readonly string m_ground = "bone";

    /// <summary>The signs on the left and right, on the top and bottom, and on the front and back.</summary>
    [FromLayout] private readonly List<string> m_signs = ["3", "6", "2"];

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
