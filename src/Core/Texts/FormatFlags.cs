using System.Globalization;

/// <summary>How a text wants a number written, as in <c>%t$AMT$</c> or <c>%+.1$PCT$</c>.</summary>
/// <param name="Letters">t: in groups, +: with its sign, a: without, z: no zeros at the end, 0: filled with zeros, -: to the left.</param>
/// <param name="Precision">Decimals of a fraction; whole numbers have none.</param>
public sealed record FormatFlags(string Letters = "", int Width = 0, int Precision = 2)
{
    public static readonly FormatFlags Default = new();

    public string Apply(double value) => Write(Math.Abs(value), value < 0, Precision);

    public string ApplyWhole(decimal value) => Write(Math.Abs(value), value < 0, 0);

    private string Write(IFormattable size, bool isNegative, int decimals)
    {
        var numbers = Locale.Instance.NumberFormat;
        var digits = size.ToString(Has('+') ? "0." + new string('0', decimals) : (Has('t') ? "N" : "F") + decimals.ToString(CultureInfo.InvariantCulture), numbers);
        if (Has('z') && decimals > 0)
            digits = digits.TrimEnd('0').TrimEnd(numbers.NumberDecimalSeparator.ToCharArray());

        // What rounds to nothing has no minus.
        var isBelowZero = isNegative && !Has('a') && (digits.AsSpan().ContainsAnyInRange('1', '9') || !digits.Contains('0'));
        var sign = isBelowZero ? numbers.NegativeSign : Has('+') ? "+" : "";
        return Has('-') ? (sign + digits).PadRight(Width)
            : Has('0') ? sign + digits.PadLeft(Math.Max(0, Width - sign.Length), '0')
            : (sign + digits).PadLeft(Width);
    }

    private bool Has(char letter) => Letters.Contains(letter);
}
