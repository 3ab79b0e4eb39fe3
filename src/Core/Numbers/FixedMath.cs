using static FixedValue;

/// <summary>Functions for fixed-point numbers. Angles are integers, with 4,096 steps in a full circle.</summary>
public static class FixedMath
{
    public const int c_divsPerCircle = 4096, c_halfCircle = 2048, c_quarterCircle = 1024;
    private const int ATAN2_SIZE = 128;

    public static readonly FixedValue THREESIXTY = new(360), DIVS_PER_CIRCLE = new(c_divsPerCircle);
    public static readonly FixedValue HALF_CIRCLE = new(c_halfCircle), QUARTER_CIRCLE = new(c_quarterCircle);

    private static readonly FixedValue sm_atan2Edge = new(ATAN2_SIZE - 1);

    private static readonly FixedValue[] sm_sines =
        [.. Enumerable.Range(0, c_divsPerCircle).Select(angle => new FixedValue((float)Math.Sin(angle * Math.PI / c_halfCircle)))];

    private static readonly int[] sm_arcTangents =
    [
        .. Enumerable.Range(0, ATAN2_SIZE * ATAN2_SIZE)
            .Select(cell => (int)(Math.Atan2(cell / ATAN2_SIZE, cell % ATAN2_SIZE) * c_divsPerCircle / Math.Tau)),
    ];

    public static FixedValue Abs(FixedValue value) => value < ZERO ? -value : value;

    [PublicAPI]
    public static FixedValue Sign(FixedValue value) => new(Math.Sign(value.m_rawValue));

    public static FixedValue Clamp(FixedValue value, FixedValue min, FixedValue max) => value < min ? min : Min(value, max);

    public static FixedValue Min(FixedValue lhs, FixedValue rhs) => lhs < rhs ? lhs : rhs;

    public static FixedValue Max(FixedValue lhs, FixedValue rhs) => lhs > rhs ? lhs : rhs;

    [PublicAPI]
    public static FixedValue Lerp(FixedValue lhs, FixedValue rhs, FixedValue t)
    {
        t = Clamp(t, ZERO, ONE);
        return lhs * (ONE - t) + rhs * t;
    }

    /// <summary>Rounds to the nearest integer. Halves are rounded up.</summary>
    [PublicAPI]
    public static FixedValue Round(FixedValue value) => Floor(value + POINTFIVE);

    public static FixedValue Floor(FixedValue value) => FromRawValue(value.m_rawValue & ~c_fractionMask);

    [PublicAPI]
    public static FixedValue Ceiling(FixedValue value) => Floor(value + FromRawValue(c_fractionMask));

    /// <summary>Returns the square root, rounded down. A double holds the 45 bits exactly, and its square root is the same on all machines.</summary>
    public static FixedValue Sqrt(FixedValue value) => value < ZERO
        ? throw new ArgumentOutOfRangeException(nameof(value), "Square roots of negative numbers not supported!")
        : FromRawValue((int)Math.Sqrt((double)value.m_rawValue * c_one));

    [PublicAPI]
    public static FixedValue Log2(FixedValue value)
    {
        if (value.IsZero)
            return MinValue;
        ulong z = (uint)value.m_rawValue;
        var result = 0;
        for (; z < c_one; z <<= 1)
            result -= c_one;
        for (; z >= 2 * c_one; z >>= 1)
            result += c_one;
        // Each squaring yields the next bit of the logarithm.
        for (var bit = c_one / 2; bit > 0; bit >>= 1)
        {
            z = z * z >> c_fractionBits;
            if (z >= 2 * c_one)
            {
                z = z >> 1;
                result = result + bit;
            }
        }
        return FromRawValue(result);
    }

    public static FixedValue Sin(int angle) => sm_sines[angle & (c_divsPerCircle - 1)];

    public static FixedValue Cos(int angle) => Sin(angle + c_quarterCircle);

    /// <summary>Returns an angle from 1,024 to 3,072, the range in which the sine falls: 2,048 for 0. Returns 0 for values outside -1 to 1.</summary>
    public static int Asin(FixedValue value)
    {
        if (value < NEGONE || value > ONE)
            return 0;
        int low = 3 * c_quarterCircle, high = c_quarterCircle, middle = 0;
        while (high != low)
        {
            middle = (low + high) / 2;
            if (sm_sines[middle] < value)
                low = middle;
            else if (sm_sines[middle] == value || high == middle)
                break;
            else
                high = middle;
        }
        return middle;
    }

    [PublicAPI]
    public static int Acos(FixedValue value) => Math.Max(0, Asin(value) - c_quarterCircle);

    /// <summary>Returns an angle from -2,048 to 2,048.</summary>
    [PublicAPI]
    public static int Atan2(FixedValue y, FixedValue x)
    {
        if (x.IsZero && y.IsZero)
            return 0;
        var offset = x < ZERO ? -c_halfCircle : 0;
        var sign = x < ZERO == y < ZERO ? 1 : -1;
        x = Abs(x);
        y = Abs(y);
        var scale = ONE / Max(Max(x, y) * (ONE / sm_atan2Edge), Epsilon);
        return sign * (offset + sm_arcTangents[Cell(y) * ATAN2_SIZE + Cell(x)]);

        int Cell(FixedValue side) => Clamp(side * scale, ZERO, sm_atan2Edge).ToInt();
    }

    /// <summary>Returns the difference in the shorter direction.</summary>
    [PublicAPI]
    public static int DeltaAngle(int angle1, int angle2) => (angle2 - angle1) switch
    {
        > c_halfCircle and var delta => delta - c_divsPerCircle,
        < -c_halfCircle and var delta => delta + c_divsPerCircle,
        var delta => delta,
    };

    [PublicAPI]
    public static float ToDeg(int angle) => angle * 360f / c_divsPerCircle;

    [PublicAPI]
    public static int ToFixedAngle(float degrees) => (int)(degrees / 360 * c_divsPerCircle);

    /// <summary>Converts degrees. Uses 64 bits, because otherwise the product would overflow from 32 degrees.</summary>
    [PublicAPI]
    public static int ToFixedAngle(FixedValue degrees) => (int)((long)degrees.m_rawValue * c_divsPerCircle / 360 >> c_fractionBits);

    public static FixedValue SafeNormalComponent(FixedValue componentValue, FixedValue magnitude) =>
        Abs(componentValue) >= magnitude * MagnitudeUnderFlow ? componentValue / magnitude : ZERO;

    internal static FixedValue SqrMagnitude(params ReadOnlySpan<FixedValue> components) =>
        TinyMagnitude(components) ?? FromRawValue((int)Math.Min(SumOfSquares(components), int.MaxValue));

    internal static FixedValue Magnitude(params ReadOnlySpan<FixedValue> components) => TinyMagnitude(components) ?? SumOfSquares(components) switch
    {
        >= 1L << 39 => MaxValue,
        <= int.MaxValue and var sum => Sqrt(FromRawValue((int)sum)),
        var sum => Sqrt(FromRawValue((int)(sum >> 8))) * SIXTEEN,
    };

    /// <summary>Returns the magnitude if all components are so small that their squares would be 0, otherwise null.</summary>
    private static FixedValue? TinyMagnitude(ReadOnlySpan<FixedValue> components)
    {
        var largest = ZERO;
        foreach (var component in components)
            largest = Max(largest, Abs(component));
        return largest < MagnitudeUnderFlow ? Min(largest, Epsilon) : null;
    }

    private static long SumOfSquares(ReadOnlySpan<FixedValue> components)
    {
        long sum = 0;
        foreach (var component in components)
            sum += (long)component.m_rawValue * component.m_rawValue >> c_fractionBits;
        return sum;
    }
}
