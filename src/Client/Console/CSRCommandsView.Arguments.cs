namespace MORV.Client;

// The summary below the form, which shows what the arguments typed so far mean.
public sealed partial class CSRCommandsView
{
    private const int MOST_ARGUMENTS = 4, MOST_LETTERS = 24;

    /// <summary>One line for each parameter. The portrait layout has no room for them.</summary>
    [FromLayout] private readonly Label? m_argumentNames, m_argumentValues;

    /// <param name="words">The command's name, followed by its arguments.</param>
    /// <param name="current">The index of the parameter that is being typed, which is always among those shown.</param>
    private void ShowArguments(CSRParameter[] parameters, List<string> words, int current)
    {
        var first = Math.Max(0, Math.Min(current - 1, parameters.Length - MOST_ARGUMENTS));
        var shown = parameters.Index().Skip(first).Take(MOST_ARGUMENTS).ToList();
        m_argumentNames?.Text = Lines(it => FormattedVariableName(it.Item.ParamInfo!.Name!));
        m_argumentValues?.Text = Lines(it => Shorten(Meaning(it.Item, words.ElementAtOrDefault(it.Index + 1))));

        string Lines(Func<(int Index, CSRParameter Item), string> text) =>
            string.Join('\n', shown.Select(it => it.Index == current ? $"<color=#FFB650>{text(it)}</color>" : text(it)));
    }

    private static string Shorten(string text) => text.Length > MOST_LETTERS ? $"{text[..(MOST_LETTERS - 1)]}…" : text;

    /// <summary>The label of the list entry that an argument stands for. For a missing argument, the value that will be used instead.</summary>
    private static string Meaning(CSRParameter parameter, string? word) => word is null
        ? GetDefaultValue(parameter)?.Label ?? ""
        : parameter is CSRParameterEnumerable { HasValues: true } list ? list.ArgumentValue(word, out _, out _)?.Label ?? word
        : word;

    /// <summary>
    /// The value that is used if an argument is missing; null if the parameter declares no default. The first entry of a list isn't used
    /// then, although the list offers it.
    /// </summary>
    private static CSRParameterValue? GetDefaultValue(CSRParameter parameter) => parameter switch
    {
        { ParamInfo.HasDefaultValue: false } => null,
        CSRParameterEnumerable list => list.Value(list.ParamInfo!.DefaultValue),
        _ => parameter.DefaultValue(),
    };
}
