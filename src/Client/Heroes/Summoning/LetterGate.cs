using static MORV.Client.SceneMaterials;

namespace MORV.Client;

/// <summary>The brick arch full of light from which heroes step out, and the letters scattered on the table in front of it.</summary>
public sealed class LetterGate : HasRenderersAppearanceVisual
{
    private const float RADIUS = 1.2f, COURSE = 0.44f, HALF_BRICK = 0.26f;
    private const int COURSES = 4, WEDGES = 7;
    private const float FOOT = Tiles.HEIGHT + 0.1f, SPRING = FOOT + COURSES * COURSE;

    /// <summary>The positions and rotations of the letters.</summary>
    private static readonly (float X, float Z, float Turn)[] sm_letters =
    [
        (-3.3f, -2.75f, 20), (-1.95f, -2.35f, -35), (-1.1f, -2.85f, 50), (-2.75f, -1.9f, 5), (1.65f, -2.8f, 12),
        (2.45f, -2.45f, 24), (4.2f, -2.7f, -28), (-0.1f, -3.9f, -15), (2.9f, -3.7f, 40), (-2.2f, -3.8f, 8),
    ];

    protected override void OnCreated()
    {
        var bricks = new MeshBuilder();
        var light = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<float>)[-RADIUS, RADIUS])
        {
            bricks.At(new(side, FOOT - 0.05f, 0)).Block(new(0.32f, 0.06f, 0.36f), 0.02f, new Skin(Paint("brass")));
            for (var course = 0; course < COURSES; course++)
            {
                var place = Matrix4x4.CreateTranslation(side, FOOT + (course + 0.5f) * COURSE, 0);
                Lay(place, new(HALF_BRICK, COURSE / 2, 0.28f), Clay(course));
            }
        }
        for (var wedge = 0; wedge < WEDGES; wedge++)
        {
            var place = Matrix4x4.CreateTranslation(RADIUS, 0, 0) * Matrix4x4.CreateRotationZ((wedge + 0.5f) * MathF.PI / WEDGES)
                * Matrix4x4.CreateTranslation(0, SPRING, 0);
            if (wedge == WEDGES / 2)
                Lay(place, new(0.35f, 0.25f, 0.33f), Paint("brass"));
            else
                Lay(place, new(HALF_BRICK, 0.235f, 0.28f), Clay(wedge));
        }
        FillWithLight(light);

        foreach (var (x, z, turn) in sm_letters)
        {
            bricks.At(new(x, 0.012f, z), turn).Block(new(0.38f, 0.012f, 0.25f), 0.008f, new Skin(Paint("linen")));
            bricks.Cylinder(0.035f, 0.085f, 0.075f, new(Paint("madder")));
        }

        Owner.AddModel("Bricks", bricks.ToMesh(), new Material("standard"));
        Owner.AddModel("Light", light.ToMesh(), Glowing());

        void Lay(Matrix4x4 place, Vector3 half, Color paint)
        {
            bricks.Place = place;
            bricks.Block(half, 0.04f, [.. Enumerable.Repeat<Skin?>(new(paint), 6)]);
        }

        static Color Clay(int brick) => Paint("rust").Mix(Paint("copper"), 0.2f + brick % 3 * 0.25f);
    }

    /// <summary>Creates a fan of triangles from the bright middle to the bricks, where it glows like embers.</summary>
    private static void FillWithLight(MeshBuilder mesh)
    {
        const int STEPS = 16;
        const float DEPTH = 0.15f, REACH = RADIUS - HALF_BRICK * 0.7f;
        Vector2[] rim =
        [
            new(REACH, Tiles.HEIGHT),
            .. Enumerable.Range(0, STEPS + 1).Select(step => MathF.SinCos(step * MathF.PI / STEPS))
                .Select(at => new Vector2(at.Cos * REACH, SPRING + at.Sin * REACH)),
            new(-REACH, Tiles.HEIGHT),
        ];
        var middle = mesh.Point(new(0, SPRING - 0.4f, DEPTH), -Vector3.UnitZ, Paint("lampglow").Mix(Paint("snow"), 0.25f));
        int[] points = [.. rim.Select(at => mesh.Point(new(at, DEPTH), -Vector3.UnitZ, Paint("flame")))];
        for (var i = 0; i < points.Length; i++)
            mesh.Triangle(middle, points[i], points[(i + 1) % points.Length]);
    }
}
