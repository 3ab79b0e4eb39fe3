namespace MORV.Client;

/// <summary>Wooden walls around a board: an open drawer, or the sides of a cupboard.</summary>
public sealed class WoodenBox : Component
{
    /// <summary>The width and depth of the space inside.</summary>
    [FromLayout] private readonly Vector2 m_size = new(11, 9);

    /// <summary>The heights of the far, near, left and right wall; 0 for no wall.</summary>
    [FromLayout] private readonly Vector4 m_heights = new(1, 0.4f, 0.7f, 0.7f);

    [FromLayout] private readonly Color m_paint = SceneMaterials.Paint("chestnut");
    [FromLayout] private readonly float m_thickness = 0.12f;

    /// <summary>How many knobs the near wall has.</summary>
    [FromLayout] private readonly int m_knobs;

    protected override void OnCreated()
    {
        var mesh = new MeshBuilder();
        var half = m_size / 2;
        var skin = new Skin(m_paint, Tiles.Print("planks"));
        Wall(new(0, half.Y + m_thickness), half.X + 2 * m_thickness, m_thickness, m_heights.X);
        Wall(new(0, -half.Y - m_thickness), half.X + 2 * m_thickness, m_thickness, m_heights.Y);
        Wall(new(-half.X - m_thickness, 0), m_thickness, half.Y, m_heights.Z);
        Wall(new(half.X + m_thickness, 0), m_thickness, half.Y, m_heights.W);
        for (var knob = 0; knob < m_knobs; knob++)
        {
            mesh.Place = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(
                (knob - (m_knobs - 1) / 2f) * m_size.X / 2, m_heights.Y * 0.5f, -half.Y - 2 * m_thickness);
            mesh.Cylinder(0.1f, 0.06f, 0.05f, new(SceneMaterials.Paint("brass")));
            mesh.Cylinder(0.2f, 0.05f, 0.16f, new(SceneMaterials.Paint("brass")), 0.03f);
        }

        Owner.AddModel("Box", mesh.ToMesh(), Tiles.Material);

        void Wall(Vector2 at, float wide, float deep, float height)
        {
            if (height > 0)
                mesh.At(new(at.X, height / 2, at.Y)).Block(new(wide, height / 2, deep), 0.03f, skin);
        }
    }
}
