using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Small things from the writing desk and the sewing box.</summary>
internal static class Notions
{
    /// <summary>A closed letter from behind, without its wax.</summary>
    public static void Envelope(SKCanvas canvas, in Look look)
    {
        var (box, paper, width, height) = (look.Box, look.Or("paper"), look.Width, look.Height);
        var (round, depth) = (width * 0.025f, MathF.Max(1.5f, width * 0.014f));
        DropShadow(canvas, box, round, "button");
        Inside(canvas, box, round, () =>
        {
            Filled(canvas, box, 0, paper.Shaded(0.14f));
            using var pocket = Path(FormattableString.Invariant($"M0 {height} L{width / 2} {height * 0.42f} L{width} {height} Z"));
            Form(canvas, pocket, paper.Shaded(0.06f), depth);
            using var flap = Path(FormattableString.Invariant($"M0 0 H{width} L{width / 2} {height * 0.62f} Z"));
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, depth);
            using var shadow = new SKPaint { Color = Pot("ink").Alpha(0.55f), MaskFilter = blur };
            canvas.DrawPath(flap, shadow);
            Form(canvas, flap, paper, depth);
        });
    }

    /// <summary>A line around something round.</summary>
    public static void Ring(SKCanvas canvas, in Look look) => Outlined(canvas, look.Box, look.Height / 2, look.Or("lamp"), 3);
}
