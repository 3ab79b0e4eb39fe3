using Engine;
using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Draws indicators: bars, badges, seals and icons.</summary>
internal static class IndicatorStyles
{
    private static readonly SKColor sm_groove = new(0x10, 0x0A, 0x09, 0xE0), sm_chip = new(0x14, 0x0D, 0x0C, 0xD8);

    /// <summary>The groove of a bar. Its filling is a separate picture with the style "fill".</summary>
    public static void Bar(SKCanvas canvas, in Look look) => Filled(canvas, look.Box.Grown(1.5f), look.Height / 2 + 1.5f, sm_groove);

    public static void Fill(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var color = look.Or("lamp");
        Inside(canvas, box, box.Height / 2, () =>
        {
            Filled(canvas, box, 0, color.Lit(0.25f), color.Shaded(0.12f));
            Filled(canvas, SKRect.Create(0, box.Height * 0.14f, box.Width, box.Height * 0.22f), 0, SKColors.White.WithAlpha(60));
        });
    }

    /// <summary>A thin line around something on paper.</summary>
    public static void Outline(SKCanvas canvas, in Look look) => Outlined(canvas, look.Box, 7, look.Or("brass").Shaded(0.2f), 1.5f);

    /// <summary>A badge that indicates something new.</summary>
    public static void Badge(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = look.Height / 2;
        var color = look.Or("health");
        DropShadow(canvas, box, round, "button");
        Filled(canvas, box, round, color.Lit(0.08f), color.Shaded(0.22f));
        Outlined(canvas, box, round, ThemeColor("cream"), 1.5f);
    }

    /// <summary>A small dark label for timers and counts over pictures.</summary>
    public static void Chip(SKCanvas canvas, in Look look)
    {
        Filled(canvas, look.Box, look.Height / 2, sm_chip);
        Outlined(canvas, look.Box.Grown(-0.5f), look.Height / 2, ThemeColor("walnutLine").Alpha(0.8f), 1);
    }

    /// <summary>A coloured square with an icon.</summary>
    public static void Tile(SKCanvas canvas, in Look look)
    {
        var color = look.Or("walnutLine");
        Filled(canvas, look.Box, 9, color.Lit(0.1f), color.Shaded(0.3f));
        Icons.Draw(canvas, look.Detail, look.Width / 2, look.Height / 2, look.Height * 0.58f, ThemeColor("cream"));
    }

    public static void Icon(SKCanvas canvas, in Look look) =>
        Icon(canvas, look.Detail, look.Box, MathF.Min(look.Width, look.Height), look.Or("cream"));

    /// <summary>An icon in the centre of a box. Large icons have relatively thin lines, small ones thicker lines.</summary>
    public static void Icon(SKCanvas canvas, string name, SKRect box, float size, SKColor color) =>
        Icons.Draw(canvas, name, box.MidX, box.MidY, size, color, size >= 40 ? 1.9f : size < 18 ? 2.4f : 2);

    /// <summary>The background of an item, in the colour of its rarity. White for an empty slot.</summary>
    public static void Slot(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = Theme.Number("radius.slot");
        if (look.Color == SKColors.White)
        {
            BackgroundStyles.Well(canvas, look);
            Icons.Draw(canvas, "plus", box.MidX, box.MidY, look.Height * 0.34f, ThemeColor("creamFaint"));
            return;
        }
        DropShadow(canvas, box, round, "button");
        SKColor[] colors = [look.Color.Mix(ThemeColor("walnut"), 0.25f), look.Color.Mix(ThemeColor("walnutDeep"), 0.72f)];
        using (var fill = Radial(new(box.MidX, box.Height * 0.42f), box.Width * 0.75f, colors)) canvas.DrawRoundRect(box, round, round, fill);
        Outlined(canvas, box.Grown(-1), round - 1, look.Color.Lit(0.1f), 2);
    }

    /// <summary>
    /// A row of stars, some of them golden: the first few, as in "3 of 9", or those with an asterisk, as in "*-*------". The colour is that
    /// of the others.
    /// </summary>
    public static void Stars(SKCanvas canvas, in Look look)
    {
        var stars = look.Detail.Split(" of ") is [var count, var all]
            ? new string('*', int.Parse(count)).PadRight(int.Parse(all), '-')
            : look.Detail;
        using var star = Path("M0 -10 L2.9 -3.4 L10 -2.7 L4.7 2 L6.2 9 L0 5.3 L-6.2 9 L-4.7 2 L-10 -2.7 L-2.9 -3.4 Z");
        using var off = Shapes.Fill(look.Color == SKColors.White ? SKColors.Black.WithAlpha(70) : look.Color);
        for (var i = 0; i < stars.Length; i++)
        {
            canvas.Save();
            canvas.Translate(look.Width * (i + 0.5f) / stars.Length, look.Height / 2);
            canvas.Scale(MathF.Min(look.Height, look.Width / stars.Length / 1.12f) / 20);
            if (stars[i] == '*') Form(canvas, star, ThemeColor("gold"), 2);
            else canvas.DrawPath(star, off);
            canvas.Restore();
        }
    }

    /// <summary>A round seal with an element's icon.</summary>
    public static void Element(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = look.Height / 2;
        var color = ThemeColor("element." + look.Detail);
        Filled(canvas, SKRect.Create(-1, 0.5f, box.Width + 2, box.Height + 2), round + 1, ThemeColor("ink").Alpha(0.5f));
        Filled(canvas, box, round, color.Lit(0.15f), color.Shaded(0.2f));
        Outlined(canvas, box, round, ThemeColor("cream").Alpha(0.85f), 1.5f);
        Icons.Draw(canvas, look.Detail, box.MidX, box.MidY, look.Height * 0.66f, ThemeColor("cream"), 2.2f);
    }

    /// <summary>A stone that stands on its corner. Grey while it is disabled.</summary>
    public static void Rune(SKCanvas canvas, in Look look)
    {
        var size = MathF.Min(look.Width, look.Height);
        var isOff = look.State == ControlLook.Disabled;
        var half = size * 0.36f;
        canvas.Save();
        canvas.Translate(look.Width / 2, look.Height / 2);
        canvas.RotateDegrees(45);
        var box = new SKRect(-half, -half, half, half);
        if (!isOff) Halo(canvas, box, half * 0.35f, ThemeColor("dusk").Alpha(0.7f), 7);
        DropShadow(canvas, box, half * 0.35f, "button");
        SKColor[] colors = isOff ? [ThemeColor("walnutRaised"), ThemeColor("walnut")]
            : [ThemeColor("dusk").Lit(0.1f), ThemeColor("dusk").Shaded(0.35f)];
        using (var stone = Radial(new(-half * 0.5f, 0), half * 2.2f, colors)) canvas.DrawRoundRect(box, half * 0.35f, half * 0.35f, stone);
        Outlined(canvas, box, half * 0.35f, isOff ? ThemeColor("walnutLine") : ThemeColor("shield").Lit(0.4f), 1.5f);
        canvas.Restore();
        Icons.Draw(canvas, look.Detail, look.Width / 2, look.Height / 2, size * 0.5f, isOff ? ThemeColor("creamFaint") : ThemeColor("cream"), 2.2f);
    }

    /// <summary>A wax seal on paper or on a panel's edge, with an icon. It is red to attract attention, but not if it is locked.</summary>
    public static void Seal(SKCanvas canvas, in Look look)
    {
        var size = MathF.Min(look.Width, look.Height);
        var wax = look.Or(look.Detail == "lock" ? "paint.slate" : "danger");
        canvas.Save();
        canvas.Translate(look.Width / 2, look.Height / 2);
        using (var blob = new SKPathBuilder())
        {
            for (var i = 0; i < 24; i++)
            {
                var angle = i * MathF.Tau / 24;
                var reach = size / 2 * (1 + 0.045f * MathF.Sin(angle * 5 + 1) + 0.03f * MathF.Sin(angle * 9));
                var point = new SKPoint(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach);
                if (i == 0) blob.MoveTo(point);
                else blob.LineTo(point);
            }
            blob.Close();
            using var path = blob.Detach();
            Form(canvas, path, wax, size * 0.06f);
        }
        using (var ring = Stroke(wax.Shaded(0.35f).Alpha(0.7f), size * 0.035f)) canvas.DrawCircle(0, 0, size * 0.36f, ring);
        Icons.Draw(canvas, look.Detail, 0, 0, size * 0.42f, wax.Lit(0.75f), 2.3f);
        canvas.Restore();
    }
}
