namespace MORV.Client;

/// <summary>The disc that the player's token stands on. Its kind decides the material.</summary>
public sealed class TokenBase : Component
{
    private const float RADIUS = 0.4f, HEIGHT = 0.07f;

    [FromLayout] private readonly Kind m_kind;

    private enum Kind { Cork, Slate, Brass, Biscuit }

    protected override void OnCreated()
    {
        var mesh = new MeshBuilder();
        switch (m_kind)
        {
            case Kind.Cork:
                mesh.Cylinder(HEIGHT, RADIUS, RADIUS - 0.02f, new(SceneMaterials.Paint("tan")), around: 32);
                Dots(mesh, "leather", radius: 0.37f, count: 9, size: 0.014f);
                break;
            case Kind.Slate:
                // Slate is split from a block, so the disc has corners.
                mesh.Cylinder(HEIGHT * 0.6f, RADIUS + 0.02f, RADIUS, new(SceneMaterials.Paint("slate")), around: 7);
                mesh.At(new(0, HEIGHT * 0.6f, 0))
                    .Cylinder(HEIGHT * 0.4f, RADIUS - 0.02f, RADIUS - 0.03f, new(SceneMaterials.Paint("grey")), around: 7);
                break;
            case Kind.Brass:
                mesh.Cylinder(HEIGHT * 0.5f, RADIUS + 0.01f, RADIUS, new(SceneMaterials.Paint("brass")), around: 40);
                mesh.At(new(0, HEIGHT * 0.5f, 0))
                    .Cylinder(HEIGHT * 0.5f, RADIUS - 0.04f, RADIUS - 0.06f, new(SceneMaterials.Paint("straw")), around: 40);
                Dots(mesh, "lampglow", radius: 0.375f, count: 16, size: 0.016f, height: HEIGHT * 0.5f);
                break;
            case Kind.Biscuit:
                mesh.Cylinder(HEIGHT, RADIUS - 0.02f, RADIUS - 0.03f, new(SceneMaterials.Paint("straw")), around: 32);
                for (var tooth = 0; tooth < 20; tooth++)
                    mesh.At(Around(tooth, 20, RADIUS - 0.03f, 0))
                        .Cylinder(HEIGHT * 0.9f, 0.05f, 0.045f, new(SceneMaterials.Paint("ochre")), around: 10);
                Dots(mesh, "umber", radius: 0.34f, count: 10, size: 0.014f);
                break;
        }
        mesh.At(Vector3.Zero);
        Owner.AddModel("Base", mesh.ToMesh(), m_kind == Kind.Brass ? SceneMaterials.Polished() : SceneMaterials.Matt());
    }

    private static void Dots(MeshBuilder mesh, string paint, float radius, int count, float size, float height = HEIGHT)
    {
        for (var dot = 0; dot < count; dot++)
            mesh.At(Around(dot, count, radius, height - 0.004f)).Cylinder(0.01f, size, size * 0.8f, new(SceneMaterials.Paint(paint)), around: 8);
    }

    private static Vector3 Around(int place, int count, float radius, float height)
    {
        var (sin, cos) = MathF.SinCos(place * MathF.Tau / count);
        return new(radius * sin, height, radius * cos);
    }
}
