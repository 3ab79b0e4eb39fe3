using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>A value for a placeholder: a number, a text, or any object with a suitable <see cref="object.ToString"/>.</summary>
public sealed partial record MadlibArg(string Token, object? Value)
{
    /// <summary>Matches a tag at the end of a text, as in "Maud[f]". It isn't shown, but option blocks use it to choose.</summary>
    [GeneratedRegex(@"\[([^\]]*)\]$")]
    private static partial Regex ArgRegex { get; }

    /// <summary>Whether the value is shown as it is. Placeholders, options and tags in it have no effect.</summary>
    public bool IsFinished => Value is Verbatim or Func<string?>;

    private bool IsFraction => Value is float or double;

    private bool IsNumber => IsFraction || Value is sbyte or short or int or long or byte or ushort or uint or ulong;

    /// <summary>Returns the letters that option blocks use to choose: "1" and "-" for numbers, or the tag of a text.</summary>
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
