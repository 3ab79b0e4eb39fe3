namespace MORV.Client;

/// <summary>The face of a large clock that lies on its back, without its hands.</summary>
public sealed class ClockFace : Component
{
    public const float HEIGHT = 0.2f;

    /// <summary>Half its width and depth.</summary>
    [FromLayout] private readonly Vector2 m_radius = new(5.2f, 4.3f);

    protected override void OnCreated()
    {
        var mesh = new MeshBuilder();
        var squash = Matrix4x4.CreateScale(1, 1, m_radius.Y / m_radius.X);
        var ivory = SceneMaterials.Paint("linen").Mix(SceneMaterials.Paint("snow"), 0.3f);
        var night = SceneMaterials.Paint("navy");
        var brass = SceneMaterials.Paint("brass");
        Disc(0, HEIGHT + 0.04f, m_radius.X, brass);
        Disc(0, HEIGHT + 0.045f, m_radius.X - 0.16f, night);
        Disc(0, HEIGHT + 0.05f, m_radius.X - 0.62f, ivory);
        for (var minute = 0; minute < 60; minute++)
        {
            var (sin, cos) = MathF.SinCos(minute * MathF.Tau / 60);
            var isHour = minute % 5 == 0;
            mesh.Place = Matrix4x4.CreateRotationY(minute * MathF.Tau / 60)
                * Matrix4x4.CreateTranslation(sin * (m_radius.X - 0.39f), HEIGHT + 0.05f, cos * (m_radius.X - 0.39f)) * squash;
            mesh.Block(isHour ? new(0.06f, 0.03f, 0.15f) : new(0.018f, 0.02f, 0.07f), 0.008f, new Skin(isHour ? brass : ivory));
        }

        foreach (var (numeral, x, z) in new[] { ("XII", 0f, 1.5f), ("III", 1.55f, 0f), ("VI", 0f, -1.5f), ("IX", -1.55f, 0f) })
            Write(numeral, new(x, HEIGHT + 0.05f, z));

        // Gears that fell out of the clock lie in the corners.
        foreach (var (x, z, radius, teeth) in new[]
            { (-4.6f, 3.5f, 0.75f, 12), (4.75f, 3.45f, 0.6f, 10), (-5.15f, -2.95f, 0.7f, 13), (5.1f, -2.85f, 0.55f, 9) })
            Gear(new(x, 0, z), radius, teeth);

        mesh.At(new(0, HEIGHT, 0)).Cylinder(0.2f, 0.16f, 0.12f, new(brass));
        Owner.AddModel("Face", mesh.ToMesh(), SceneMaterials.Matt());

        void Disc(float from, float height, float radius, Color paint)
        {
            mesh.Place = Matrix4x4.CreateTranslation(0, from, 0) * squash;
            mesh.Cylinder(height, radius, radius - 0.02f, new(paint), 0.03f, 96);
        }

        void Gear(Vector3 middle, float radius, int teeth)
        {
            var metal = new Skin(brass.Mix(SceneMaterials.Paint("copper"), teeth % 3 * 0.25f));
            mesh.At(middle).Cylinder(0.1f, radius * 0.82f, radius * 0.8f, metal, 0.02f, 36);
            mesh.At(middle).Cylinder(0.16f, radius * 0.3f, radius * 0.28f, new(night), 0.02f, 20);
            for (var tooth = 0; tooth < teeth; tooth++)
            {
                var turn = tooth * MathF.Tau / teeth;
                mesh.Place = Matrix4x4.CreateTranslation(0, 0.05f, radius * 0.88f) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(middle);
                mesh.Block(new(radius * 0.13f, 0.05f, radius * 0.14f), 0.015f, metal);
            }
        }

        void Write(string numeral, Vector3 middle)
        {
            var x = -0.1f * (numeral.Length - 1);
            foreach (var letter in numeral)
            {
                (float Shift, float Lean)[] strokes = letter switch
                {
                    'I' => [(0, 0)],
                    'V' => [(-0.05f, -16), (0.05f, 16)],
                    _ => [(0, -24), (0, 24)]
                };
                foreach (var (shift, lean) in strokes)
                    mesh.At(middle + new Vector3(x + shift, 0, 0), lean).Block(new(0.025f, 0.02f, 0.2f), 0.008f, new Skin(night));
                x += 0.2f;
            }
        }
    }
}
