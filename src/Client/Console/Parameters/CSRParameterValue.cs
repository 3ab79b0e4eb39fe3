using System.Globalization;

namespace MORV.Client;

/// <summary>One value that a command's parameter can take.</summary>
public sealed class CSRParameterValue
{
    /// <param name="label">The text shown in lists; null for the value's own text.</param>
    /// <param name="argument">What to type for this value; null for the label. It is put in quotes if it contains a blank.</param>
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

    /// <summary>Whether a text is exactly this value's argument, with or without the quotes.</summary>
    public bool IsMeantBy(string text, StringComparison comparison = StringComparison.Ordinal) =>
        Argument.Equals(text, comparison) || (Argument.Contains(' ') && Argument.AsSpan(1, Argument.Length - 2).Equals(text, comparison));

    /// <summary>The value as it would be typed, which is the same in every country.</summary>
    internal static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>Puts a text in quotes, so that it counts as one word. Quotes inside the text are lost.</summary>
    internal static string Quote(string text) => $"\"{text.Replace("\"", "")}\"";
}
