using Newtonsoft.Json;

/// <summary>A two-dimensional vector of fixed-point numbers.</summary>
[JsonConverter(typeof(FixedVector2Serializer))]
public record struct FixedVector2(FixedValue x, FixedValue y)
{
    public static readonly FixedVector2 ZERO = default;

    public FixedVector2(int x, int y) : this(new FixedValue(x), new FixedValue(y))
    {
    }

    public FixedVector2(float x, float y) : this(new FixedValue(x), new FixedValue(y))
    {
    }

    public FixedVector2(Vector2 vector) : this(vector.X, vector.Y)
    {
    }

    /// <summary>This vector on the ground plane of 3D space.</summary>
    public FixedVector3 x_y => new(x, FixedValue.ZERO, y);

    /// <summary>Returns the unit vector for an angle. The angle 0 points along y.</summary>
    public static FixedVector2 Forward(int angle) => new(FixedMath.Sin(angle), FixedMath.Cos(angle));

    [PublicAPI]
    public static FixedValue Dot(FixedVector2 lhs, FixedVector2 rhs) => lhs.x * rhs.x + lhs.y * rhs.y;

    [PublicAPI]
    public static FixedValue SqrDistance(FixedVector2 v1, FixedVector2 v2) => (v2 - v1).SqrMagnitude();

    [PublicAPI]
    public static FixedValue Distance(FixedVector2 v1, FixedVector2 v2) => (v2 - v1).Magnitude();

    public static FixedValue ComputeSqrMagnitude(FixedValue x, FixedValue y) => FixedMath.SqrMagnitude(x, y);

    public static FixedValue ComputeMagnitude(FixedValue x, FixedValue y) => FixedMath.Magnitude(x, y);

    public FixedValue SqrMagnitude() => ComputeSqrMagnitude(x, y);

    public FixedValue Magnitude() => ComputeMagnitude(x, y);

    [PublicAPI]
    public void ToZero() => this = ZERO;

    /// <summary>Normalises this vector. If it is too short to have a direction, it isn't changed.</summary>
    [PublicAPI]
    public void Normalize() => Normalize(out this);

    /// <summary>Calculates the unit vector in the same direction.</summary>
    /// <returns>False if this vector is too short to have a direction. Then <paramref name="direction"/> is this vector, unchanged.</returns>
    public bool Normalize(out FixedVector2 direction)
    {
        var hasOne = x_y.Normalize(out var onGround);
        direction = onGround.xz;
        return hasOne;
    }

    [PublicAPI]
    public FixedVector2 Spin90() => new(y, -x);

    [PublicAPI]
    public FixedVector2 Spin180() => new(-x, -y);

    [PublicAPI]
    public FixedVector2 Spin270() => new(-y, x);

    public Vector2 ToVector() => new(x.ToFloat(), y.ToFloat());

    public override int GetHashCode() => x.ToInt() * 23 + y.ToInt() * 37;

    public override string ToString() => $"({x}, {y})";

    public static FixedVector2 operator +(FixedVector2 a, FixedVector2 b) => new(a.x + b.x, a.y + b.y);
    public static FixedVector2 operator -(FixedVector2 a, FixedVector2 b) => new(a.x - b.x, a.y - b.y);
    public static FixedVector2 operator *(FixedVector2 a, FixedValue b) => new(a.x * b, a.y * b);
    public static FixedVector2 operator *(FixedVector2 a, float b) => new(a.ToVector() * b);
    public static FixedVector2 operator *(FixedValue a, FixedVector2 b) => b * a;
    public static FixedVector2 operator *(float a, FixedVector2 b) => b * a;
    public static explicit operator FixedVector2(Vector2 vector) => new(vector);
}

[PublicAPI]
public static class FixedVector2Extensions
{
    public static FixedVector3 SwizzleXYToXZ(this FixedVector2 vector) => vector.x_y;
}
