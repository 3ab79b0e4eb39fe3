using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>One value for a gap of a text: a number, a plain text, or anything that can name itself.</summary>
public sealed partial record MadlibArg(string Token, object? Value)
{
    /// <summary>A tag at the end of a text, as in "Maud[f]": never shown, but option blocks choose by it.</summary>
    [GeneratedRegex(@"\[([^\]]*)\]$")]
    private static partial Regex ArgRegex { get; }

    /// <summary>Its text is shown as it is: gaps, choices and a tag at its end mean nothing.</summary>
    public bool IsFinished => Value is Verbatim or Func<string?>;

    private bool IsFraction => Value is float or double;

    private bool IsNumber => IsFraction || Value is sbyte or short or int or long or byte or ushort or uint or ulong;

    /// <summary>The letters that option blocks choose by: 1 and - for numbers, its tag for a plain text.</summary>
    public string GetOptionBlock()
    {
        if (!IsNumber)
            return Value is string text ? ArgRegex.Match(text).Groups[1].Value : "";

        var number = Convert.ToDouble(Value, CultureInfo.InvariantCulture);
        return (Math.Abs(number) == 1 ? "1" : "") + (number < 0 ? "-" : "");
    }

    public string Format(FormatFlags format) =>
        IsFraction ? format.Apply(Convert.ToDouble(Value, CultureInfo.InvariantCulture))
        : IsNumber ? format.ApplyWhole(Convert.ToDecimal(Value, CultureInfo.InvariantCulture))
        : Value is Verbatim verbatim ? verbatim.ToString()
        : Value is Func<string?> words ? words() ?? ""
        : ArgRegex.Replace(Value?.ToString() ?? "", "");
}
