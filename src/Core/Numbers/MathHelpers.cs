public static class MathHelpers
{
    public static bool Approximately(float a, float b) =>
        Math.Abs(b - a) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);

    /// <summary>Maps a value from one range to another. The ends of a range may be given in either order. The result isn't clamped.</summary>
    [PublicAPI]
    public static float RemapRange(float value, float inRangeMin, float inRangeMax, float outRangeMin, float outRangeMax) =>
        Math.Min(outRangeMin, outRangeMax)
        + (value - Math.Min(inRangeMin, inRangeMax)) / Math.Abs(inRangeMax - inRangeMin) * Math.Abs(outRangeMax - outRangeMin);

    /// <summary>Like <see cref="Math.Clamp(int, int, int)"/>, but doesn't throw if the minimum is larger than the maximum.</summary>
    public static T Clamp<T>(T value, T min, T max) where T : IComparable<T> =>
        value.CompareTo(min) < 0 ? min : value.CompareTo(max) <= 0 ? value : max;
}
