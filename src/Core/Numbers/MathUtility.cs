/// <summary>Additional geometry functions. Angles are in degrees.</summary>
[PublicAPI]
public static class MathUtility
{
    /// <summary>-1 below the interval, 1 above it, 0 inside.</summary>
    public static int IntervalComparison(float x, float lowerBound, float upperBound) => x < lowerBound ? -1 : x > upperBound ? 1 : 0;

    public static float CosFromDegrees(float angle) => MathF.Cos(float.DegreesToRadians(angle));

    public static float DegreesFromCos(float cos) => float.RadiansToDegrees(MathF.Acos(cos));

    /// <summary>Whether an angle lies between <paramref name="a"/> and <paramref name="b"/>, going upwards from <paramref name="a"/>.</summary>
    public static bool AngleBetween(float angle, float a, float b)
    {
        angle = Folded(angle);
        a = Folded(a);
        b = Folded(b);
        return a < b ? a <= angle && angle <= b : angle <= b || angle >= a;

        static float Folded(float degrees) => (degrees % 360 + 360) % 360;
    }

    /// <summary>Whether an angle deviates from 0 by at most <paramref name="deviation"/>, in either direction. Always true for exactly 180.</summary>
    public static bool AngleInRange(float angle, float deviation) => angle > 180 ? angle >= 360 - deviation : angle == 180 || angle <= deviation;

    public static Vector3 ParallelComponent(Vector3 source, Vector3 unitBasis) => unitBasis * Vector3.Dot(source, unitBasis);

    public static Vector3 PerpendicularComponent(Vector3 source, Vector3 unitBasis) => source - ParallelComponent(source, unitBasis);

    /// <summary>Keeps a vector inside the cone around <paramref name="basis"/>, by rotating it if necessary.</summary>
    public static Vector3 LimitMaxDeviationAngle(Vector3 source, float cosineOfConeAngle, Vector3 basis) =>
        VecLimitDeviationAngleUtility(insideOrOutside: true, source, cosineOfConeAngle, basis);

    /// <param name="insideOrOutside">True to keep the vector inside the cone, false to keep it outside.</param>
    public static Vector3 VecLimitDeviationAngleUtility(bool insideOrOutside, Vector3 source, float cosineOfConeAngle, Vector3 basis)
    {
        var length = source.Length();
        if (length == 0)
            return source;
        var cosine = Vector3.Dot(source / length, basis);
        if (insideOrOutside ? cosine >= cosineOfConeAngle : cosine <= cosineOfConeAngle)
            return source;
        var aside = PerpendicularComponent(source, basis);
        aside = aside == Vector3.Zero ? aside : Vector3.Normalize(aside);
        return (basis * cosineOfConeAngle + aside * MathF.Sqrt(1 - cosineOfConeAngle * cosineOfConeAngle)) * length;
    }

    public static Vector3 RandomUnitVectorOnXZPlane(RandomGenerator rng)
    {
        var (sin, cos) = MathF.SinCos((float)rng.NextDouble() * MathF.Tau);
        return new(sin, 0, cos);
    }

    /// <param name="smoothRate">0 to keep the old value, 1 to use the new one.</param>
    public static float BlendIntoAccumulator(float smoothRate, float newValue, float smoothedAccumulator) =>
        float.Lerp(smoothedAccumulator, newValue, Math.Clamp(smoothRate, 0, 1));

    public static Vector3 BlendIntoAccumulator(float smoothRate, Vector3 newValue, Vector3 smoothedAccumulator) =>
        Vector3.Lerp(smoothedAccumulator, newValue, Math.Clamp(smoothRate, 0, 1));

    /// <summary>Moves a point that has left the sphere to the opposite side.</summary>
    public static Vector3 SphericalWrapAround(Vector3 source, Vector3 center, float radius)
    {
        var distance = Vector3.Distance(source, center);
        return distance > radius ? source - (source - center) / distance * radius * 2 : source;
    }

    public static float EaseInOutCubic(float time, float start, float delta, float duration)
    {
        var t = Math.Clamp(time, 0, duration) / (duration / 2);
        return start + delta / 2 * (t < 1 ? t * t * t : (t - 2) * (t - 2) * (t - 2) + 2);
    }

    public static Vector3 EaseInOutCubic(float time, Vector3 start, Vector3 delta, float duration) =>
        start + delta * EaseInOutCubic(time, 0, 1, duration);

    public static float PointToSegmentDistance(Vector3 point, Vector3 ep0, Vector3 ep1, out Vector3 chosenPoint) =>
        PointToSegmentDistance(point, ep0, ep1, out chosenPoint, out _);

    /// <param name="segmentProjection">The distance of the chosen point from <paramref name="ep0"/>.</param>
    public static float PointToSegmentDistance(Vector3 point, Vector3 ep0, Vector3 ep1, out Vector3 chosenPoint, out float segmentProjection)
    {
        var along = ep1 - ep0;
        chosenPoint = along == Vector3.Zero ? ep0 : ep0 + along * Math.Clamp(Vector3.Dot(point - ep0, along) / along.LengthSquared(), 0, 1);
        segmentProjection = Vector3.Distance(ep0, chosenPoint);
        return Vector3.Distance(point, chosenPoint);
    }

    public static float PointToSegmentDistanceSqr(Vector3 point, Vector3 endPointLHS, Vector3 endPointRHS, out float segmentProjection)
    {
        PointToSegmentDistance(point, endPointLHS, endPointRHS, out var chosenPoint, out segmentProjection);
        return Vector3.DistanceSquared(point, chosenPoint);
    }
}
