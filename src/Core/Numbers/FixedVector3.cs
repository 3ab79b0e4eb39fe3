using Newtonsoft.Json;

/// <summary>A three-dimensional vector of fixed-point numbers.</summary>
[JsonConverter(typeof(FixedVector3Serializer))]
public record struct FixedVector3(FixedValue x, FixedValue y, FixedValue z)
{
    public static readonly FixedVector3 ZERO = default, DOWN = new(0, -1, 0);

    public FixedVector3(int x, int y, int z) : this(new FixedValue(x), new FixedValue(y), new FixedValue(z))
    {
    }

    public FixedVector3(float x, float y, float z) : this(new FixedValue(x), new FixedValue(y), new FixedValue(z))
    {
    }

    public FixedVector3(Vector3 vector) : this(vector.X, vector.Y, vector.Z)
    {
    }

    /// <summary>This vector as seen from above.</summary>
    public FixedVector2 xz => new(x, z);

    public bool IsLarge => FixedMath.Max(FixedMath.Abs(x), FixedMath.Max(FixedMath.Abs(y), FixedMath.Abs(z))) > new FixedValue(5000);

    /// <summary>Returns the unit vector on the ground for an angle. The angle 0 points along z.</summary>
    [PublicAPI]
    public static FixedVector3 Forward(int angle) => FixedVector2.Forward(angle).x_y;

    [PublicAPI]
    public static FixedValue Dot(FixedVector3 lhs, FixedVector3 rhs) => lhs.x * rhs.x + lhs.y * rhs.y + lhs.z * rhs.z;

    [PublicAPI]
    public static FixedVector3 Cross(FixedVector3 lhs, FixedVector3 rhs) =>
        new(lhs.y * rhs.z - lhs.z * rhs.y, lhs.z * rhs.x - lhs.x * rhs.z, lhs.x * rhs.y - lhs.y * rhs.x);

    [PublicAPI]
    public static FixedValue SqrDistance(FixedVector3 v1, FixedVector3 v2) => (v2 - v1).SqrMagnitude();

    [PublicAPI]
    public static FixedValue Distance(FixedVector3 v1, FixedVector3 v2) => (v2 - v1).Magnitude();

    public FixedValue SqrMagnitude() => FixedMath.SqrMagnitude(x, y, z);

    public FixedValue Magnitude() => FixedMath.Magnitude(x, y, z);

    [PublicAPI]
    public void ToZero() => this = ZERO;

    /// <summary>Normalises this vector. If it is too short to have a direction, it isn't changed.</summary>
    [PublicAPI]
    public void Normalize() => Normalize(out this);

    /// <summary>Calculates the unit vector in the same direction.</summary>
    /// <returns>False if this vector is too short to have a direction. Then <paramref name="direction"/> is this vector, unchanged.</returns>
    public bool Normalize(out FixedVector3 direction)
    {
        var length = Magnitude();
        var hasOne = length > FixedValue.Epsilon;
        direction = hasOne
            ? new(FixedMath.SafeNormalComponent(x, length), FixedMath.SafeNormalComponent(y, length), FixedMath.SafeNormalComponent(z, length))
            : this;
        return hasOne;
    }

    [PublicAPI]
    public FixedVector3 Spin90() => new(z, y, -x);

    [PublicAPI]
    public FixedVector3 Spin180() => new(-x, y, -z);

    [PublicAPI]
    public FixedVector3 Spin270() => new(-z, y, x);

    /// <summary>Rotates the vector around the y axis. The result lies on the ground.</summary>
    [PublicAPI]
    public FixedVector3 SpinY(int yAngle)
    {
        var sin = FixedMath.Sin(yAngle);
        var cos = FixedMath.Cos(yAngle);
        return new(x * cos - z * sin, FixedValue.ZERO, z * cos + x * sin);
    }

    public Vector3 ToVector() => new(x.ToFloat(), y.ToFloat(), z.ToFloat());

    public override int GetHashCode() => ToString().GetHashCode();

    public override string ToString() => $"({x}, {y}, {z})";

    public static FixedVector3 operator +(FixedVector3 a, FixedVector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static FixedVector3 operator -(FixedVector3 a, FixedVector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static FixedVector3 operator *(FixedVector3 a, FixedValue b) => new(a.x * b, a.y * b, a.z * b);
    public static FixedVector3 operator *(FixedVector3 a, float b) => new(a.ToVector() * b);
    public static FixedVector3 operator *(FixedValue a, FixedVector3 b) => b * a;
    public static FixedVector3 operator *(float a, FixedVector3 b) => b * a;
    public static explicit operator FixedVector3(Vector3 vector) => new(vector);
}
