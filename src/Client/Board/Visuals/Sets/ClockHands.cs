namespace MORV.Client;

/// <summary>The hands of a <see cref="ClockFace"/>.</summary>
public sealed class ClockHands : Component
{
    [FromLayout] private readonly int m_hour, m_minute;

    protected override void OnCreated()
    {
        var mesh = new MeshBuilder();
        var paint = new Skin(SceneMaterials.Paint("navy"));
        Hand(1.15f, 0.035f, m_minute / 60f);
        Hand(0.75f, 0.075f, (m_hour + m_minute / 60f) / 12);
        Owner.AddModel("Hands", mesh.ToMesh(), SceneMaterials.Matt());

        void Hand(float length, float wide, float turn)
        {
            mesh.Place = Matrix4x4.CreateTranslation(0, 0, length / 2 - 0.15f) * Matrix4x4.CreateRotationY(turn * MathF.Tau)
                * Matrix4x4.CreateTranslation(0, ClockFace.HEIGHT + 0.12f, 0);
            mesh.Block(new(wide, 0.025f, length / 2 + 0.15f), 0.015f, paint);
        }
    }
}
