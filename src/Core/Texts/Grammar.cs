using System.Buffers;
using System.Text;

/// <summary>Fills the gaps of a text and makes its choices: "You found $AMT$ {coin|coins[!1]}."</summary>
public sealed class Grammar
{
    /// <summary>Values and wordings may hold gaps themselves, but not without end.</summary>
    private const int MAX_DEPTH = 3;

    /// <summary>Stands for a backslash of a finished value until the end, lest it make a line break with an "n". No text holds it.</summary>
    private const char KEPT_BACKSLASH = '\uFDD0';

    private static readonly SearchValues<char> sm_parseList = SearchValues.Create(@"#$&{}%\");

    private readonly Dictionary<string, MadlibArg> m_paramList = [];
    private readonly Dictionary<int, string> m_paramOptions = [];

    public void AddMadlibArg(string? preKey, MadlibArg argument) =>
        m_paramList[string.IsNullOrEmpty(preKey) ? argument.Token : $"{preKey}_{argument.Token}"] = argument;

    public void ClearParams() => m_paramList.Clear();

    public string Parse(string text)
    {
        m_paramOptions.Clear();
        return Evaluate(text, depth: 1).Replace(KEPT_BACKSLASH, '\\');
    }

    private string Evaluate(string text, int depth)
    {
        if (depth > MAX_DEPTH || !text.AsSpan().ContainsAny(sm_parseList))
            return text.Trim();

        // Choices wait until all gaps are filled: a value also decides about a choice that stands before it.
        var nodes = Parser.Parse(text).Nodes.Select(node => Fill(node, depth + 1)).ToList();
        var output = new StringBuilder();
        var followsEmptyChoice = false;
        foreach (var node in nodes)
        {
            var words = node is OptionBlock block ? Choose(block) : ((BasicText)node).Text;
            var doublesBlank = followsEmptyChoice && output is [.., var last] && char.IsWhiteSpace(last) && words.StartsWith(last);
            output.Append(words.AsSpan(doublesBlank ? 1 : 0));
            followsEmptyChoice = words.Length == 0 && (followsEmptyChoice || node is OptionBlock);
        }
        if (nodes.Exists(node => node is OptionBlock))
            output.Replace(@"\n", "\n");
        return output.ToString().Trim();
    }

    private ParseNode Fill(ParseNode node, int depth) => node switch
    {
        ParamBlock gap => new BasicText(ValueOf(gap, depth)),
        OptionBlock block => block with { Options = [.. block.Options.Select(one => one with { Text = Evaluate(one.Text, depth) })] },
        _ => node,
    };

    private string ValueOf(ParamBlock gap, int depth)
    {
        if (!m_paramList.TryGetValue(gap.Name, out var argument))
            return gap.Name;
        if (argument.GetOptionBlock() is { Length: > 0 } letters)
            m_paramOptions[gap.Slot] = letters;
        var value = argument.Format(gap.Format);
        return argument.IsFinished ? value.Replace('\\', KEPT_BACKSLASH) : Evaluate(value, depth);
    }

    /// <summary>Each letter of a selector counts for or against its wording; the best moment counts, and later ones win ties.</summary>
    private string Choose(OptionBlock block)
    {
        var present = m_paramOptions.GetValueOrDefault(block.Slot, "");
        var (best, bestScore) = ("", 0);
        foreach (var (text, selector) in block.Options)
        {
            if (selector.Length == 0 && bestScore == 0)
                best = text;

            for (int i = 0, score = 0; i < selector.Length; i++)
            {
                var isNegated = selector[i] == '!' && i + 1 < selector.Length;
                score += present.Contains(selector[isNegated ? ++i : i]) != isNegated ? 1 : -1;
                if (score >= bestScore)
                    (best, bestScore) = (text, score);
            }
        }
        return best;
    }
}
