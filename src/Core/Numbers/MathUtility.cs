/// <summary>The geometry that the runtime lacks. Angles are degrees.</summary>
public static class MathUtility
{
    /// <summary>On the way round from <paramref name="a"/> up to <paramref name="b"/>.</summary>
    public static bool AngleBetween(float angle, float a, float b)
    {
        (angle, a, b) = (Folded(angle), Folded(a), Folded(b));
        return a < b ? a <= angle && angle <= b : angle <= b || angle >= a;

        static float Folded(float degrees) => (degrees % 360 + 360) % 360;
    }

    public static Vector3 ParallelComponent(Vector3 source, Vector3 unitBasis) => unitBasis * Vector3.Dot(source, unitBasis);

    public static Vector3 PerpendicularComponent(Vector3 source, Vector3 unitBasis) => source - ParallelComponent(source, unitBasis);

    /// <summary>Turned onto the cone around <paramref name="basis"/> where it points outside; its length stays.</summary>
    public static Vector3 LimitMaxDeviationAngle(Vector3 source, float cosineOfConeAngle, Vector3 basis)
    {
        var length = source.Length();
        if (length == 0 || Vector3.Dot(source / length, basis) >= cosineOfConeAngle)
            return source;
        var aside = Vector3.Normalize(PerpendicularComponent(source, basis));
        return (basis * cosineOfConeAngle + aside * MathF.Sqrt(1 - cosineOfConeAngle * cosineOfConeAngle)) * length;
    }

    public static float EaseInOutCubic(float time, float start, float delta, float duration)
    {
        var t = Math.Clamp(time, 0, duration) / (duration / 2);
        return start + delta / 2 * (t < 1 ? t * t * t : (t - 2) * (t - 2) * (t - 2) + 2);
    }

    public static float PointToSegmentDistance(Vector3 point, Vector3 ep0, Vector3 ep1, out Vector3 chosenPoint)
    {
        var along = ep1 - ep0;
        chosenPoint = along == Vector3.Zero ? ep0 : ep0 + along * Math.Clamp(Vector3.Dot(point - ep0, along) / along.LengthSquared(), 0, 1);
        return Vector3.Distance(point, chosenPoint);
    }
}
