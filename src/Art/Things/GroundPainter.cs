namespace MORV.Art;

/// <summary>
/// Paints pale textures for the ground of boards and battles, which tint them. Neighbouring plots show them mirrored, so no seams are
/// visible.
/// </summary>
internal static class GroundPainter
{
    public static readonly Dictionary<string, Action<SKCanvas, float>> Prints = new()
    {
        ["grain"] = Grain, ["turf"] = Turf, ["paving"] = Paving, ["waves"] = Waves, ["furrows"] = Furrows, ["planks"] = Planks,
        ["leaves"] = Leaves, ["checks"] = Checks
    };

    private static SKColor Grey(int value) => new((byte)value, (byte)value, (byte)value);

    /// <summary>Paints dabs of a wide brush.</summary>
    private static void Grain(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(246));
        var random = new Random(5);
        for (var i = 0; i < 90; i++)
        {
            using var dab = Fill(Grey((i & 1) == 0 ? 255 : 226).WithAlpha(70));
            canvas.DrawOval(random.NextSingle() * size, random.NextSingle() * size, size * (0.02f + random.NextSingle() * 0.07f), size * 0.02f, dab);
        }
    }

    private static void Turf(SKCanvas canvas, float size)
    {
        Grain(canvas, size);
        var random = new Random(9);
        for (var i = 0; i < 16; i++)
        {
            float x = random.NextSingle() * size, y = random.NextSingle() * size, s = size * (0.03f + random.NextSingle() * 0.03f);
            using var blade = Stroke(Grey(i % 3 == 0 ? 255 : 205).WithAlpha(150), size * 0.012f);
            using var tuft = Shapes.Path($"M{x} {y} q{-s * 0.2f} {-s} {-s * 0.7f} {-s * 1.3f} M{x} {y} v{-s * 1.6f} M{x} {y} q{s * 0.2f} {-s} {s * 0.7f} {-s * 1.3f}");
            canvas.DrawPath(tuft, blade);
        }
    }

    private static void Paving(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(196));
        const int rows = 6;
        var stone = size / rows;
        for (var row = 0; row < rows; row++)
        {
            for (var i = 0; i <= rows; i++)
            {
                using var fill = Fill(Grey(228 + (row * 7 + i % rows * 5) % 4 * 8));
                canvas.DrawRoundRect((i - row % 2 * 0.5f) * stone + size * 0.008f, row * stone + size * 0.008f, stone - size * 0.016f,
                    stone - size * 0.016f, size * 0.035f, size * 0.035f, fill);
            }
        }
    }

    private static void Waves(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(240));
        var random = new Random(3);
        for (var i = 0; i < 9; i++)
        {
            float x = random.NextSingle() * size, y = (i + 0.5f) * size / 9, s = size * (0.05f + random.NextSingle() * 0.05f);
            using var line = Stroke(Grey(i % 3 == 0 ? 205 : 255).WithAlpha(190), size * 0.014f);
            using var wave = Shapes.Path($"M{x - s * 2} {y} q{s} {-s * 0.7f} {s * 2} 0 q{s} {s * 0.7f} {s * 2} 0");
            canvas.DrawPath(wave, line);
        }
    }

    private static void Furrows(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(250));
        for (var i = 0; i < 5; i++)
        {
            using var shade = Fill(Grey(205));
            canvas.DrawRect(0, (i + 0.55f) * size / 5, size, size * 0.07f, shade);
        }
    }

    private static void Planks(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(244));
        var random = new Random(7);
        for (var i = 0; i < 40; i++)
        {
            using var vein = Fill(Grey(random.Next(2) == 0 ? 255 : 226).WithAlpha(120));
            canvas.DrawRect(random.NextSingle() * size - size * 0.2f, random.NextSingle() * size, size * 0.5f, size * 0.012f, vein);
        }
        using var joint = Fill(Grey(168));
        for (var i = 0; i < 3; i++)
            canvas.DrawRect(0, (i + 0.5f) * size / 3, size, size * 0.016f, joint);
    }

    private static void Leaves(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(214));
        var random = new Random(21);
        for (var i = 0; i < 130; i++)
        {
            using var leaf = Fill(Grey(190 + random.Next(5) * 16));
            canvas.DrawOval(random.NextSingle() * size, random.NextSingle() * size, size * 0.035f, size * 0.022f, leaf);
        }
    }

    private static void Checks(SKCanvas canvas, float size)
    {
        canvas.Clear(Grey(250));
        using var dark = Fill(Grey(214));
        canvas.DrawRect(0, 0, size / 2, size / 2, dark);
        canvas.DrawRect(size / 2, size / 2, size / 2, size / 2, dark);
    }
}
