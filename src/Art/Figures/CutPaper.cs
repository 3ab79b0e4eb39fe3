namespace MORV.Art;

/// <summary>Pictures made of layers of cut paper, each throwing a shadow on the one behind.</summary>
internal static class CutPaper
{
    public static void Layer(SKCanvas canvas, string svg, SKColor color, float shadow = 5)
    {
        using var path = Shapes.Path(svg);
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow))
        using (var under = new SKPaint { Color = new SKColor(0x12, 0x08, 0x12, 130), IsAntialias = true, MaskFilter = blur })
        {
            canvas.Save();
            canvas.Translate(shadow * 0.3f, -shadow * 0.5f);
            canvas.DrawPath(path, under);
            canvas.Restore();
        }
        Form(canvas, path, color, 2);
    }

    /// <summary>Draws the small landscape behind a hero: a sky in the element's colour, a disc and two hills.</summary>
    public static void Landscape(SKCanvas canvas, SKRect box, string element)
    {
        var c = ThemeColors.Element(element);
        canvas.Save();
        canvas.ClipRect(box, SKClipOperation.Intersect, true);
        using (var sky = Down(box, c.Shaded(0.42f), c.Lit(0.32f))) canvas.DrawRect(box, sky);
        float w = box.Width, h = box.Height;
        canvas.Translate(box.Left, box.Top);
        using (var g = Glow(new(w * 0.5f, h * 0.42f), w * 0.62f, SKColors.White.Mix(c, 0.3f).Alpha(0.6f)))
            canvas.DrawCircle(w * 0.5f, h * 0.42f, w * 0.62f, g);
        Layer(canvas, $"M{-w * 0.1f} {h * 0.66f} L{w * 0.12f} {h * 0.5f} L{w * 0.25f} {h * 0.62f} L{w * 0.42f} {h * 0.46f} "
            + $"L{w * 0.66f} {h * 0.64f} L{w * 0.84f} {h * 0.48f} L{w * 1.1f} {h * 0.7f} V{h * 1.1f} H{-w * 0.1f} Z",
            c.Shaded(0.22f), 3);
        Layer(canvas, $"M{-w * 0.1f} {h * 0.82f} Q{w * 0.3f} {h * 0.68f} {w * 0.6f} {h * 0.8f} "
            + $"T{w * 1.1f} {h * 0.76f} V{h * 1.1f} H{-w * 0.1f} Z",
            c.Shaded(0.45f), 3);
        canvas.Restore();
    }
}
