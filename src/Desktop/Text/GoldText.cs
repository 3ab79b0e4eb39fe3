using Engine;
using SkiaSharp;

namespace Desktop.Text;

/// <summary>Draws golden letters for the game's name and for messages of victory. Only meant for one text per screen.</summary>
internal sealed class GoldText : IDisposable
{
    private static readonly Color sm_white = new(1, 1, 1), sm_side = new(0.48f, 0.26f, 0.11f), sm_shade = new(0, 0, 0, 0.86f);

    private readonly SKPaint m_leaf = new() { IsAntialias = true }, m_side = new() { IsAntialias = true }, m_shade = new() { IsAntialias = true };
    private float m_height;

    /// <param name="height">The height of the whole text.</param>
    /// <param name="drawLetters">Called for the shadow, the side and the golden face, with the paint and the colour of each.</param>
    public void Draw<T>(SKCanvas canvas, float height, float opacity, T letters, Action<T, SKPaint, Color> drawLetters)
    {
        if (m_height != height) Prepare(height);
        DrawLayer(m_shade, sm_shade, height * 0.05f);
        DrawLayer(m_side, sm_side, height * 0.03f);
        DrawLayer(m_leaf, sm_white, 0);

        void DrawLayer(SKPaint paint, Color color, float lower)
        {
            canvas.Translate(0, lower);
            drawLetters(letters, paint, color with { A = color.A * opacity });
            canvas.Translate(0, -lower);
        }
    }

    public void Dispose()
    {
        m_leaf.Dispose();
        m_side.Dispose();
        m_shade.Dispose();
    }

    private void Prepare(float height)
    {
        m_height = height;
        using var leaf = SKShader.CreateLinearGradient(new(0, height * 0.1f), new(0, height * 0.92f),
            [new SKColor(0xFF, 0xF6, 0xDE), new SKColor(0xFF, 0xDF, 0x9E), new SKColor(0xF0, 0xA4, 0x45)], [0, 0.55f, 1], SKShaderTileMode.Clamp);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * 0.07f);
        m_leaf.Shader = leaf;
        m_shade.MaskFilter = soft;
    }
}
