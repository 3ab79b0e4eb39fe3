using System.Globalization;
using Newtonsoft.Json;

/// <summary>A fixed-point number with 14 fraction bits. Results are the same on every machine. It overflows at 32 bits.</summary>
[JsonConverter(typeof(FixedValueSerializer))]
public record struct FixedValue : IComparable<FixedValue>
{
    public const int c_fractionBits = 14, c_underFlowBits = 7;
    [PublicAPI] public const int c_integerBits = 17;
    public const int c_one = 1 << c_fractionBits, c_fractionMask = c_one - 1;

    public static readonly FixedValue ZERO = new(0), ONE = new(1), TWO = new(2), NEGONE = new(-1), SIXTEEN = new(16);
    public static readonly FixedValue POINTFIVE = FromRawValue(8192), POINTONE = FromRawValue(1638), Epsilon = FromRawValue(1);
    public static readonly FixedValue MaxValue = FromRawValue(int.MaxValue), MinValue = FromRawValue(-int.MaxValue);
    public static readonly FixedValue MagnitudeUnderFlow = FromRawValue(1 << c_underFlowBits);
    public static readonly FixedValue Deg2Rad = FromRawValue(286), Rad2Deg = FromRawValue(938734), PI = FromRawValue(51472);

    public FixedValue(int value) => m_rawValue = value << c_fractionBits;

    /// <summary>Converts a float by adding one half and truncating, which makes -1 one step too large. Stored values rely on this.</summary>
    public FixedValue(float value) => m_rawValue = (int)(value * c_one + 0.5f);

    public int m_rawValue { get; private set; }

    public bool IsZero => m_rawValue == 0;

    public static FixedValue FromRawValue(int rawValue) => new() { m_rawValue = rawValue };

    /// <summary>Returns the integer part, rounded down.</summary>
    public int ToInt() => m_rawValue >> c_fractionBits;

    public float ToFloat() => m_rawValue / (float)c_one;

    /// <summary>Returns the fraction above the next lower integer. It is never negative: 0.75 for -0.25.</summary>
    [PublicAPI]
    public float FractionalPart() => (m_rawValue & c_fractionMask) / (float)c_one;

    [PublicAPI]
    public void ToZero() => this = ZERO;

    /// <summary>Changes this value, like <see cref="Squared"/> and <see cref="Sqrt"/>. <see cref="FixedMath"/> returns new ones.</summary>
    [PublicAPI]
    public void Abs() => this = FixedMath.Abs(this);

    [PublicAPI]
    public void Squared() => this *= this;

    [PublicAPI]
    public void Sqrt() => this = FixedMath.Sqrt(this);

    public override int GetHashCode() => ToString().GetHashCode();

    public int CompareTo(FixedValue other) => m_rawValue.CompareTo(other.m_rawValue);

    public override string ToString() => ToFloat().ToString(CultureInfo.InvariantCulture);

    public static explicit operator FixedValue(float value) => new(value);
    public static FixedValue operator +(FixedValue a, FixedValue b) => FromRawValue(a.m_rawValue + b.m_rawValue);
    public static FixedValue operator -(FixedValue a, FixedValue b) => FromRawValue(a.m_rawValue - b.m_rawValue);
    public static FixedValue operator -(FixedValue a, int b) => a - new FixedValue(b);
    public static FixedValue operator -(FixedValue a) => FromRawValue(-a.m_rawValue);
    public static FixedValue operator *(FixedValue a, FixedValue b) =>
        FromRawValue((int)((long)a.m_rawValue * b.m_rawValue >> c_fractionBits));
    public static FixedValue operator /(FixedValue a, FixedValue b) => FromRawValue((int)((long)a.m_rawValue * c_one / b.m_rawValue));
    public static FixedValue operator /(FixedValue a, int b) => FromRawValue((int)((long)a.m_rawValue / b));
    public static bool operator <(FixedValue a, FixedValue b) => a.m_rawValue < b.m_rawValue;
    public static bool operator >(FixedValue a, FixedValue b) => a.m_rawValue > b.m_rawValue;
    public static bool operator <=(FixedValue a, FixedValue b) => a.m_rawValue <= b.m_rawValue;
    public static bool operator >=(FixedValue a, FixedValue b) => a.m_rawValue >= b.m_rawValue;
}
