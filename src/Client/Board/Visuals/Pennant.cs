namespace MORV.Client;

/// <summary>A small flag on a pole, which marks a place where the player has to stop and answer somebody.</summary>
public sealed class Pennant : Component
{
    private const float HEIGHT = 1.05f;

    protected override void OnCreated()
    {
        var pole = new MeshBuilder();
        var cloth = new MeshBuilder();
        var brass = new Skin(SceneMaterials.Paint("brass"));
        pole.Cylinder(0.05f, 0.1f, 0.07f, brass);
        pole.Cylinder(HEIGHT, 0.022f, 0.021f, brass, around: 8);
        Owner.AddModel("Pole", pole.ToMesh(), Tiles.Material);

        // A roof on its side is a wedge that points away from the pole.
        cloth.Place = Matrix4x4.CreateRotationZ(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, HEIGHT - 0.22f, 0);
        cloth.Gable(new(0.2f, 0.28f, 0.012f), new(Theme.Color("lampDeep")));
        Owner.AddModel("Cloth", cloth.ToMesh(), SceneMaterials.Glowing(1.2f));
    }
}
