namespace MORV.Client;

/// <summary>Raises the letters along a curve, which is evaluated from 0 at the left end of the text to 1 at the right.</summary>
public sealed class RichTextCurveModifier : RichTextModifier
{
    /// <summary>The distance between the two points of the curve that determine its slope.</summary>
    private const float STEP = 0.0001f;

    [FromLayout] private readonly Curve m_curve = new();

    /// <summary>The width that the curve spans, centred on the label's pivot. 0 for the width of the text.</summary>
    [FromLayout] private readonly float m_fixedWidth;

    /// <summary>1 to rotate the letters along the curve, 0 to keep them upright.</summary>
    [FromLayout] private readonly float m_applyNormal = 1;

    public override void ApplyModifier()
    {
        ForceMeshUpdate();
        var letters = Label?.Layout.Characters.Where(character => character.IsVisible).Select(character => character.Area).ToList();
        if (letters is not { Count: > 0 } || m_curve.KeyCount == 0)
            return;

        var left = m_fixedWidth != 0 ? -m_fixedWidth / 2 : letters.Min(area => area.X);
        var width = m_fixedWidth != 0 ? m_fixedWidth : letters.Max(area => area.X + area.Width) - left;
        if (width == 0)
            return;

        TransformGlyphs((glyph, character) =>
        {
            var foot = new Vector2((glyph.LowerLeft.X + glyph.LowerRight.X) / 2, character.Baseline);
            var along = (foot.X - left) / width;
            var height = m_curve.At(along);
            var angle = MathF.Atan2(m_curve.At(along + STEP) - height, width * STEP);

            Vector2 Lifted(Vector2 corner) => foot + new Vector2(0, height) + Turn(corner - foot, angle);
            return PlaceGlyph(glyph, Lifted(glyph.LowerLeft), Lifted(glyph.LowerRight), angle * m_applyNormal);
        });
    }
}
