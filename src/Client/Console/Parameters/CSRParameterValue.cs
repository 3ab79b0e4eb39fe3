using System.Globalization;

namespace MORV.Client;

/// <summary>One value that a command's parameter can take.</summary>
public sealed class CSRParameterValue
{
    /// <param name="label">What lists show; null: the value's own text.</param>
    /// <param name="argument">What is typed to mean it; null: the label. With a blank in it, it stands in quotes.</param>
    public CSRParameterValue(object? value, string? label = null, string? argument = null)
    {
        Value = value;
        Label = string.IsNullOrEmpty(label) ? TextOf(value) : label;
        Argument = string.IsNullOrEmpty(argument) ? Label : argument;
        if (Argument.Contains(' '))
            Argument = Quote(Argument);
    }

    public object? Value { get; }

    public string Label { get; }

    public string Argument { get; }

    /// <summary>Whether these words, as the line gives them without quotes, are exactly its argument.</summary>
    public bool IsMeantBy(string text, StringComparison comparison = StringComparison.Ordinal) =>
        Argument.Equals(text, comparison) || (Argument.Contains(' ') && Argument.AsSpan(1, Argument.Length - 2).Equals(text, comparison));

    /// <summary>As it would be typed: the same in every country.</summary>
    internal static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>One word for the line, whatever blanks are in it. Quotes in the text are lost.</summary>
    internal static string Quote(string text) => $"\"{text.Replace("\"", "")}\"";
}
