namespace Engine;

/// <summary>Converts between rotations and angles in degrees, which are applied about z, then x, then y.</summary>
internal static class Rotations
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion From(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);

    /// <returns>Angles from 0 to below 360.</returns>
    public static Vector3 AnglesOf(Quaternion q)
    {
        var sine = 2 * (q.W * q.X - q.Y * q.Z);
        float x, y, z;
        if (Math.Abs(sine) > 0.99999f)
        {
            // Looking straight up or down, y and z rotate about the same axis, so all of the rotation is assigned to y.
            x = MathF.CopySign(MathF.PI / 2, sine);
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sine);
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Round(x), Round(y), Round(z));
    }

    /// <summary>Returns the rotation that makes forward point in this direction, and up as far upwards as possible.</summary>
    public static Quaternion Towards(Vector3 direction)
    {
        var flat = new Vector2(direction.X, direction.Z).Length();
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), MathF.Atan2(-direction.Y, flat), 0);
    }

    private static float Round(float radians)
    {
        var degrees = radians / Degree;
        if (degrees < 0)
            degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }
}
