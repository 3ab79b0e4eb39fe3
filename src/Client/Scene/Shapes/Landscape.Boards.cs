using static MORV.Client.SceneMaterials;

namespace MORV.Client;

// Things that belong to certain boards:
// in a town: A = town house, Z = shop, "," = lamp that is out, * = its light;
// on a road: a = round tree, m = milestone, x = post box, f = fence, c = mail cart, s = signpost;
// by the water: q = lilies, w = willow, S = hut on stilts, B = boat, L = lighthouse, C = crates, P = posts, j = beach hut;
// with clay: K = bottle oven, z = pots; in a court: G and g = hedges, J = clipped tree, F = fountain, Q = judge's chair;
// in the hills: W = sheep, D = bell, N = the hill's boots;
// among toys: X = bricks, O = ball, V = top, I = skittles, R = engine, M = drum, ^ = lift;
// in a drawer: E = letters, Y = house laid flat; in a lagoon: U = palm, 2 = jungle, 3 = ferns, % = lost luggage;
// in the halls: # = door in a wall.
// The letters of bare plots have another meaning here, because boards describe their ground separately.
public sealed partial class Landscape
{
    private void AddBoardObjects(char plot, Vector3 top, int seed)
    {
        var paint = Paint(Roofs[seed % Roofs.Count]);
        switch (plot)
        {
            case 'A':
                TownHouse(top, paint, seed);
                break;
            case 'Z':
                Shop(top, paint);
                break;
            case ',':
                At().StreetLamp(StaticMesh, 0.95f, Paint("slate").Mix(Paint("soot"), 0.6f), Paint("slate"));
                break;
            case '*':
                m_lights.At(top + new Vector3(0, 0.69f, 0)).Cylinder(0.2f, 0.062f, 0.098f, new(m_flame), 0.005f, 14);
                break;
            case 'a':
                Peg(top, -0.18f, 0.1f, 0, 0.26f, 0.045f, 0.035f, m_wood);
                Ball(top, -0.18f, 0.44f, 0.1f, 0.25f, Paint("moss").Mix(Paint("pine"), seed % 4 * 0.15f));
                Peg(top, 0.22f, -0.16f, 0, 0.18f, 0.035f, 0.03f, m_wood);
                Ball(top, 0.22f, 0.3f, -0.16f, 0.17f, Paint("moss").Mix(Paint("straw"), seed % 3 * 0.12f));
                break;
            case 'm':
                Box(top, 0, 0.15f, 0, new(0.1f, 0.15f, 0.07f), Paint("snow"), 0.05f, seed % 30 - 15);
                Box(top, 0, 0.27f, 0, new(0.102f, 0.03f, 0.072f), Paint("madder"), 0.01f, seed % 30 - 15);
                break;
            case 'x':
                Peg(top, 0, 0, 0, 0.07f, 0.15f, 0.14f, Paint("soot"));
                Peg(top, 0, 0, 0.05f, 0.42f, 0.12f, 0.12f, Paint("madder"));
                Peg(top, 0, 0, 0.46f, 0.09f, 0.155f, 0.04f, Paint("madder").Mix(Paint("soot"), 0.2f));
                Box(top, 0, 0.36f, -0.115f, new(0.06f, 0.015f, 0.012f), Paint("soot"));
                break;
            case 'f':
                for (var post = -1; post <= 1; post++)
                    Box(top, post * 0.42f, 0.13f, 0, new(0.03f, 0.13f, 0.03f), Paint("linen"));
                Box(top, 0, 0.2f, 0, new(0.5f, 0.022f, 0.015f), Paint("linen"));
                Box(top, 0, 0.1f, 0, new(0.5f, 0.022f, 0.015f), Paint("linen"));
                break;
            case 'c':
                Cart(top);
                break;
            case 's':
                Peg(top, 0, 0, 0, 0.62f, 0.035f, 0.03f, m_wood);
                Box(top, 0.12f, 0.53f, -0.03f, new(0.2f, 0.055f, 0.02f), Paint("linen"), 0.01f, 8);
                Box(top, -0.1f, 0.38f, -0.03f, new(0.18f, 0.055f, 0.02f), Paint("straw"), 0.01f, -12);
                break;
            case 'q':
                foreach (var (x, z, size) in new[] { (-0.25f, 0.18f, 0.17f), (0.16f, 0.24f, 0.12f), (0.1f, -0.14f, 0.2f), (-0.26f, -0.24f, 0.1f) })
                    Peg(top, x, z, 0, 0.025f, size, size * 0.94f, Paint("moss").Mix(Paint("pine"), 0.35f));
                Peg(top, 0.1f, -0.14f, 0.02f, 0.07f, 0.03f, 0.09f, Paint(seed % 2 == 0 ? "peach" : "snow"));
                break;
            case 'w':
                Peg(top, 0, 0, 0, 0.5f, 0.07f, 0.05f, m_wood);
                for (var i = 0; i < 9; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
                    Peg(top, sin * 0.24f, cos * 0.24f, 0.2f + i % 3 * 0.04f, 0.5f, 0.05f, 0.1f, Paint("mist").Mix(Paint("moss"), i % 3 * 0.3f));
                }
                Ball(top, 0, 0.68f, 0, 0.3f, Paint("moss").Mix(Paint("mist"), 0.4f));
                break;
            case 'S':
                foreach (var (x, z) in new[] { (-0.26f, -0.2f), (0.26f, -0.2f), (-0.26f, 0.2f), (0.26f, 0.2f) })
                    Peg(top, x, z, -0.14f, 0.42f, 0.03f, 0.03f, m_wood);
                Box(top, 0, 0.26f, 0, new(0.38f, 0.025f, 0.32f), Paint("umber"));
                StaticMesh.At(top + new Vector3(0, 0.28f, 0.02f), 7 - seed % 3 * 7)
                    .House(m_lights, 0.78f, Paint("tan"), m_wood, Paint("straw"), m_wood, m_flame);
                break;
            case 'B':
                Boat(top, paint, seed);
                break;
            case 'L':
                Lighthouse(top);
                break;
            case 'C':
                Box(top, -0.17f, 0.15f, 0.08f, new(0.17f, 0.15f, 0.16f), Paint("tan"), 0.012f, 8);
                Box(top, 0.2f, 0.11f, 0.02f, new(0.13f, 0.11f, 0.13f), Paint("ochre"), 0.012f, -14);
                Box(top, -0.14f, 0.4f, 0.08f, new(0.12f, 0.1f, 0.12f), Paint("umber"), 0.012f, 24);
                Box(top, 0.02f, 0.08f, -0.24f, new(0.1f, 0.08f, 0.1f), Paint("teal"), 0.012f, 30);
                break;
            case 'P':
                foreach (var (x, z, height) in new[] { (-0.26f, 0.14f, 0.42f), (0.05f, -0.1f, 0.34f), (0.3f, 0.2f, 0.48f) })
                {
                    Peg(top, x, z, -0.12f, height + 0.12f, 0.055f, 0.05f, Paint("umber"));
                    Peg(top, x, z, height - 0.05f, 0.05f, 0.062f, 0.062f, Paint("linen"));
                }
                break;
            case 'j':
                for (var stripe = -2; stripe <= 2; stripe++)
                    Box(top, stripe * 0.11f, 0.23f, 0, new(0.055f, 0.23f, 0.2f), (stripe & 1) == 0 ? Paint("snow") : paint, 0.004f);
                StaticMesh.At(top + new Vector3(0, 0.45f, 0)).Gable(new(0.34f, 0.12f, 0.25f), new(paint.Mix(Paint("soot"), 0.12f)));
                Box(top, 0, 0.16f, -0.2f, new(0.07f, 0.16f, 0.012f), Paint("navy"));
                break;
            case 'K':
                Peg(top, 0, 0, 0, 0.44f, 0.4f, 0.34f, Paint("rust"), "stone");
                Peg(top, 0, 0, 0.43f, 0.5f, 0.34f, 0.12f, Paint("rust").Mix(Paint("copper"), 0.4f), "stone");
                Peg(top, 0, 0, 0.92f, 0.16f, 0.13f, 0.15f, Paint("chestnut"));
                m_lights.At(top + new Vector3(0, 0.13f, -0.36f)).Block(new(0.1f, 0.12f, 0.05f), 0.04f, new Skin(m_flame));
                break;
            case 'z':
                Jar(-0.2f, 0.1f, 0.3f, "copper");
                Jar(0.2f, 0.14f, 0.22f, "teal");
                Jar(0.05f, -0.2f, 0.18f, "linen");
                break;
            case 'G':
                Box(top, 0, 0.3f, 0, new(0.5f, 0.3f, 0.5f), Paint("pine").Mix(Paint("moss"), 0.14f), 0.05f, 0, "leaves");
                break;
            case 'g':
                Box(top, 0, 0.15f, 0, new(0.5f, 0.15f, 0.34f), Paint("pine").Mix(Paint("moss"), 0.26f), 0.05f, 0, "leaves");
                break;
            case 'N':
                foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                {
                    Box(top, side * 0.24f, 0.08f, 0.24f, new(0.13f, 0.08f, 0.24f), Paint("umber"), 0.07f, side * 12);
                    Box(top, side * 0.24f, 0.02f, 0.22f, new(0.14f, 0.02f, 0.26f), Paint("soot"), 0.015f, side * 12);
                }
                break;
            case 'J':
                Peg(top, 0, 0, 0, 0.16f, 0.17f, 0.2f, Paint("rust"));
                Peg(top, 0, 0, 0.14f, 0.2f, 0.03f, 0.03f, m_wood);
                Ball(top, 0, 0.42f, 0, 0.2f, Paint("pine").Mix(Paint("moss"), 0.25f));
                if (seed % 2 == 0)
                    Ball(top, 0, 0.7f, 0, 0.13f, Paint("pine").Mix(Paint("moss"), 0.35f));
                else
                    Peg(top, 0, 0, 0.54f, 0.34f, 0.14f, 0.01f, Paint("pine").Mix(Paint("moss"), 0.35f));
                break;
            case 'F':
                Peg(top, 0, 0, 0, 0.18f, 0.42f, 0.4f, Paint("linen"));
                Peg(top, 0, 0, 0.165f, 0.02f, 0.35f, 0.35f, Paint("lake"));
                Peg(top, 0, 0, 0.16f, 0.26f, 0.06f, 0.05f, Paint("linen"));
                Peg(top, 0, 0, 0.4f, 0.07f, 0.08f, 0.2f, Paint("linen"));
                Ball(top, 0, 0.52f, 0, 0.07f, Paint("mist"));
                break;
            case 'Q':
                Box(top, 0, 0.22f, 0.08f, new(0.36f, 0.22f, 0.2f), Paint("chestnut"), 0.02f);
                Box(top, 0, 0.62f, 0.24f, new(0.22f, 0.3f, 0.04f), Paint("plum"), 0.03f);
                Box(top, 0, 0.46f, 0.05f, new(0.42f, 0.025f, 0.24f), Paint("umber"), 0.01f);
                Ball(top, -0.2f, 0.98f, 0.24f, 0.05f, Paint("brass"));
                Ball(top, 0.2f, 0.98f, 0.24f, 0.05f, Paint("brass"));
                break;
            case 'W':
                Sheep(top + new Vector3(-0.2f, 0, 0.12f), 1, seed % 2 == 0);
                Sheep(top + new Vector3(0.2f, 0, -0.14f), 0.8f, seed % 3 == 0);
                break;
            case 'D':
                Peg(top, -0.24f, 0, 0, 0.66f, 0.035f, 0.03f, m_wood);
                Peg(top, 0.24f, 0, 0, 0.66f, 0.035f, 0.03f, m_wood);
                Box(top, 0, 0.66f, 0, new(0.32f, 0.035f, 0.04f), m_wood);
                Peg(top, 0, 0, 0.32f, 0.07f, 0.2f, 0.16f, Paint("brass"));
                Peg(top, 0, 0, 0.37f, 0.24f, 0.16f, 0.06f, Paint("brass"));
                break;
            case 'X':
                Box(top, -0.2f, 0.17f, 0.1f, new(0.17f), paint, 0.03f, 14);
                Box(top, 0.2f, 0.15f, 0.04f, new(0.15f), Paint("straw"), 0.03f, -10);
                Box(top, -0.03f, 0.47f, 0.08f, new(0.14f), Paint("teal"), 0.03f, 34);
                break;
            case 'O':
                Ball(top, 0, 0.27f, 0, 0.27f, paint);
                StaticMesh.At(top + new Vector3(0, 0.23f, 0)).Cylinder(0.08f, 0.273f, 0.273f, new(Paint("snow")), 0.01f, 28);
                break;
            case 'V':
                Peg(top, 0, 0, 0, 0.16f, 0.012f, 0.1f, Paint("brass"));
                Peg(top, 0, 0, 0.15f, 0.12f, 0.1f, 0.3f, paint);
                Peg(top, 0, 0, 0.27f, 0.06f, 0.3f, 0.29f, Paint("straw"));
                Peg(top, 0, 0, 0.33f, 0.1f, 0.28f, 0.06f, paint);
                Peg(top, 0, 0, 0.42f, 0.16f, 0.025f, 0.03f, m_wood);
                break;
            case 'I':
                foreach (var (x, z) in new[] { (0f, 0.22f), (-0.2f, 0.02f), (0.2f, 0.02f), (0f, -0.2f) })
                {
                    Peg(top, x, z, 0, 0.2f, 0.05f, 0.09f, Paint("snow"));
                    Peg(top, x, z, 0.19f, 0.14f, 0.09f, 0.035f, Paint("snow"));
                    Peg(top, x, z, 0.3f, 0.03f, 0.045f, 0.045f, paint);
                    Ball(top, x, 0.38f, z, 0.06f, Paint("snow"));
                }
                break;
            case 'R':
                Engine(top, paint);
                break;
            case 'M':
                Peg(top, 0, 0, 0, 0.36f, 0.3f, 0.3f, paint);
                Peg(top, 0, 0, 0, 0.05f, 0.32f, 0.32f, Paint("straw"));
                Peg(top, 0, 0, 0.31f, 0.05f, 0.32f, 0.32f, Paint("straw"));
                Peg(top, 0, 0, 0.35f, 0.02f, 0.28f, 0.28f, Paint("snow"));
                Box(top, -0.08f, 0.4f, 0, new(0.24f, 0.018f, 0.018f), m_wood, 0.01f, 24);
                break;
            case '^':
                foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                    Box(top, side * 0.3f, 0.6f, 0.1f, new(0.03f, 0.6f, 0.03f), Paint("linen"));
                Box(top, 0, 1.2f, 0.1f, new(0.36f, 0.04f, 0.06f), Paint("linen"));
                foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                    Box(top, side * 0.2f, 0.75f, 0.1f, new(0.008f, 0.43f, 0.008f), Paint("straw"));
                Box(top, 0, 0.2f, 0.1f, new(0.25f, 0.025f, 0.22f), m_wood);
                Box(top, 0, 0.32f, 0.3f, new(0.25f, 0.12f, 0.015f), m_wood);
                break;
            case 'E':
                for (var i = 0; i < 4; i++)
                    Box(top, 0, 0.03f + i * 0.045f, 0, new(0.34f, 0.018f, 0.24f), Paint(i % 2 == 0 ? "linen" : "ash"), 0.004f,
                        (seed + i * 11) % 24 - 12);
                Peg(top, 0, -0.02f, 0.18f, 0.02f, 0.05f, 0.05f, Paint("madder"));
                break;
            case 'Y':
                Box(top, 0, 0.03f, -0.05f, new(0.28f, 0.012f, 0.24f), Paint("linen"), 0.004f, seed % 30 - 15);
                StaticMesh.Place = Matrix4x4.CreateRotationX(MathF.PI / 2 - 0.05f) * Matrix4x4.CreateRotationY((seed % 30 - 15) * MathF.PI / 180)
                    * Matrix4x4.CreateTranslation(top + new Vector3(0, 0.05f, 0.18f));
                StaticMesh.Gable(new(0.34f, 0.13f, 0.012f), new(paint));
                break;
            case 'U':
                StaticMesh.At(top + new Vector3(seed % 3 * 0.12f - 0.12f, 0, 0.1f), seed % 5 * 50)
                    .Palm(0.9f + seed % 4 * 0.1f, Paint("moss").Mix(Paint("pine"), 0.3f), Paint("tan"));
                break;
            case '2':
                StaticMesh.At(top + new Vector3(-0.24f, 0, 0.14f), seed % 5 * 50).Palm(1 + seed % 3 * 0.1f, Paint("pine"), m_wood);
                StaticMesh.At(top + new Vector3(0.22f, 0, -0.06f), seed % 7 * 50)
                    .Palm(0.72f + seed % 4 * 0.06f, Paint("moss").Mix(Paint("pine"), 0.6f), m_wood);
                break;
            case '3':
                for (var i = 0; i < 4; i++)
                    Peg(top, (seed + i * 3) % 7 * 0.1f - 0.3f, i * 0.18f - 0.27f, 0, 0.2f, 0.02f, 0.12f, Paint("pine").Mix(Paint("moss"), i * 0.2f));
                break;
            case '%':
                foreach (var (x, z, half, color) in new[]
                    { (-0.2f, 0.16f, 0.17f, "madder"), (0.2f, 0.12f, 0.13f, "lake"), (0.02f, -0.22f, 0.11f, "ochre") })
                {
                    Box(top, x, half * 0.8f, z, new(half, half * 0.8f, half * 0.7f), Paint(color), 0.02f, seed % 40 + half * 400);
                    Box(top, x, half * 1.65f, z, new(half * 1.06f, half * 0.12f, half * 0.76f), Paint("brass"), 0.01f, seed % 40 + half * 400);
                }
                break;
            case '#':
                Box(top, 0, 0.5f, 0, new(0.5f, 0.5f, 0.1f), Paint("plum").Mix(Paint("navy"), 0.35f), 0.012f);
                Box(top, 0, 1.02f, 0, new(0.52f, 0.05f, 0.14f), m_wood, 0.012f);
                Box(top, 0, 0.39f, -0.1f, new(0.25f, 0.39f, 0.03f), m_wood, 0.01f);
                Box(top, 0, 0.36f, -0.125f, new(0.19f, 0.35f, 0.02f), Paint(seed % 2 == 0 ? "madder" : "teal"), 0.01f);
                Ball(top, 0.12f, 0.34f, -0.16f, 0.025f, Paint("brass"));
                m_lights.At(top + new Vector3(0, 0.6f, -0.146f)).Block(new(0.1f, 0.07f, 0.004f), 0.002f, new Skin(m_flame));
                break;
            default:
                throw new ArgumentException($"There is no plot with the letter '{plot}'.");
        }

        MeshBuilder At() => StaticMesh.At(top);

        void Jar(float x, float z, float height, string glaze)
        {
            var clay = Paint(glaze);
            Peg(top, x, z, 0, height * 0.55f, height * 0.32f, height * 0.5f, clay);
            Peg(top, x, z, height * 0.54f, height * 0.35f, height * 0.5f, height * 0.26f, clay.Mix(Paint("snow"), 0.1f));
            Peg(top, x, z, height * 0.86f, height * 0.14f, height * 0.26f, height * 0.34f, clay);
        }
    }

    /// <summary>Adds a turned piece whose foot is at a certain height above the ground.</summary>
    private void Peg(Vector3 top, float x, float z, float from, float height, float foot, float head, Color paint, string? print = null) =>
        StaticMesh.At(top + new Vector3(x, from, z))
            .Cylinder(height, foot, head, new(paint, print is null ? default : Tiles.Print(print)), 0.008f, 18);

    private void Box(Vector3 top, float x, float y, float z, Vector3 half, Color paint, float round = 0.008f, float turn = 0, string? print = null) =>
        StaticMesh.At(top + new Vector3(x, y, z), turn).Block(half, round, new Skin(paint, print is null ? default : Tiles.Print(print)));

    private void Ball(Vector3 top, float x, float y, float z, float radius, Color paint) =>
        StaticMesh.At(top + new Vector3(x, y, z)).Ball(radius, new(paint));

    /// <summary>Two floors under a steep roof, with a chimney and some lit windows.</summary>
    private void TownHouse(Vector3 top, Color roof, int seed)
    {
        var wall = Paint("linen").Mix(Paint(seed % 2 == 0 ? "peach" : "ash"), 0.45f);
        Box(top, 0, 0.4f, 0, new(0.34f, 0.4f, 0.28f), wall, 0.01f);
        Box(top, 0, 0.4f, 0, new(0.345f, 0.018f, 0.285f), m_wood);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            Box(top, side * 0.33f, 0.4f, -0.27f, new(0.02f, 0.4f, 0.02f), m_wood);
            foreach (var floor in (ReadOnlySpan<float>)[0.17f, 0.58f])
            {
                Box(top, side * 0.17f, floor + 0.02f, -0.285f, new(0.085f, 0.1f, 0.01f), roof.Mix(Paint("soot"), 0.25f));
                if ((seed + (floor > 0.3f ? 1 : 0) + side) % 3 != 0)
                    m_lights.At(top + new Vector3(side * 0.17f, floor + 0.02f, -0.297f)).Block(new(0.05f, 0.07f, 0.004f), 0.002f, new Skin(m_flame));
            }
        }
        StaticMesh.At(top + new Vector3(0, 0.79f, 0), 90).Gable(new(0.36f, 0.19f, 0.38f), new(roof));
        Box(top, 0.2f, 1.08f, 0.06f, new(0.05f, 0.14f, 0.05f), Paint("slate"));
    }

    private void Shop(Vector3 top, Color roof)
    {
        TownHouse(top, roof, 1);
        for (var stripe = -3; stripe <= 3; stripe++)
            Box(top, stripe * 0.1f, 0.36f, -0.37f, new(0.05f, 0.018f, 0.12f), (stripe & 1) == 0 ? Paint("snow") : Paint("madder"), 0.004f);
        m_lights.At(top + new Vector3(0, 0.16f, -0.295f)).Block(new(0.26f, 0.12f, 0.01f), 0.004f, new Skin(m_flame));
        Box(top, 0, 0.56f, -0.31f, new(0.22f, 0.06f, 0.012f), Paint("straw"));
    }

    private void Cart(Vector3 top)
    {
        Box(top, 0, 0.27f, 0, new(0.34f, 0.13f, 0.18f), Paint("madder"), 0.03f);
        Box(top, 0, 0.42f, 0, new(0.36f, 0.025f, 0.2f), Paint("soot"), 0.01f);
        Box(top, 0.02f, 0.5f, 0, new(0.2f, 0.06f, 0.13f), Paint("tan"), 0.02f, 6);
        m_lights.At(top + new Vector3(0, 0.29f, -0.183f)).Block(new(0.1f, 0.06f, 0.004f), 0.002f, new Skin(m_flame));
        foreach (var (x, z) in new[] { (-0.22f, -0.2f), (0.22f, -0.2f), (-0.22f, 0.2f), (0.22f, 0.2f) })
        {
            StaticMesh.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(top + new Vector3(x, 0.13f, z - 0.015f));
            StaticMesh.Cylinder(0.03f, 0.13f, 0.13f, new(Paint("straw")), 0.006f, 18);
        }
    }

    /// <summary>A boat that was pulled ashore, or left there by the ebb.</summary>
    private void Boat(Vector3 top, Color paint, int seed)
    {
        var ground = Matrix4x4.CreateRotationZ(seed % 2 == 0 ? 0.12f : -0.1f) * Matrix4x4.CreateRotationY(seed % 80 * MathF.PI / 180)
            * Matrix4x4.CreateTranslation(top);
        Put(0, 0.1f, 0, new(0.3f, 0.09f, 0.15f), paint);
        Put(0.3f, 0.12f, 0, new(0.1f, 0.07f, 0.09f), paint);
        Put(0, 0.185f, 0, new(0.32f, 0.015f, 0.165f), Paint("linen"));
        Put(0, 0.2f, 0, new(0.25f, 0.012f, 0.11f), Paint("soot"));
        Put(-0.05f, 0.215f, 0, new(0.03f, 0.012f, 0.15f), Paint("tan"));
        Put(0.08f, 0.46f, 0, new(0.014f, 0.27f, 0.014f), m_wood);
        Put(-0.04f, 0.5f, 0, new(0.1f, 0.15f, 0.006f), Paint("snow"));

        void Put(float x, float y, float z, Vector3 half, Color color)
        {
            StaticMesh.Place = Matrix4x4.CreateTranslation(x, y, z) * ground;
            StaticMesh.Block(half, 0.02f, new Skin(color));
        }
    }

    private void Lighthouse(Vector3 top)
    {
        for (var i = 0; i < 5; i++)
            Peg(top, 0, 0, i * 0.24f, 0.245f, 0.24f - i * 0.022f, 0.22f - i * 0.022f, Paint(i % 2 == 0 ? "snow" : "madder"));
        Peg(top, 0, 0, 1.2f, 0.04f, 0.19f, 0.19f, Paint("soot"));
        m_lights.At(top + new Vector3(0, 1.23f, 0)).Cylinder(0.17f, 0.1f, 0.1f, new(m_flame), 0.01f, 14);
        Peg(top, 0, 0, 1.4f, 0.16f, 0.15f, 0.01f, Paint("madder"));
    }

    private void Sheep(Vector3 top, float scale, bool looksLeft)
    {
        var side = looksLeft ? -1 : 1;
        foreach (var (x, z) in new[] { (-0.07f, -0.04f), (0.07f, -0.04f), (-0.07f, 0.04f), (0.07f, 0.04f) })
            Peg(top, x * scale, z * scale, 0, 0.09f * scale, 0.015f, 0.015f, Paint("soot"));
        Ball(top, -0.05f * scale, 0.15f * scale, 0, 0.1f * scale, Paint("snow"));
        Ball(top, 0.05f * scale, 0.16f * scale, 0, 0.105f * scale, Paint("linen"));
        Ball(top, side * 0.16f * scale, 0.2f * scale, -0.02f, 0.055f * scale, Paint("soot"));
    }

    private void Engine(Vector3 top, Color paint)
    {
        Box(top, 0, 0.11f, 0, new(0.38f, 0.035f, 0.15f), Paint("soot"), 0.01f);
        Box(top, -0.22f, 0.3f, 0, new(0.13f, 0.17f, 0.15f), paint, 0.02f);
        Box(top, -0.22f, 0.49f, 0, new(0.17f, 0.025f, 0.18f), Paint("straw"), 0.01f);
        StaticMesh.Place = Matrix4x4.CreateRotationZ(-MathF.PI / 2) * Matrix4x4.CreateTranslation(top + new Vector3(-0.1f, 0.25f, 0));
        StaticMesh.Cylinder(0.44f, 0.12f, 0.12f, new(Paint("teal")), 0.01f, 18);
        Peg(top, 0.22f, 0, 0.34f, 0.17f, 0.04f, 0.07f, Paint("soot"));
        Ball(top, 0.04f, 0.38f, 0, 0.055f, Paint("brass"));
        foreach (var x in (ReadOnlySpan<float>)[-0.24f, 0.02f, 0.26f])
        {
            foreach (var z in (ReadOnlySpan<float>)[-0.17f, 0.15f])
            {
                StaticMesh.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(top + new Vector3(x, 0.09f, z));
                StaticMesh.Cylinder(0.03f, 0.09f, 0.09f, new(Paint("madder")), 0.006f, 16);
            }
        }
    }
}
