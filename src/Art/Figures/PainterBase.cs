namespace MORV.Art;

/// <summary>The basic strokes from which all figures are drawn. Paths are written as SVG.</summary>
internal abstract class PainterBase(SKCanvas canvas)
{
    protected readonly SKCanvas Canvas = canvas;

    /// <summary>Left and right, for everything that is drawn in pairs.</summary>
    protected static readonly int[] Sides = [-1, 1];

    protected static readonly SKColor Ink = ThemeColors.Ink, White = SKColors.White;

    protected static SKColor Paint(string name) => ThemeColors.Paint(name);

    /// <summary>Draws a cut-paper form. <paramref name="depth"/> is the width of its shaded side.</summary>
    protected void Cut(string svg, SKColor color, float depth = 5)
    {
        using var path = Shapes.Path(svg);
        Form(Canvas, path, color, depth);
    }

    protected void Line(string svg, SKColor color, float width)
    {
        using var path = Shapes.Path(svg);
        using var paint = Stroke(color, width);
        Canvas.DrawPath(path, paint);
    }

    /// <summary>Draws a round bar with a lit edge: poles, wires, tails.</summary>
    protected void Rod(string svg, SKColor color, float width)
    {
        Line(svg, color.Shaded(0.28f), width);
        Canvas.Save();
        Canvas.Translate(-width * 0.14f, -width * 0.1f);
        Line(svg, color.Lit(0.12f), width * 0.5f);
        Canvas.Restore();
    }

    /// <summary>Draws a thick line with round ends, lit like every other form: arms, fingers, tails.</summary>
    protected void Limb(string svg, SKColor color, float width, float depth = 5)
    {
        using var line = Shapes.Path(svg);
        using var paint = Stroke(color, width);
        using var path = paint.GetFillPath(line);
        Form(Canvas, path, color, depth);
    }

    protected void Dot(float x, float y, float rx, float ry, SKColor color)
    {
        using var paint = Fill(color);
        Canvas.DrawOval(x, y, rx, ry, paint);
    }

    protected void Ball(float x, float y, float r, SKColor color, float depth = 4) =>
        Cut($"M{x} {y - r} a{r} {r} 0 1 0 0.1 0 Z", color, depth);

    /// <summary>Draws two boots with the toes pointing outwards.</summary>
    protected void Boots(float spread, SKColor color, float width = 28, float height = 24)
    {
        foreach (var k in Sides)
            Cut($"M{k * (spread - width / 2)} {-height} H{k * (spread + width / 2)} V{-height * 0.6f} "
                + $"Q{k * (spread + width * 0.95f)} {-height * 0.45f} {k * (spread + width * 0.92f)} 0 "
                + $"H{k * (spread - width / 2)} Z",
                color, 4);
    }

    protected void Shine(float x, float y, float r, SKColor color)
    {
        using var paint = Glow(new(x, y), r, color);
        Canvas.DrawCircle(x, y, r, paint);
    }

    /// <summary>Draws something with its origin moved to (x, y), turned and scaled.</summary>
    protected void At(float x, float y, float degrees, Action draw, float scale = 1)
    {
        Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.RotateDegrees(degrees);
        Canvas.Scale(scale);
        draw();
        Canvas.Restore();
    }

    /// <summary>Clips a drawing to the path.</summary>
    protected void Inside(string svg, Action draw)
    {
        using var path = Shapes.Path(svg);
        Canvas.Save();
        Canvas.ClipPath(path, SKClipOperation.Intersect, true);
        draw();
        Canvas.Restore();
    }
}
