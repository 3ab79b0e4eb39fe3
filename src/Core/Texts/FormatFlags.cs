using System.Globalization;

/// <summary>The number format that a text specifies, as in <c>%t$AMT$</c> or <c>%+.1$PCT$</c>.</summary>
/// <param name="Letters">t: digit groups, -: left-aligned, 0: padded with zeros, +: with sign, a: without sign, z: no trailing zeros.</param>
/// <param name="Precision">The number of decimals. Doesn't apply to integers.</param>
public sealed record FormatFlags(string Letters = "", int Width = 0, int Precision = 2)
{
    public static readonly FormatFlags Default = new();

    /// <summary>The flags, in the order of their letters in the indexer below.</summary>
    public enum Flags { Grouping, LeftJust, ZeroFill, ShowPositive, Absolute, TrimTrailingZero }

    public bool this[Flags flag] => Letters.Contains("t-0+az"[(int)flag]);

    public string Apply(double value) => Write(Math.Abs(value), value < 0, Precision);

    public string ApplyWhole(decimal value) => Write(Math.Abs(value), value < 0, 0);

    private string Write(IFormattable size, bool isNegative, int decimals)
    {
        var numbers = Locale.Instance.NumberFormat;
        var format = this[Flags.ShowPositive] ? "0." + new string('0', decimals)
            : (this[Flags.Grouping] ? "N" : "F") + decimals.ToString(CultureInfo.InvariantCulture);
        var digits = size.ToString(format, numbers);
        if (this[Flags.TrimTrailingZero] && decimals > 0)
            digits = digits.TrimEnd('0').TrimEnd(numbers.NumberDecimalSeparator.ToCharArray());

        // If the number is rounded to zero, it has no minus sign.
        var isBelowZero = isNegative && !this[Flags.Absolute] && (digits.AsSpan().ContainsAnyInRange('1', '9') || !digits.Contains('0'));
        var sign = isBelowZero ? numbers.NegativeSign : this[Flags.ShowPositive] ? "+" : "";
        return this[Flags.LeftJust] ? (sign + digits).PadRight(Width)
            : this[Flags.ZeroFill] ? sign + digits.PadLeft(Math.Max(0, Width - sign.Length), '0')
            : (sign + digits).PadLeft(Width);
    }
}
