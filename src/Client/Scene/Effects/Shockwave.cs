namespace MORV.Client;

/// <summary>A ring of distorted air with a radius of one unit, for the <see cref="DistortableObject"/> on the same object.</summary>
public sealed class Shockwave : Component
{
    /// <summary>How far it shifts what lies behind it, as a fraction of the picture. An animation fades it out.</summary>
    public float Strength { get; set; }

    private Model? m_model;

    protected override void OnCreated()
    {
        var disc = new MeshBuilder();
        disc.Face(new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0), Vector3.UnitZ, new(Skin.White, new(0, 0, 1, 1)));
        m_model = Owner.Add<Model>();
        m_model.Mesh = disc.ToMesh();
        m_model.Materials.Add(new("distort"));
    }

    protected override void OnLateUpdate() => m_model!.Values.SetFloat("_Strength", Strength);
}
