namespace MORV.Client;

/// <summary>An old game piece, turned on a lathe from wood or metal of one colour.</summary>
public sealed class LatheModel : Component
{
    private const int SLICES = 28;

    /// <summary>The radius at each height.</summary>
    [FromLayout] private readonly Curve m_profile = new();

    /// <summary>The name of a colour in the paint box.</summary>
    [FromLayout] private readonly string m_paint = "madder";

    [FromLayout] private readonly bool m_isMetal, m_glows;

    protected override void OnCreated()
    {
        var mesh = new MeshBuilder();
        var skin = new Skin(SceneMaterials.Paint(m_paint));
        var slice = m_profile.LastTime / SLICES;
        for (var i = 0; i < SLICES; i++)
            mesh.At(new(0, i * slice, 0)).Cylinder(slice, m_profile.At(i * slice), m_profile.At((i + 1) * slice), skin, round: 0.001f, around: 32);
        Owner.AddModel(
            "Figure", mesh.ToMesh(), m_glows ? SceneMaterials.Glowing(1.2f) : m_isMetal ? SceneMaterials.Polished() : SceneMaterials.Matt());
    }
}
