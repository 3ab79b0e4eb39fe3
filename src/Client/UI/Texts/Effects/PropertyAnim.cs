namespace MORV.Client;

/// <summary>One curve of a <see cref="TextAnimation"/>: which property of the letters it changes, and in which order the letters start.</summary>
public sealed class PropertyAnim : SingleLineAutoProperty
{
    /// <summary>The scale that is used instead of 0, so that a letter keeps its direction.</summary>
    private const float MIN_SCALE = 0.001f;

    public AnimProperty m_property;

    /// <summary>The value over time, in seconds.</summary>
    public Curve m_curve = new();

    /// <summary>What the curve does after its last key.</summary>
    public CurveEnd m_after;

    /// <summary>The fixed point when scaling: from 0 at the left edge or baseline to 1 at the right edge or top.</summary>
    public float m_pivot = 0.5f;

    public AnimOrder m_order;

    /// <summary>How many seconds after the first letter the last one starts.</summary>
    public float m_orderTime;

    public bool IsLooping => m_after != CurveEnd.Hold;

    public float Length => m_curve.LastTime + m_orderTime;

    /// <summary>Returns the time within a letter's own animation. Negative before it starts.</summary>
    public float AdjustTimeForOrder(float time, int position, int count)
    {
        var middle = (count - 1) / 2;
        var (turn, lastTurn) = m_order switch
        {
            AnimOrder.LR => (position, count - 1),
            AnimOrder.RL => (count - 1 - position, count - 1),
            AnimOrder.IN => (Math.Min(position, count - 1 - position), middle),
            _ => (Math.Abs(middle - position), middle),
        };

        // With an even count, one letter is one step further from the centre than the others. It must finish in time too.
        return lastTurn < 1 ? time : time - m_orderTime / lastTurn * Math.Min(turn, lastTurn);
    }

    /// <param name="basePivot">The position of the baseline, from 0 at the letter's lower edge to 1 at its upper edge.</param>
    public GlyphLook ApplyAnimation(float time, float basePivot, GlyphLook glyph)
    {
        if (m_curve.KeyCount == 0)
            return glyph;

        m_curve.After = m_after;
        var value = m_curve.At(time);
        var across = glyph.LowerRight - glyph.LowerLeft;
        var up = glyph.UpperLeft - glyph.LowerLeft;
        var growth = (value == 0 ? MIN_SCALE : value) - 1;
        var upPivot = float.Lerp(basePivot, 1, m_pivot);
        var channel = (int)(Math.Clamp(value, 0, 1) * 255) / 255f;
        return m_property switch
        {
            AnimProperty.POS_X => MoveSides(glyph, Along(across, value), Along(across, value)),
            AnimProperty.POS_Y => MoveEnds(glyph, Along(up, value), Along(up, value)),
            AnimProperty.SCALE_X => MoveSides(glyph, across * growth * -m_pivot, across * growth * (1 - m_pivot)),
            AnimProperty.SCALE_Y => MoveEnds(glyph, up * growth * -upPivot, up * growth * (1 - upPivot)),
            AnimProperty.COLOR_R => glyph with { Color = glyph.Color with { R = channel } },
            AnimProperty.COLOR_G => glyph with { Color = glyph.Color with { G = channel } },
            AnimProperty.COLOR_B => glyph with { Color = glyph.Color with { B = channel } },
            AnimProperty.COLOR_A => glyph with { Color = glyph.Color with { A = channel } },
            _ => glyph,
        };
    }

    private static Vector2 Along(Vector2 edge, float distance) => edge == Vector2.Zero ? edge : Vector2.Normalize(edge) * distance;

    private static GlyphLook MoveSides(GlyphLook glyph, Vector2 left, Vector2 right) =>
        new(glyph.LowerLeft + left, glyph.UpperLeft + left, glyph.UpperRight + right, glyph.LowerRight + right, glyph.Color);

    private static GlyphLook MoveEnds(GlyphLook glyph, Vector2 lower, Vector2 upper) =>
        new(glyph.LowerLeft + lower, glyph.UpperLeft + upper, glyph.UpperRight + upper, glyph.LowerRight + lower, glyph.Color);
}

/// <summary>The animated property. Letters are flat and can't be rotated, so POS_Z, SCALE_Z and the rotations have no effect.</summary>
public enum AnimProperty { POS_X, POS_Y, POS_Z, ROT_X, ROT_Y, ROT_Z, SCALE_X, SCALE_Y, SCALE_Z, COLOR_R, COLOR_G, COLOR_B, COLOR_A }

/// <summary>The order in which the letters start: from the left, from the right, from both ends inwards, or from the centre outwards.</summary>
public enum AnimOrder { LR, RL, IN, OUT }
