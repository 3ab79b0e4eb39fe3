namespace MORV.Client;

/// <summary>Arranges the letters on a circle whose topmost point is the label's pivot.</summary>
public sealed class RichTextCircleModifier : RichTextModifier
{
    [FromLayout] private readonly float m_radius = 50;

    /// <summary>An additional distance from the centre.</summary>
    [FromLayout] private readonly float m_offset;

    /// <summary>1 to rotate the letters along the circle, 0 to keep them upright.</summary>
    [FromLayout] private readonly float m_applyNormal = 1;

    public override void ApplyModifier()
    {
        ForceMeshUpdate();
        if (m_radius <= 0)
            return;

        TransformGlyphs((glyph, _) =>
        {
            var angle = -(glyph.LowerLeft.X + glyph.LowerRight.X) / 2 / m_radius;
            return PlaceGlyph(glyph, OnCircle(glyph.LowerLeft, angle), OnCircle(glyph.LowerRight, angle), angle * m_applyNormal);
        });
    }

    private Vector2 OnCircle(Vector2 corner, float letterAngle) =>
        new Vector2(0, -m_radius) + Turn(new(0, m_radius), -corner.X / m_radius) + Turn(new(0, corner.Y + m_offset), letterAngle);
}
