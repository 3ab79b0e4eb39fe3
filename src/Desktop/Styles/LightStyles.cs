using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Draws lamp light and darkness on a screen, and objects that glow.</summary>
internal static class LightStyles
{
    /// <summary>A round patch of light. Its strength is the colour's alpha.</summary>
    public static void Pool(SKCanvas canvas, in Look look)
    {
        canvas.Save();
        canvas.Scale(look.Width / 2, look.Height / 2);
        using var light = Glow(new(1, 1), 1, look.Or("lamp"));
        canvas.DrawCircle(1, 1, 1, light);
        canvas.Restore();
    }

    /// <summary>Light from behind a card.</summary>
    public static void Aura(SKCanvas canvas, in Look look) => Halo(canvas, look.Box, 12, look.Or("lamp").Lit(0.2f).Alpha(0.75f), 14);

    /// <summary>The rim of a hole in a dark area, through which something is highlighted.</summary>
    public static void Lit(SKCanvas canvas, in Look look)
    {
        Outlined(canvas, look.Box.Grown(2), 12, look.Or("lamp").Alpha(0.35f), 6);
        Outlined(canvas, look.Box, 10, look.Or("lamp"), 2.5f);
    }

    /// <summary>Beams in all directions from the centre, as from an opened chest.</summary>
    public static void Rays(SKCanvas canvas, in Look look)
    {
        const int Beams = 24;
        var lamp = look.Or("lamp");
        var reach = look.Width / 2;
        var centre = new SKPoint(reach, reach);
        using var light = Radial(centre, reach, [lamp.Alpha(0.14f), lamp.Alpha(0.05f), lamp.Alpha(0)], [0, 0.5f, 1]);
        // PERF: without a graphics card, arcs take ten times as long as triangles once they rotate. Three overlapping widths result in soft
        // edges, and are much cheaper than a blur.
        for (var width = 1; width <= 3; width++)
        {
            for (var i = 0; i < Beams; i++)
            {
                float middle = i * MathF.Tau / Beams, half = (i % 3 + 1.6f) * width * 0.4f * MathF.PI / 180;
                using var corners = new SKPathBuilder();
                corners.AddPoly([centre, On(middle - half), On(middle + half)]);
                using var beam = corners.Detach();
                canvas.DrawPath(beam, light);
            }
        }

        SKPoint On(float angle) => centre + new SKPoint(reach * MathF.Cos(angle), reach * MathF.Sin(angle));
    }

    /// <summary>Darkness from the left, for text over a bright table.</summary>
    public static void Shade(SKCanvas canvas, in Look look)
    {
        var night = look.Or("night");
        using var dusk = Linear(default, new(look.Width, 0), [night.Alpha(0.92f), night.Alpha(0.72f), night.Alpha(0)], [0, 0.5f, 1]);
        canvas.DrawRect(look.Box, dusk);
    }

    /// <summary>The lit background of a card's picture, with a frame in the colour of its rarity.</summary>
    public static void Niche(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var color = look.Or("rarity.common");
        SKColor[] colors = [color.Lit(0.35f), color, color.Shaded(0.45f)];
        using (var back = Radial(new(box.MidX, box.Height * 0.45f), box.Height * 0.75f, colors, [0, 0.45f, 1]))
            canvas.DrawRoundRect(box, 7, 7, back);
        using (var under = Fill(ThemeColor("ink").Alpha(0.25f)))
            canvas.DrawOval(box.MidX, box.Height * 0.86f, box.Width * 0.3f, box.Height * 0.057f, under);
        Outlined(canvas, box, 7, color, 3);
    }

    /// <summary>A round brass seal with an icon, as on the upper edge of a message box. On small seals the icon is relatively larger.</summary>
    public static void Medal(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = look.Height / 2;
        DropShadow(canvas, box, round, "button");
        Filled(canvas, box, round, ThemeColor("lamp").Lit(0.15f), ThemeColor("lampDeep"));
        BrassEdge(canvas, box, round, 2.5f);
        if (look.Detail != "")
            IndicatorStyles.Icon(canvas, look.Detail, box, 6 + look.Height * 0.474f, ThemeColor("ink"));
    }
}
