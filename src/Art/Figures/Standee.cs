namespace MORV.Art;

/// <summary>Turns any drawing into a die-cut figure with a smooth paper edge around the whole outline.</summary>
internal static class Standee
{
    /// <summary>Heroes are cut from cream paper, enemies from black paper.</summary>
    public static SKColor Edge(IFigure figure) => figure.IsFoe ? new(0x2B, 0x21, 0x26) : ThemeColors.Paper;

    /// <summary>The height from the feet to the top of an ordinary hat, in the painters' units.</summary>
    private const float FullHeight = 262;

    /// <summary>Draws a figure standing on a point, <paramref name="height"/> pixels high.</summary>
    public static void Stand(SKCanvas canvas, IFigure figure, float x, float feet, float height)
    {
        canvas.Save();
        canvas.Translate(x, feet);
        canvas.Scale(height / FullHeight);
        Draw(canvas, figure.Draw, Edge(figure));
        canvas.Restore();
    }

    private static void Draw(SKCanvas canvas, Action<SKCanvas> figure, SKColor edge, float width = 7)
    {
        // PERF: the layers are only as large as the figure, because every pixel of a layer is expensive.
        using var recorder = new SKPictureRecorder();
        var seen = canvas.LocalClipBounds;
        // What lies beyond the picture's edge still affects the blur.
        seen.Inflate(3 * width, 3 * width);
        figure(recorder.BeginRecording(seen, useRTree: true));
        using var drawing = recorder.EndRecording();
        var size = drawing.CullRect;

        // Remove glows, blur the outline, then make its faint rim opaque: this rounds the corners, as a real cutter would.
        using var solid = SKColorFilter.CreateBlendMode(edge, SKBlendMode.SrcIn);
        using var opaque = SKImageFilter.CreateColorFilter(Cover(225, 8));
        using var blur = SKImageFilter.CreateBlur(width * 0.8f, width * 0.8f, opaque);
        using var cut = SKImageFilter.CreateColorFilter(solid, SKImageFilter.CreateColorFilter(Cover(26, 20), blur));
        using var paint = new SKPaint { ImageFilter = cut };
        canvas.SaveLayer(size, paint);
        canvas.DrawPicture(drawing);
        canvas.Restore();

        // The print: the same figure with the grain of the cardboard showing through.
        canvas.SaveLayer(size, null);
        canvas.DrawPicture(drawing);
        using var tooth = new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(0.5f, 0.6f, 2, 3), BlendMode = SKBlendMode.SrcATop,
            ColorFilter = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 0.22f, 0, 0, 0, 0, 0.12f, 0, 0, 0, 0, 0.14f, 0.3f, 0, 0, 0,
                -0.1f])
        };
        canvas.DrawPaint(tooth);
        canvas.Restore();
    }

    /// <summary>Makes alpha below the threshold transparent, and above it opaque.</summary>
    private static SKColorFilter Cover(int threshold, int slope)
    {
        var alpha = new byte[256];
        var same = new byte[256];
        for (var i = 0; i < 256; i++)
        {
            alpha[i] = (byte)Math.Clamp((i - threshold) * slope, 0, 255);
            same[i] = (byte)i;
        }
        return SKColorFilter.CreateTable(alpha, same, same, same);
    }
}
