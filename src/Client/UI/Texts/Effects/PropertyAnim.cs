namespace MORV.Client;

/// <summary>One curve of a <see cref="TextAnimation"/>: what it changes in a letter, and in which order the letters begin.</summary>
public sealed class PropertyAnim
{
    /// <summary>What is left of a letter at the scale 0, so that it keeps a direction.</summary>
    private const float MIN_SCALE = 0.001f;

    public AnimProperty m_property;

    /// <summary>Over seconds.</summary>
    public Curve m_curve = new();

    /// <summary>What the curve does after its last key.</summary>
    public CurveEnd m_after;

    /// <summary>What a scale works around. Across: 0 the left edge, 1 the right. Upwards: 0 the baseline, 1 the top.</summary>
    public float m_pivot = 0.5f;

    public AnimOrder m_order;

    /// <summary>The last letter begins this many seconds after the first.</summary>
    public float m_orderTime;

    public bool IsLooping => m_after != CurveEnd.Hold;

    public float Length => m_curve.LastTime + m_orderTime;

    /// <summary>The letter's own time; below 0 until its turn comes.</summary>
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

        // With an even count one letter stands a step further from the middle: it too must be done when the time is up.
        return lastTurn < 1 ? time : time - m_orderTime / lastTurn * Math.Min(turn, lastTurn);
    }

    /// <param name="basePivot">Where the baseline is, from 0 at the letter's lower edge to 1 at its upper.</param>
    public GlyphLook ApplyAnimation(float time, float basePivot, GlyphLook glyph)
    {
        if (m_curve.KeyCount == 0)
            return glyph;

        m_curve.After = m_after;
        var value = m_curve.At(time);
        var (across, up) = (glyph.LowerRight - glyph.LowerLeft, glyph.UpperLeft - glyph.LowerLeft);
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

/// <summary>Letters are flat and don't turn: the depth and the rotations do nothing.</summary>
public enum AnimProperty { POS_X, POS_Y, POS_Z, ROT_X, ROT_Y, ROT_Z, SCALE_X, SCALE_Y, SCALE_Z, COLOR_R, COLOR_G, COLOR_B, COLOR_A }

/// <summary>From the left, from the right, from both ends to the middle, from the middle outwards.</summary>
public enum AnimOrder { LR, RL, IN, OUT }
