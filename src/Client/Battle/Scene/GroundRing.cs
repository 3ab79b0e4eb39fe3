namespace MORV.Client;

/// <summary>A pulsing ring of light on the ground, below the fighter whose turn it is or below a target.</summary>
public sealed class GroundRing : Component
{
    private const int SEGMENTS = 48;

    [FromLayout] private readonly Color m_color;
    [FromLayout] private readonly float m_radius = 0.66f, m_width = 0.05f;

    protected override void OnCreated()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < SEGMENTS; i++)
            mesh.Face(Rim(i, 0), Rim(i + 1, 0), Rim(i + 1, m_width), Rim(i, m_width), Vector3.UnitY, new Skin(m_color));
        Owner.AddModel("Ring", mesh.ToMesh(), SceneMaterials.Glowing(1.6f));
    }

    protected override void OnUpdate() => Owner.LocalScale = new(1 + 0.035f * (float)Math.Sin(Clock.Now * 4));

    private Vector3 Rim(int segment, float beyond)
    {
        var (sin, cos) = MathF.SinCos(segment * MathF.Tau / SEGMENTS);
        return new Vector3(sin, 0, cos) * (m_radius + beyond);
    }
}
