namespace MORV.Art;

/// <summary>Describes a guild's banner, as written in <c>content/art/banners</c>: a cloth, and the emblem sewn onto it.</summary>
/// <param name="Cloth">The name of a colour in the paint box.</param>
/// <param name="Icon">The emblem: one of the icons that screens use too.</param>
/// <param name="Tail">The shape of the cloth's lower end.</param>
internal sealed record BannerLook(string Cloth, string Icon, BannerTail Tail = BannerTail.Swallow);

internal enum BannerTail { Swallow, Point, Straight, Round }

/// <summary>Paints banners, 100 wide and 140 high around (0, 0).</summary>
internal sealed class BannerPainter(SKCanvas canvas, BannerLook look) : PainterBase(canvas)
{
    public const float WIDTH = 100, HEIGHT = 140;

    public void Draw()
    {
        var cloth = Paint(look.Cloth);
        Cut(Outline(42, -62, 60), cloth, 4);
        Canvas.Save();
        Inside(Outline(42, -62, 60), () =>
        {
            // The folds in the cloth below the rod.
            foreach (var x in (ReadOnlySpan<float>)[-26, 2, 27])
                Line($"M{x} -62 Q{x - 3} 0 {x + 2} 70", cloth.Shaded(0.35f).Alpha(0.35f), 7);
        });
        Canvas.Restore();

        using (var dashes = SKPathEffect.CreateDash([5, 4], 0))
        using (var seam = Shapes.Path(Outline(35, -52, 51)))
        using (var paint = Stroke(cloth.Lit(0.55f).Alpha(0.7f), 1.6f))
        {
            paint.PathEffect = dashes;
            Canvas.DrawPath(seam, paint);
        }

        Cut("M-23 -33 L22 -35 L24 12 L-22 13 Z", ThemeColors.Paper, 3);
        if (!Icons.Draw(Canvas, look.Icon, 0.5f, -11, 36, cloth.Mix(Ink, 0.45f), 2.4f))
            throw new InvalidDataException($"icon: there is no \"{look.Icon}\"");

        Rod("M-47 -63 H47", Paint("brass"), 7);
        foreach (var side in Sides)
            Ball(side * 46, -63, 4.5f, Paint("brass"), 2);
    }

    private string Outline(float half, float top, float bottom) => look.Tail switch
    {
        BannerTail.Swallow => $"M{-half} {top} H{half} V{bottom} L0 {bottom - 20} L{-half} {bottom} Z",
        BannerTail.Point => $"M{-half} {top} H{half} V{bottom - 22} L0 {bottom + 4} L{-half} {bottom - 22} Z",
        BannerTail.Round => $"M{-half} {top} H{half} V{bottom - half} A{half} {half} 0 0 1 {-half} {bottom - half} Z",
        _ => $"M{-half} {top} H{half} V{bottom} H{-half} Z",
    };
}
