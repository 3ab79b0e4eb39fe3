using Engine;
using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Draws backgrounds for other objects.</summary>
internal static class BackgroundStyles
{
    private static readonly SKColor sm_deep = new(0x0E, 0x09, 0x08, 0x8C), sm_corner = new(0x0C, 0x08, 0x10);

    /// <summary>The dark, warm panel.</summary>
    public static void Panel(SKCanvas canvas, in Look look)
    {
        const float Opacity = 0.95f;
        var box = look.Box;
        var round = Theme.Number("radius.panel");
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

    /// <summary>A sheet of paper for stories, cards and notes.</summary>
    public static void Sheet(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = Theme.Number("radius.card");
        DropShadow(canvas, box, round, "card");
        SKColor[] colors = [ThemeColor("paper").Lit(0.25f), ThemeColor("paper"), ThemeColor("paperShade")];
        using (var fill = Radial(new(box.Width * 0.3f, box.Height * 0.15f), MathF.Max(box.Width, box.Height), colors, [0, 0.5f, 1])) canvas.DrawRoundRect(box, round, round, fill);
        Inside(canvas, box, round, () => Fibre(canvas, box));
    }

    /// <summary>A strip of paper with a torn upper edge, for dialogue.</summary>
    public static void Torn(SKCanvas canvas, in Look look)
    {
        const float Step = 13;
        var box = look.Box;
        using var torn = new SKPathBuilder();
        torn.MoveTo(0, box.Height);
        var i = 0;
        for (var x = 0f; x <= box.Width + Step; x += Step, i++)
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

    /// <summary>The area behind a message box: blurred and darkened.</summary>
    public static void Scrim(SKCanvas canvas, in Look look) => Behind(canvas, look.Box, 4, ThemeColor("scrim"));

    /// <summary>The area behind a full screen.</summary>
    public static void Backdrop(SKCanvas canvas, in Look look)
    {
        Behind(canvas, look.Box, 14, ThemeColor("night").Alpha(0.55f));
        Vignette(canvas, look);
    }

    /// <summary>The area behind a dialogue: the table is blurred but still recognisable.</summary>
    public static void Haze(SKCanvas canvas, in Look look)
    {
        Behind(canvas, look.Box, 5, ThemeColor("night").Alpha(0.3f));
        Vignette(canvas, look);
    }

    /// <summary>Bright in the middle, dark at the edges.</summary>
    public static void Vignette(SKCanvas canvas, in Look look)
    {
        canvas.Save();
        canvas.Scale(look.Width / 1280, look.Height / 720);
        using var dusk = Radial(new(620, 330), 800, [sm_corner.WithAlpha(0), sm_corner.WithAlpha(0), sm_corner.Alpha(0.75f)], [0, 0.5f, 1]);
        canvas.DrawRect(0, 0, 1280, 720, dusk);
        canvas.Restore();
    }

    /// <summary>A row of a list, with a thin line below it. If selected, it is lit from the left.</summary>
    public static void Row(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        using (var line = Fill(ThemeColor("walnutLine").Alpha(0.8f))) canvas.DrawRect(0, box.Height - 1, box.Width, 1, line);
        if (look.State is null or ControlLook.Disabled) return;
        var strength = look.IsOn ? 0.3f : 0.12f;
        using (var lit = Linear(default, new(box.Width, 0), [ThemeColor("lamp").Alpha(strength), ThemeColor("lamp").Alpha(0)]))
            canvas.DrawRect(box, lit);
        if (look.IsOn) Filled(canvas, SKRect.Create(0, 8, 4, box.Height - 16), 2, ThemeColor("lamp"));
    }

    public static void Line(SKCanvas canvas, in Look look) => Filled(canvas, look.Box, 0, look.Or("walnutLine").Alpha(0.8f));

    /// <summary>A horizontal brass line with a diamond in the middle.</summary>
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

    /// <summary>Makes the lower end of a picture or list fade into the dark.</summary>
    public static void Fade(SKCanvas canvas, in Look look) => Filled(canvas, look.Box, 0, look.Or("night").WithAlpha(0), look.Or("night").Alpha(0.92f));

    /// <summary>Makes the last row of a list fade into the dark, so that no letters appear cut off.</summary>
    public static void End(SKCanvas canvas, in Look look)
    {
        // With this radius, the fade fits into the panel's corner. If it were larger, the lower end of the scroll bar would be visible there.
        var color = look.Or("walnutDeep");
        var round = 4f;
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
        // PERF: at half the size there are only a quarter of the pixels, and after blurring there is no visible difference.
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
