namespace MORV.Art;

/// <summary>Paints the tops of board tiles, from 0 to size on each side.</summary>
internal static class TilePainter
{
    private static string? Sign(string kind) => kind switch
    {
        "path" => null,
        "home" => "lamp",
        "find" => "parcel",
        "meeting" => "chat",
        "stall" => "shop",
        "wager" => "die",
        "trial" => "hand",
        "foe" => "sword",
        "gate" => "door",
        "ferry" => "boat",
        "dip" => "cloth",
        "wake" => "bell",
        _ => kind,
    };

    /// <summary>Draws a path tile: a painted ground, a fine inlay, a disc and an icon. The ground shows what kind of tile it is.</summary>
    public static void Road(SKCanvas canvas, float size, string kind)
    {
        var ground = ThemeColors.Tile(kind);
        Speckle(canvas, size, ground, 11 + kind.Length);
        using (var inlay = Stroke(ground.Lit(0.45f).Alpha(0.9f), size * 0.022f))
            canvas.DrawRoundRect(size * 0.11f, size * 0.11f, size * 0.78f, size * 0.78f, size * 0.12f, size * 0.12f, inlay);
        if (Sign(kind) is not { } sign)
        {
            using var dot = Fill(ground.Shaded(0.3f).Alpha(0.5f));
            canvas.DrawCircle(size / 2, size / 2, size * 0.07f, dot);
            return;
        }
        using (var disc = Fill(ground.Shaded(0.3f).Alpha(0.55f))) canvas.DrawCircle(size / 2, size / 2, size * 0.29f, disc);
        if (!Icons.Draw(canvas, sign, size / 2, size / 2, size * 0.42f, ThemeColors.Cream, 2.4f))
            throw new InvalidDataException($"tile: there is no icon \"{sign}\"");
    }

    /// <summary>Draws scenery: speckled ground, on some kinds with cobbles, or with loose strokes for grass or waves.</summary>
    public static void Land(SKCanvas canvas, float size, string land, int seed)
    {
        var ground = ThemeColors.Land(land);
        Speckle(canvas, size, ground, seed);
        if (land == "cobble") Cobbles(canvas, size, ground);
        var random = new Random(seed);
        for (var i = 0; i < 9; i++)
        {
            float x = random.NextSingle() * size, y = random.NextSingle() * size, s = size * (0.05f + random.NextSingle() * 0.05f);
            var tone = (i & 1) == 0 ? ground.Lit(0.22f) : ground.Shaded(0.16f);
            using var line = Stroke(tone.Alpha(0.8f), size * 0.018f);
            using var mark = Shapes.Path(land == "water"
                ? $"M{x - s * 2} {y} q{s} {-s * 0.8f} {s * 2} 0 q{s} {s * 0.8f} {s * 2} 0"
                : $"M{x} {y} q{-s * 0.2f} {-s} {-s * 0.7f} {-s * 1.3f} M{x} {y} "
                    + $"v{-s * 1.6f} M{x} {y} q{s * 0.2f} {-s} {s * 0.7f} {-s * 1.3f}");
            if (land is not ("rock" or "sand" or "cobble")) canvas.DrawPath(mark, line);
        }
    }

    private static void Cobbles(SKCanvas canvas, float size, SKColor ground)
    {
        for (var row = 0; row < 5; row++)
            for (var i = 0; i < 6; i++)
            {
                using var stone = Fill((row * 5 + i * 3) % 4 == 0 ? ground.Lit(0.18f) : (row + i) % 2 == 0 ? ground : ground.Shaded(0.12f));
                canvas.DrawRoundRect(size * ((i - row % 2 * 0.5f) * 0.2f + 0.01f), size * (row * 0.2f + 0.012f), size * 0.18f,
                    size * 0.176f, size * 0.05f, size * 0.05f, stone);
            }
    }

    private static void Speckle(SKCanvas canvas, float size, SKColor ground, int seed)
    {
        using (var fill = Linear(new(0, 0), new(size, size), [ground.Lit(0.1f), ground, ground.Shaded(0.08f)], [0, 0.5f, 1]))
            canvas.DrawRect(0, 0, size, size, fill);
        var random = new Random(seed);
        for (var i = 0; i < 60; i++)
        {
            using var dab = Fill(((i & 1) == 0 ? ground.Lit(0.3f) : ground.Shaded(0.25f)).Alpha(0.25f));
            canvas.DrawOval(random.NextSingle() * size, random.NextSingle() * size, size * (0.006f + random.NextSingle() * 0.03f),
                size * 0.012f, dab);
        }
    }

    /// <summary>Draws the bare wood of a tile's side, in layers like the edge of plywood.</summary>
    public static void Side(SKCanvas canvas, float size)
    {
        canvas.Clear(SKColors.White);
        for (var i = 0; i < 4; i++)
        {
            using var layer = Linear(new(0, size * i / 4), new(0, size * (i + 1) / 4), [SKColors.White, new(0xEE, 0xEE, 0xEE)]);
            canvas.DrawRect(0, size * i / 4, size, size / 4, layer);
        }
    }

    /// <summary>Draws the wall of a tower: ten rows of stones.</summary>
    public static void Stone(SKCanvas canvas, float size)
    {
        canvas.Clear(SKColors.White);
        using var joint = Stroke(new(0xD4, 0xD0, 0xCE), size * 0.012f);
        for (var i = 0; i < 10; i++) canvas.DrawLine(0, size * (i + 0.5f) / 10, size, size * (i + 0.5f) / 10, joint);
    }
}
