namespace MORV.Art;

/// <summary>The colours of a die.</summary>
internal sealed record DieStyle(SKColor Body, SKColor Mark)
{
    /// <param name="name">One of the theme's dice, such as "bone" or "attack", or one of its board dice, such as "amber".</param>
    public static DieStyle Of(string name)
    {
        var section = ThemeColors.Names("dice").Contains(name) ? "dice" : "boardDice";
        return new(ThemeColors.Of($"{section}.{name}.body"), ThemeColors.Of($"{section}.{name}.mark"));
    }
}

/// <summary>Dice faces, flat for textures and slots, and a small drawn die for icons.</summary>
internal static class DicePainter
{
    /// <summary>Draws a face from 0 to size. It shows a number, an icon by name, or nothing ("blank").</summary>
    public static void Face(SKCanvas canvas, float size, string face, DieStyle style, bool edge = true)
    {
        using (var body = Radial(new(size * 0.4f, size * 0.35f), size * 0.9f,
            [style.Body.Lit(0.1f), style.Body, style.Body.Shaded(0.1f)], [0, 0.6f, 1]))
            canvas.DrawRect(0, 0, size, size, body);
        if (edge)
            using (var line = Stroke(style.Mark.Alpha(0.22f), size * 0.02f))
                canvas.DrawRoundRect(size * 0.09f, size * 0.09f, size * 0.82f, size * 0.82f, size * 0.14f, size * 0.14f, line);
        if (!int.TryParse(face, out var count)) Icons.Draw(canvas, face, size / 2, size / 2, size * 0.64f, style.Mark, 2.5f);
        else if (count <= 6) Pips(canvas, size, count, style);
        else Numeral(canvas, size, face, style.Mark);
    }

    /// <summary>Draws a face in black on white, slightly blurred. The darker a point is, the deeper it is engraved.</summary>
    public static void DrawDepthMap(SKCanvas canvas, float size, string face)
    {
        using var soft = SKImageFilter.CreateBlur(size * 0.018f, size * 0.018f, SKShaderTileMode.Clamp, null,
            SKRect.Create(size, size));
        // Turn the faint shading of the face white, so that only the marks are engraved.
        using var contrast = SKColorFilter.CreateColorMatrix([0, 9, 0, 0, -5.5f, 0, 9, 0, 0, -5.5f, 0, 9, 0, 0, -5.5f, 0, 0, 0, 0,
            1]);
        using var layer = new SKPaint { ImageFilter = SKImageFilter.CreateCompose(soft,
            SKImageFilter.CreateColorFilter(contrast)) };
        canvas.SaveLayer(layer);
        Face(canvas, size, face, new(SKColors.White, SKColors.Black), false);
        canvas.Restore();
    }

    private static void Numeral(SKCanvas canvas, float size, string number, SKColor color)
    {
        using var family = SKTypeface.FromFamilyName("Lato", SKFontStyleWeight.Black, SKFontStyleWidth.Normal,
            SKFontStyleSlant.Upright);
        using var font = new SKFont(family, size * 0.56f);
        using var ink = Fill(color);
        canvas.DrawText(number, size / 2, size * 0.7f, SKTextAlign.Center, font, ink);
    }

    private static void Pips(SKCanvas canvas, float size, int count, DieStyle style)
    {
        (int X, int Y)[] spots = count switch
        {
            1 => [(0, 0)],
            2 => [(-1, -1), (1, 1)],
            3 => [(-1, -1), (0, 0), (1, 1)],
            4 => [(-1, -1), (1, -1), (-1, 1), (1, 1)],
            5 => [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
            _ => [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)]
        };
        foreach (var (x, y) in spots)
        {
            float cx = size / 2 + x * size * 0.235f, cy = size / 2 + y * size * 0.235f, r = size * (count == 1 ? 0.13f : 0.088f);
            using var rim = Fill(style.Body.Lit(0.5f).Alpha(0.6f));
            canvas.DrawCircle(cx + size * 0.008f, cy + size * 0.012f, r, rim);
            using var pip = Fill(count == 1 && style == DieStyle.Of("bone") ? ThemeColors.Danger : style.Mark);
            canvas.DrawCircle(cx, cy, r, pip);
        }
    }

    /// <summary>Draws one flat face in a rounded slot, for dice lists and skill buttons.</summary>
    public static void Slot(SKCanvas canvas, float size, string face, DieStyle style)
    {
        canvas.Save();
        using (var under = Fill(style.Body.Shaded(0.6f)))
            canvas.DrawRoundRect(0, size * 0.06f, size, size, size * 0.2f, size * 0.2f, under);
        using var round = new SKRoundRect(new SKRect(0, 0, size, size), size * 0.2f);
        canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
        Face(canvas, size, face, style, false);
        using (var shine = Down(new SKRect(0, 0, size, size * 0.5f), SKColors.White.WithAlpha(50), SKColors.White.WithAlpha(0)))
            canvas.DrawRect(0, 0, size, size * 0.5f, shine);
        canvas.Restore();
    }

    /// <summary>Draws a die seen from above one corner, for icons and currencies.</summary>
    public static void Small(SKCanvas canvas, float cx, float cy, float size, DieStyle style, DieStyle leftStyle, string top, string left,
        string right)
    {
        float w = size * 0.43f, h = size * 0.25f, d = size * 0.46f;
        void Side(SKMatrix m, DieStyle style, string face, float shade)
        {
            canvas.Save();
            canvas.Concat(m);
            using var round = new SKRoundRect(new SKRect(0, 0, 100, 100), 12);
            canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
            Face(canvas, 100, face, style with { Body = shade > 0 ? style.Body.Shaded(shade) : style.Body.Lit(0.15f) }, false);
            canvas.Restore();
        }
        using var back = Shapes.Path($"M{cx - w * 0.9f} {cy - h * 0.9f} L{cx} {cy - 2 * h + 1} L{cx + w * 0.9f} {cy - h * 0.9f} "
            + $"L{cx + w * 0.9f} {cy + d - h * 1.05f} L{cx} {cy + d - 1} L{cx - w * 0.9f} {cy + d - h * 1.05f} Z");
        using (var fill = Fill(style.Body.Shaded(0.12f))) canvas.DrawPath(back, fill);
        Side(new SKMatrix(w / 100, w / 100, cx - w, -h / 100, h / 100, cy - h, 0, 0, 1), style, top, 0);
        Side(new SKMatrix(w / 100, 0, cx - w, h / 100, d / 100, cy - h, 0, 0, 1), leftStyle, left, 0.12f);
        Side(new SKMatrix(w / 100, 0, cx, -h / 100, d / 100, cy, 0, 0, 1), style, right, 0.34f);
    }
}
