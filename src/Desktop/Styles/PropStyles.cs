using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Draws small objects, most of them from the sewing box.</summary>
internal static class PropStyles
{
    /// <summary>A circular outline.</summary>
    public static void Ring(SKCanvas canvas, in Look look) => Outlined(canvas, look.Box, look.Height / 2, look.Or("lamp"), 3);

    /// <summary>A strip of woven cloth with a stitched edge.</summary>
    public static void Cloth(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var color = look.Or("paint.lake").Shaded(0.25f);
        DropShadow(canvas, box, 6, "panel");
        using (var fill = Linear(default, new(box.Width, box.Height), [color.Lit(0.14f), color, color.Shaded(0.3f)], [0, 0.4f, 1]))
            canvas.DrawRect(box, fill);
        using (var weft = Fill(SKColors.White.WithAlpha(9)))
            for (var y = 0; y < box.Height; y += 4) canvas.DrawRect(0, y, box.Width, 1, weft);
        using (var warp = Fill(SKColors.Black.WithAlpha(18)))
            for (var x = 0; x < box.Width; x += 4) canvas.DrawRect(x, 0, 1, box.Height, warp);
        Stitch(canvas, $"M9 9 H{box.Width - 9} V{box.Height - 9} H9 Z", ThemeColor("paper").Alpha(0.6f), 2);
    }

    /// <summary>Stitches from the upper left to the lower right corner, or along the other diagonal with "seam rising".</summary>
    public static void Seam(SKCanvas canvas, in Look look)
    {
        var (from, to) = look.Detail == "rising" ? (look.Height, 0f) : (0f, look.Height);
        Stitch(canvas, $"M0 {from} L{look.Width} {to}", look.Or("brassLight"), 4);
    }

    /// <summary>A sewing button.</summary>
    public static void Stud(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var radius = look.Height / 2;
        var body = look.Or("paper");
        DropShadow(canvas, box, radius, "button");
        using var disc = new SKPathBuilder();
        disc.AddCircle(box.MidX, box.MidY, radius);
        using var path = disc.Detach();
        Form(canvas, path, body, 4);
        Outlined(canvas, box.Grown(-5), radius - 5, body.Shaded(0.35f).Alpha(0.7f), 1.6f);
    }

    /// <summary>Chalk marks where a button can be sewn on.</summary>
    public static void Chalk(SKCanvas canvas, in Look look)
    {
        Filled(canvas, look.Box, look.Height / 2, ThemeColor("night").Alpha(0.55f));
        Outlined(canvas, look.Box, look.Height / 2, look.Or("cream").Alpha(0.4f), 1.6f);
    }

    /// <summary>A dot in a brass eyelet.</summary>
    public static void Pip(SKCanvas canvas, in Look look)
    {
        Filled(canvas, look.Box, look.Height / 2, look.Or("brassLight"));
        Outlined(canvas, look.Box, look.Height / 2, ThemeColor("brassDeep"), look.Height * 0.12f);
    }

    /// <summary>The front of a small drawer with two brass knobs.</summary>
    public static void Drawer(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var wood = look.Or("paint.leather");
        DropShadow(canvas, box, 5, "button");
        Filled(canvas, box, 5, wood.Lit(0.12f), wood.Shaded(0.18f));
        Outlined(canvas, box, 5, wood.Lit(0.3f), 1);
        Outlined(canvas, box.Grown(-6), 4, wood.Shaded(0.5f).Alpha(0.7f), 1.2f);
        foreach (var x in (ReadOnlySpan<float>)[box.Left + 20, box.Right - 20])
        {
            using var knob = new SKPathBuilder();
            knob.AddCircle(x, box.Bottom - 21, 6);
            using var path = knob.Detach();
            Form(canvas, path, ThemeColor("brass"), 2);
        }
    }

    private static void Stitch(SKCanvas canvas, FormattableString line, SKColor color, float width)
    {
        using var path = Path(FormattableString.Invariant(line));
        using var dashes = SKPathEffect.CreateDash([10, 7], 0);
        using var under = Stroke(SKColors.Black.WithAlpha(70), width);
        using var thread = Stroke(color, width);
        under.PathEffect = thread.PathEffect = dashes;
        canvas.Save();
        canvas.Translate(0.8f, 1.8f);
        canvas.DrawPath(path, under);
        canvas.Restore();
        canvas.DrawPath(path, thread);
    }
}
