using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Draws parts of a hero's figure or card in 2D.</summary>
internal static class FigureStyles
{
    /// <summary>The round wooden base of a figure. The box is its upper face.</summary>
    public static void Foot(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var wood = look.Or("paint.brass").Shaded(0.2f);
        var side = look.Height * 0.3f;
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, look.Width * 0.05f))
        using (var shadow = new SKPaint { Color = SKColors.Black.WithAlpha(170), MaskFilter = blur })
            canvas.DrawOval(box.Width * 0.55f, box.Height * 1.05f, box.Width * 0.56f, box.Height * 0.6f, shadow);
        using (var rim = Fill(wood.Shaded(0.45f)))
        {
            canvas.DrawOval(SKRect.Create(0, side, box.Width, box.Height), rim);
            canvas.DrawRect(0, box.MidY, box.Width, side, rim);
        }
        using (var top = Down(box, wood.Shaded(0.1f), wood.Lit(0.25f))) canvas.DrawOval(box, top);
        using var groove = Stroke(wood.Shaded(0.3f).Alpha(0.6f), 2);
        canvas.DrawOval(box.MidX, box.MidY, box.Width * 0.44f, box.Height * 0.43f, groove);
    }

    /// <summary>The dashed outline of a missing figure.</summary>
    public static void Place(SKCanvas canvas, in Look look)
    {
        using var dashes = SKPathEffect.CreateDash([7, 6], 0);
        using var line = Stroke(look.Or("brassLight"), 2);
        line.PathEffect = dashes;
        canvas.DrawRoundRect(look.Box, look.Width * 0.45f, look.Width * 0.45f, line);
    }

    /// <summary>A hanging ribbon with a notch, as a background for a level.</summary>
    public static void Ribbon(SKCanvas canvas, in Look look)
    {
        var width = look.Width;
        var height = look.Height;
        using var ribbon = Path(FormattableString.Invariant($"M0 0 H{width} V{height} L{width / 2} {height * 0.76f} L0 {height} Z"));
        Form(canvas, ribbon, look.Or("rarity.common").Shaded(0.2f), 2);
    }

    /// <summary>The frame around a card's picture, or around a selected card.</summary>
    public static void Frame(SKCanvas canvas, in Look look) => Outlined(canvas, look.Box, look.Width * 0.08f, look.Or("lamp"), 3);
}
