using Engine;
using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>What other things stand on, or lie behind.</summary>
internal static class BackgroundStyles
{
    private static readonly SKColor sm_deep = new(0x0E, 0x09, 0x08, 0x8C), sm_corner = new(0x0C, 0x08, 0x10);

    /// <summary>The dark, warm panel.</summary>
    public static void Panel(SKCanvas canvas, in Look look)
    {
        const float Opacity = 0.95f;
        var (box, round) = (look.Box, Theme.Number("radius.panel"));
        DropShadow(canvas, box, round, "panel");
        Filled(canvas, box, round, ThemeColor("walnut").Alpha(Opacity), ThemeColor("walnutDeep").Alpha(Opacity));
        Inside(canvas, box, round, () =>
        {
            using var light = Radial(new(box.Width * 0.2f, -20), MathF.Max(box.Width, box.Height) * 0.8f, [ThemeColor("lamp").Alpha(0.1f), ThemeColor("lamp").Alpha(0)]);
            canvas.DrawRect(box, light);
        });
        BrassEdge(canvas, box, round);
    }

    /// <summary>A sunken area inside a panel.</summary>
    public static void Well(SKCanvas canvas, in Look look)
    {
        var round = MathF.Min(10, look.Height / 2);
        Filled(canvas, look.Box, round, look.Color == SKColors.White ? sm_deep : look.Color);
        Outlined(canvas, look.Box.Grown(-0.5f), round, ThemeColor("walnutLine").Alpha(0.55f), 1);
    }

    /// <summary>A sheet of paper: story, cards, notes.</summary>
    public static void Sheet(SKCanvas canvas, in Look look)
    {
        var (box, round) = (look.Box, Theme.Number("radius.card"));
        DropShadow(canvas, box, round, "card");
        SKColor[] colors = [ThemeColor("paper").Lit(0.25f), ThemeColor("paper"), ThemeColor("paperShade")];
        using (var fill = Radial(new(box.Width * 0.3f, box.Height * 0.15f), MathF.Max(box.Width, box.Height), colors, [0, 0.5f, 1])) canvas.DrawRoundRect(box, round, round, fill);
        Inside(canvas, box, round, () => Fibre(canvas, box));
    }

    /// <summary>A strip of paper, torn off at its upper edge: for what is said.</summary>
    public static void Torn(SKCanvas canvas, in Look look)
    {
        const float Step = 13;
        var box = look.Box;
        using var torn = new SKPathBuilder();
        torn.MoveTo(0, box.Height);
        for (var (x, i) = (0f, 0); x <= box.Width + Step; x += Step, i++)
            torn.LineTo(MathF.Min(x, box.Width), 4 + 2.4f * MathF.Sin(i * 1.7f) + 1.6f * MathF.Sin(i * 0.45f) + 1.2f * MathF.Sin(i * 5.1f));
        torn.LineTo(box.Width, box.Height);
        torn.Close();
        using var strip = torn.Detach();

        using (var shadow = new SKPaint { Color = sm_corner.Alpha(0.55f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9) })
            canvas.DrawPath(strip, shadow);
        canvas.Save();
        canvas.ClipPath(strip, SKClipOperation.Intersect, true);
        using (var fill = Linear(default, new(0, box.Height), [ThemeColor("paper").Lit(0.15f), ThemeColor("paper")]))
            canvas.DrawRect(box, fill);
        Fibre(canvas, box);
        canvas.Restore();
    }

    /// <summary>Behind a box: what is there goes out of focus and dark.</summary>
    public static void Scrim(SKCanvas canvas, in Look look) => Behind(canvas, look.Box, 4, ThemeColor("scrim"));

    /// <summary>Behind a full screen.</summary>
    public static void Backdrop(SKCanvas canvas, in Look look)
    {
        Behind(canvas, look.Box, 14, ThemeColor("night").Alpha(0.55f));
        Vignette(canvas, look);
    }

    /// <summary>Behind a talk: the table stays to be seen, out of focus.</summary>
    public static void Haze(SKCanvas canvas, in Look look)
    {
        Behind(canvas, look.Box, 5, ThemeColor("night").Alpha(0.3f));
        Vignette(canvas, look);
    }

    /// <summary>Lamp in the middle, dusk at the edges.</summary>
    public static void Vignette(SKCanvas canvas, in Look look)
    {
        canvas.Save();
        canvas.Scale(look.Width / 1280, look.Height / 720);
        using var dusk = Radial(new(620, 330), 800, [sm_corner.WithAlpha(0), sm_corner.WithAlpha(0), sm_corner.Alpha(0.75f)], [0, 0.5f, 1]);
        canvas.DrawRect(0, 0, 1280, 720, dusk);
        canvas.Restore();
    }

    /// <summary>A row of a list: a thin line below it; lit from the left when chosen.</summary>
    public static void Row(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        using (var line = Fill(ThemeColor("walnutLine").Alpha(0.8f))) canvas.DrawRect(0, box.Height - 1, box.Width, 1, line);
        if (look.State is null or ControlLook.Disabled) return;
        var strength = look.IsOn ? 0.3f : 0.12f;
        using (var lit = Linear(default, new(box.Width, 0), [ThemeColor("lamp").Alpha(strength), ThemeColor("lamp").Alpha(0)])) canvas.DrawRect(box, lit);
        if (look.IsOn) Filled(canvas, SKRect.Create(0, 8, 4, box.Height - 16), 2, ThemeColor("lamp"));
    }

    public static void Line(SKCanvas canvas, in Look look) => Filled(canvas, look.Box, 0, look.Or("walnutLine").Alpha(0.8f));

    /// <summary>A brass rule with a diamond.</summary>
    public static void Rule(SKCanvas canvas, in Look look)
    {
        var color = look.Or("brass");
        var cx = look.Width / 2;
        var y = look.Height / 2;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var line = Linear(new(cx + side * 10, y), new(cx + side * cx, y), [color, color.WithAlpha(0)]);
            line.StrokeWidth = 1.5f;
            canvas.DrawLine(cx + side * 12, y, cx + side * cx, y, line);
        }
        using var gem = Path(FormattableString.Invariant($"M{cx} {y - 5} l5 5 l-5 5 l-5 -5 Z"));
        using var fill = Fill(color);
        canvas.DrawPath(gem, fill);
    }

    /// <summary>Lets the foot of a picture or a list sink into the dark.</summary>
    public static void Fade(SKCanvas canvas, in Look look) => Filled(canvas, look.Box, 0, look.Or("night").WithAlpha(0), look.Or("night").Alpha(0.92f));

    /// <summary>The end of a list: its last row sinks into the dark, and no half of a letter is left where the list is cut.</summary>
    public static void End(SKCanvas canvas, in Look look)
    {
        // Round enough to leave the panel's corner whole. Any rounder, and the foot of the scroll grip shows there.
        var (color, round) = (look.Or("walnutDeep"), 4f);
        using var dusk = Linear(default, new(0, look.Height), [color.WithAlpha(0), color.Alpha(0.35f), color.Alpha(0.7f), color, color]);
        canvas.DrawRoundRect(look.Box, round, round, dusk);
    }

    private static void Fibre(SKCanvas canvas, SKRect box)
    {
        using var fibre = new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(0.35f, 0.5f, 3, 4), BlendMode = SKBlendMode.Multiply,
            ColorFilter = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 0.6f, 0, 0, 0, 0, 0.45f, 0, 0, 0, 0, 0.3f, 0.3f, 0, 0, 0, -0.1f])
        };
        canvas.DrawRect(box, fibre);
    }

    private static void Behind(SKCanvas canvas, SKRect box, float blur, SKColor dim)
    {
        // PERF: half the size has a quarter of the points, and out of focus nobody sees the difference.
        var linear = new SKSamplingOptions(SKFilterMode.Linear);
        using var small = SKImageFilter.CreateMatrix(SKMatrix.CreateScale(0.5f, 0.5f), linear);
        using var blurred = SKImageFilter.CreateBlur(blur / 2, blur / 2, SKShaderTileMode.Clamp, small);
        using var soft = SKImageFilter.CreateMatrix(SKMatrix.CreateScale(2, 2), linear, blurred);
        canvas.Save();
        canvas.ClipRect(box);
        canvas.SaveLayer(new SKCanvasSaveLayerRec { Bounds = box, Backdrop = soft });
        canvas.Restore();
        canvas.Restore();
        Filled(canvas, box, 0, dim);
    }
}
