namespace MORV.Client;

// Below the form: what the whole line means so far.
public sealed partial class CSRCommandsView
{
    private const int MOST_ARGUMENTS = 4, MOST_LETTERS = 24;

    /// <summary>A line for each parameter. The layout that is higher than wide has no room for them.</summary>
    private readonly Label? m_argumentNames, m_argumentValues;

    /// <param name="words">The command's name and what was typed for its parameters.</param>
    /// <param name="current">The parameter that is being typed. It is shown in any case.</param>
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

    /// <summary>Of a word that stands for an entry of a list, that entry. Of nothing, what will be taken in its place.</summary>
    private static string Meaning(CSRParameter parameter, string? word) => word is null
        ? GetDefaultValue(parameter)?.Label ?? ""
        : parameter is CSRParameterEnumerable { HasValues: true } list ? list.ArgumentValue(word, out _, out _)?.Label ?? word
        : word;

    /// <summary>An entry only if the parameter declares it. Else the command gets none, though the list would offer its first.</summary>
    private static CSRParameterValue? GetDefaultValue(CSRParameter parameter) => parameter switch
    {
        { ParamInfo.HasDefaultValue: false } => null,
        CSRParameterEnumerable list => list.Value(list.ParamInfo!.DefaultValue),
        _ => parameter.DefaultValue(),
    };
}
