/// <summary>A place on a grid.</summary>
public readonly record struct IntVector2
{
    public static readonly IntVector2 ZERO = new(0, 0), ONE = new(1, 1);

    private readonly int m_x, m_y;

    public IntVector2(int x, int y) => (m_x, m_y) = (x, y);

    public int X => m_x;

    public int Y => m_y;

    public int MagSquared => m_x * m_x + m_y * m_y;

    public bool IsZero() => this == ZERO;

    public bool IsNegOne() => m_x == -1 && m_y == -1;

    public IntVector2 ClampTo(IntVector2 minCorner, IntVector2 maxCorner) =>
        new(MathHelpers.Clamp(m_x, minCorner.X, maxCorner.X), MathHelpers.Clamp(m_y, minCorner.Y, maxCorner.Y));

    public override string ToString() => $"[{m_x,2},{m_y,2}]";

    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.X - b.X, a.Y - b.Y);
}

/// <summary>The places of a grid between two corners, both included.</summary>
public readonly record struct IntRect
{
    private readonly IntVector2 m_lowerLeft, m_upperRight;

    public IntRect(IntVector2 lowerLeft, IntVector2 upperRight) => (m_lowerLeft, m_upperRight) = (lowerLeft, upperRight);

    public IntVector2 LowerLeft => m_lowerLeft;

    public IntVector2 UpperRight => m_upperRight;

    public int Width => Math.Abs(m_upperRight.X - m_lowerLeft.X) + 1;

    public int Height => Math.Abs(m_upperRight.Y - m_lowerLeft.Y) + 1;

    public IntVector2 Center => m_lowerLeft + new IntVector2(Width / 2, Height / 2);

    public bool IsZero() => this == default;

    /// <summary>The same area, with its corners where their names say.</summary>
    public IntRect ValidateRect()
    {
        var least = new IntVector2(Math.Min(m_lowerLeft.X, m_upperRight.X), Math.Min(m_lowerLeft.Y, m_upperRight.Y));
        return new(least, least + new IntVector2(Width - 1, Height - 1));
    }

    public override string ToString() => $"{m_lowerLeft} -> {m_upperRight}";
}
