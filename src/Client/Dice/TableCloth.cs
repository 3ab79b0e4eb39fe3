namespace MORV.Client;

/// <summary>A cloth of one colour over a table, for games of chance.</summary>
public sealed class TableCloth : Component
{
    [FromLayout] private readonly Color m_color;
    [FromLayout] private readonly Vector2 m_size = new(12, 8);

    protected override void OnCreated()
    {
        var half = m_size / 2;
        var cloth = new MeshBuilder();
        cloth.Face(new(-half.X, 0.01f, -half.Y), new(half.X, 0.01f, -half.Y), new(half.X, 0.01f, half.Y), new(-half.X, 0.01f, half.Y),
            Vector3.UnitY, new(m_color));
        Owner.AddModel("Cloth", cloth.ToMesh(), SceneMaterials.Matt());
    }
}
