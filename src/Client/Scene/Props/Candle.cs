namespace MORV.Client;

/// <summary>A burning candle in a brass dish, half a unit high.</summary>
public sealed class Candle : Component
{
    protected override void OnCreated()
    {
        var candle = new MeshBuilder();
        var flame = new MeshBuilder();
        candle.Cylinder(0.04f, 0.08f, 0.14f, new(SceneMaterials.Paint("brass")));
        candle.Cylinder(0.32f, 0.052f, 0.05f, new(SceneMaterials.Paint("snow")));
        flame.At(new(0, 0.33f, 0)).Cylinder(0.17f, 0.045f, 0.014f, new(SceneMaterials.Paint("lampglow")));
        Owner.AddModel("Candle", candle.ToMesh(), SceneMaterials.Glowing(0.3f));
        Owner.AddModel("Flame", flame.ToMesh(), SceneMaterials.Glowing());
    }
}
