/// <summary>A rectangle of grid cells between two corners, both inclusive. The corners are copied.</summary>
public sealed class IntRect(IntVector2? lowerLeft = null, IntVector2? upperRight = null) : SingleLineAutoProperty, IEquatable<IntRect>
{
    private IntVector2 m_lowerLeft = new(lowerLeft), m_upperRight = new(upperRight);

    public IntRect(IntRect other) : this(other.LowerLeft, other.UpperRight)
    {
    }

    public IntVector2 LowerLeft => m_lowerLeft;

    public IntVector2 UpperRight => m_upperRight;

    public int Width => Math.Abs(m_upperRight.X - m_lowerLeft.X) + 1;

    public int Height => Math.Abs(m_upperRight.Y - m_lowerLeft.Y) + 1;

    [PublicAPI] public IntVector2 Center => m_lowerLeft + new IntVector2(Width / 2, Height / 2);

    public void Set(IntVector2? newLowerLeft, IntVector2? newUpperRight)
    {
        m_lowerLeft = new(newLowerLeft);
        m_upperRight = new(newUpperRight);
    }

    [PublicAPI]
    public void CopyFrom(IntRect? other) => Set(other?.LowerLeft, other?.UpperRight);

    [PublicAPI]
    public void ClearZero() => Set(null, null);

    [PublicAPI]
    public bool IsZero() => m_lowerLeft.IsZero() && m_upperRight.IsZero();

    /// <summary>Swaps the coordinates of the corners if necessary, so that they match their names. The area stays the same.</summary>
    [PublicAPI]
    public void ValidateRect()
    {
        var least = new IntVector2(Math.Min(m_lowerLeft.X, m_upperRight.X), Math.Min(m_lowerLeft.Y, m_upperRight.Y));
        if (least != m_lowerLeft)
            Set(least, least + new IntVector2(Width - 1, Height - 1));
    }

    public bool Equals(IntRect? other) => m_lowerLeft == other?.LowerLeft && m_upperRight == other?.UpperRight;

    public override bool Equals(object? other) => Equals(other as IntRect);

    public override int GetHashCode() => HashCode.Combine(m_lowerLeft, m_upperRight);

    public override string ToString() => $"{m_lowerLeft} -> {m_upperRight}";

    public static bool operator ==(IntRect? a, IntRect? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(IntRect? a, IntRect? b) => !(a == b);
}
