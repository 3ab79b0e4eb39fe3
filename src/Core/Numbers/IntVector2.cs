/// <summary>A position on a grid. It is mutable, but instances that belong to a template are shared and mustn't be changed.</summary>
[DataSheetObject(AllFields = true)]
public sealed class IntVector2(int x = 0, int y = 0) : SingleLineAutoProperty, IEquatable<IntVector2>
{
    private int m_x = x, m_y = y;

    public IntVector2(IntVector2? other) : this() => CopyFrom(other);

    [PublicAPI] public static IntVector2 ZERO => new(0, 0);

    [PublicAPI] public static IntVector2 ONE => new(1, 1);

    public int X => m_x;

    public int Y => m_y;

    [PublicAPI] public int MagSquared => m_x * m_x + m_y * m_y;

    public void Set(int xVal, int yVal)
    {
        m_x = xVal;
        m_y = yVal;
    }

    public void CopyFrom(IntVector2? copyFrom) => Set(copyFrom?.X ?? 0, copyFrom?.Y ?? 0);

    [PublicAPI]
    public void ClearZero() => Set(0, 0);

    [PublicAPI]
    public void ClearNegOne() => Set(-1, -1);

    public bool IsZero() => Equals(0, 0);

    [PublicAPI]
    public bool IsNegOne() => Equals(-1, -1);

    [PublicAPI]
    public void ClampTo(IntVector2 minCorner, IntVector2 maxCorner) =>
        Set(MathHelpers.Clamp(m_x, minCorner.X, maxCorner.X), MathHelpers.Clamp(m_y, minCorner.Y, maxCorner.Y));

    public bool Equals(int otherX, int otherY) => m_x == otherX && m_y == otherY;

    public bool Equals(IntVector2? other) => other is not null && Equals(other.X, other.Y);

    public override bool Equals(object? other) => Equals(other as IntVector2);

    public override int GetHashCode() => HashCode.Combine(m_x, m_y);

    public override string ToString() => $"[{m_x,2},{m_y,2}]";

    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.X - b.X, a.Y - b.Y);
    public static bool operator ==(IntVector2? a, IntVector2? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(IntVector2? a, IntVector2? b) => !(a == b);
}
