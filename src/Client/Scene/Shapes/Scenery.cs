namespace MORV.Client;

/// <summary>Trees, houses, towers and rocks, added at the builder's current place. Whatever gives off light goes into a separate mesh.</summary>
public static class Scenery
{
    public static void Tree(this MeshBuilder mesh, float size, Color leaf, Color trunk)
    {
        var ground = mesh.Place;
        mesh.Cylinder(size * 0.25f, size * 0.07f, size * 0.06f, new(trunk), 0.01f, 8);
        for (var i = 0; i < 3; i++)
        {
            var radius = size * (0.34f - i * 0.075f);
            var light = i * 0.05f;
            mesh.Place = Matrix4x4.CreateRotationY(i * 0.5f) * Matrix4x4.CreateTranslation(0, size * (0.16f + i * 0.24f),
                0) * ground;
            mesh.Cylinder(size * 0.4f, radius, i == 2 ? 0.008f : radius * 0.42f,
                new(new(leaf.R + light, leaf.G + light, leaf.B + light * 0.6f)), size * 0.022f, 18);
        }
        mesh.Place = ground;
    }

    /// <summary>A bent trunk under a wheel of leaves.</summary>
    public static void Palm(this MeshBuilder mesh, float size, Color leaf, Color trunk)
    {
        const int PIECES = 5, LEAVES = 8;
        var ground = mesh.Place;
        var top = Vector3.Zero;
        for (var i = 0; i < PIECES; i++)
        {
            mesh.Place = Matrix4x4.CreateRotationZ(-i * 0.07f) * Matrix4x4.CreateTranslation(top) * ground;
            mesh.Cylinder(size * 0.25f, size * (0.075f - i * 0.006f), size * (0.06f - i * 0.006f), new(trunk.Mix(leaf, i % 2 * 0.1f)), 0.01f, 9);
            top += size * new Vector3(0.016f * i, 0.225f, 0);
        }

        for (var i = 0; i < LEAVES; i++)
        {
            // Each leaf consists of two blades, and the outer one hangs down.
            var turn = Matrix4x4.CreateRotationY(i * MathF.Tau / LEAVES + 0.3f) * Matrix4x4.CreateTranslation(top) * ground;
            var skin = new Skin(leaf.Mix(Skin.White, i % 2 * 0.09f));
            mesh.Place = Matrix4x4.CreateTranslation(0, 0, size * 0.17f) * Matrix4x4.CreateRotationX(-0.12f) * turn;
            mesh.Gable(size * new Vector3(0.085f, 0.02f, 0.17f), skin);
            mesh.Place = Matrix4x4.CreateTranslation(0, 0, size * 0.13f) * Matrix4x4.CreateRotationX(0.75f)
                * Matrix4x4.CreateTranslation(0, size * 0.035f, size * 0.32f) * turn;
            mesh.Gable(size * new Vector3(0.07f, 0.02f, 0.14f), skin);
        }
        mesh.Place = ground;
    }

    /// <summary>Plaster between beams, a gable roof with its ridge along z, two lit windows on each side.</summary>
    public static void House(this MeshBuilder mesh, MeshBuilder lights, float size, Color wall, Color beam, Color roof,
        Color chimney, Color lamp)
    {
        var ground = mesh.Place;
        var half = new Vector3(size * 0.3f, size * 0.26f, size * 0.36f);
        Block(0, half.Y, 0, half, wall);
        float post = size * 0.018f, sill = size * 0.027f;
        // Beams stand out from the wall by a hair.
        var edge = half - new Vector3(post - 0.006f);
        lights.Place = ground;
        foreach (var s in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (var t in (ReadOnlySpan<int>)[-1, 0, 1]) Block(s * edge.X, half.Y, t * edge.Z, new(post, half.Y, post), beam);
            Block(0, half.Y, s * edge.Z, new(post, half.Y, post), beam);
            Block(s * edge.X, sill, 0, new(post, sill, half.Z), beam);
            Block(0, sill, s * edge.Z, new(half.X, sill, post), beam);
            foreach (var t in (ReadOnlySpan<int>)[-1, 1])
            {
                Window(lights, new(s * (half.X + 0.004f), half.Y * 1.17f, t * half.Z * 0.45f), new(s, 0, 0), half.Z * 0.2f,
                    half.Y * 0.33f, lamp);
                Window(lights, new(t * half.X * 0.45f, half.Y * 1.17f, s * (half.Z + 0.004f)), new(0, 0, s), half.X * 0.2f,
                    half.Y * 0.33f, lamp);
            }
        }
        Block(half.X * 0.55f, half.Y * 2 + size * 0.3f, half.Z * 0.5f, new(size * 0.055f, size * 0.16f, size * 0.055f), chimney);
        mesh.Place = Matrix4x4.CreateTranslation(0, half.Y * 2 - size * 0.01f, 0) * ground;
        mesh.Gable(new(half.X * 1.3f, size * 0.2f, half.Z * 1.2f), new(roof));
        mesh.Place = ground;

        void Block(float x, float y, float z, Vector3 size, Color paint)
        {
            mesh.Place = Matrix4x4.CreateTranslation(x, y, z) * ground;
            mesh.Block(size, 0.006f, new Skin(paint));
        }
    }

    /// <summary>Two truncated cones with their wide ends joined, and two hoops.</summary>
    public static void Barrel(this MeshBuilder mesh, float height, Color wood, Color hoop)
    {
        var ground = mesh.Place;
        float half = height / 2, wide = height * 0.36f, narrow = height * 0.29f;
        mesh.Cylinder(half, narrow, wide, new(wood));
        mesh.Place = Matrix4x4.CreateTranslation(0, half, 0) * ground;
        mesh.Cylinder(half, wide, narrow, new(wood));
        foreach (var y in (ReadOnlySpan<float>)[0.2f, 0.72f])
        {
            mesh.Place = Matrix4x4.CreateTranslation(0, height * y, 0) * ground;
            mesh.Cylinder(height * 0.07f, wide * 0.97f, wide * 0.97f, new(hoop), 0.004f);
        }
        mesh.Place = ground;
    }

    /// <summary>A chest of nine drawers, each with its knob.</summary>
    public static void Drawers(this MeshBuilder mesh, float size, Color frame, Color front, Color knob)
    {
        var ground = mesh.Place;
        Block(0, size * 0.5f, 0.1f, new(0.46f, size * 0.5f, 0.3f), frame);
        for (var i = 0; i < 9; i++)
        {
            float x = i % 3 * 0.29f - 0.29f, y = size * (0.19f + i / 3 * 0.31f);
            Block(x, y, -0.2f, new(0.125f, size * 0.13f, 0.02f), front);
            Block(x, y, -0.235f, new(0.025f, 0.025f, 0.02f), knob);
        }
        mesh.Place = ground;

        void Block(float x, float y, float z, Vector3 half, Color paint)
        {
            mesh.Place = Matrix4x4.CreateTranslation(x, y, z) * ground;
            mesh.Block(half, 0.01f, new Skin(paint));
        }
    }

    public static void Tower(this MeshBuilder mesh, MeshBuilder lights, float size, Skin stone, Color roof, Color lamp)
    {
        var ground = mesh.Place;
        float radius = size * 0.24f, height = size * 1.24f;
        mesh.Cylinder(height, radius, radius * 0.8f, stone, 0.012f, 28);
        lights.Place = ground;
        foreach (var (low, high) in (ReadOnlySpan<(float, float)>)[(0.375f, 0.5f), (0.725f, 0.86f)])
            for (var i = 0; i < 3; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI + i * MathF.Tau / 3);
                var wall = radius * (1 - 0.1f * (low + high)) + 0.012f;
                Window(lights, new(sin * wall, height * (low + high) / 2, cos * wall), new(sin, 0, cos), radius * 0.15f,
                    height * (high - low) / 2, lamp);
            }
        mesh.Place = Matrix4x4.CreateTranslation(0, height - size * 0.01f, 0) * ground;
        mesh.Cylinder(size * 0.1f, radius * 0.95f, radius * 1.12f,
            new(new(stone.Paint.R * 0.8f, stone.Paint.G * 0.78f, stone.Paint.B * 0.76f)));
        mesh.Place = Matrix4x4.CreateTranslation(0, height + size * 0.08f, 0) * ground;
        mesh.Cylinder(size * 0.52f, radius * 1.3f, 0.008f, new(roof), size * 0.015f, 28);
        mesh.Place = ground;
    }

    private static void Window(MeshBuilder lights, Vector3 middle, Vector3 outwards, float half, float high, Color lamp)
    {
        var right = Vector3.Cross(Vector3.UnitY, outwards) * half;
        var up = new Vector3(0, high, 0);
        lights.Face(middle - right - up, middle + right - up, middle + right + up, middle - right + up, outwards, new(lamp));
    }

    public static void StreetLamp(this MeshBuilder mesh, MeshBuilder lights, float size, Color iron, Color flame)
    {
        var ground = mesh.Place;
        mesh.Cylinder(size * 0.06f, size * 0.09f, size * 0.06f, new(iron), 0.01f, 12);
        mesh.Cylinder(size * 0.74f, size * 0.028f, size * 0.024f, new(iron), 0.01f, 8);
        lights.Place = Matrix4x4.CreateTranslation(0, size * 0.73f, 0) * ground;
        lights.Cylinder(size * 0.2f, size * 0.06f, size * 0.095f, new(flame), 0.005f, 14);
        mesh.Place = Matrix4x4.CreateTranslation(0, size * 0.92f, 0) * ground;
        mesh.Cylinder(size * 0.11f, size * 0.13f, 0.01f, new(iron), 0.01f, 16);
        mesh.Place = ground;
    }

    public static void Well(this MeshBuilder mesh, Color stone, Color water, Color wood, Color roof)
    {
        var ground = mesh.Place;
        mesh.Cylinder(0.22f, 0.26f, 0.25f, new(stone), 0.02f, 28);
        Put(0, 0.215f);
        mesh.Cylinder(0.012f, 0.2f, 0.2f, new(water), 0.004f, 24);
        for (var side = -1; side <= 1; side += 2)
        {
            Put(side * 0.2f, 0.2f);
            mesh.Cylinder(0.36f, 0.022f, 0.021f, new(wood), 0.005f, 8);
        }
        Put(0, 0.52f);
        mesh.Cylinder(0.24f, 0.36f, 0.01f, new(roof), 0.012f, 28);
        mesh.Place = ground;

        void Put(float x, float y) => mesh.Place = Matrix4x4.CreateTranslation(x, y, 0) * ground;
    }

    /// <summary>Two posts and a crossbeam, high and wide enough for a figure to stand between them. It hides little of what is behind.</summary>
    public static void Gateway(this MeshBuilder mesh, Color wood, Color paint)
    {
        const float HIGH = 0.68f, APART = 0.44f;

        var ground = mesh.Place;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Place = Matrix4x4.CreateTranslation(side * APART, HIGH, 0) * ground;
            mesh.Block(new(0.05f, HIGH, 0.05f), 0.01f, new Skin(wood));
        }
        mesh.Place = Matrix4x4.CreateTranslation(0, HIGH * 2, 0) * ground;
        mesh.Block(new(APART + 0.16f, 0.05f, 0.07f), 0.02f, new Skin(paint));
        mesh.Place = ground;
    }

    public static void Rock(this MeshBuilder mesh, float size, Color stone, float turn)
    {
        var ground = mesh.Place;
        for (var i = 0; i < 3; i++)
        {
            var s = size * (1 - i * 0.26f);
            var light = i * 0.04f;
            mesh.Place = Matrix4x4.CreateFromQuaternion(Quaternion.CreateFromYawPitchRoll(-i * 1.1f - turn, -0.2f,
                0.28f - i * 0.3f))
                * Matrix4x4.CreateTranslation((i - 0.6f) * size * 0.32f, s * 0.3f, (i & 1) * size * -0.22f) * ground;
            mesh.Block(new(s * 0.3f, s * 0.44f, s * 0.28f), s * 0.09f,
                new Skin(new(stone.R + light, stone.G + light, stone.B + light)), 2);
        }
        mesh.Place = ground;
    }
}
