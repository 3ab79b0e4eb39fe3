using System.Buffers;
using System.Text;
using System.Text.RegularExpressions;

/// <summary>Fills the placeholders of a text and chooses between its options: "You found $AMT$ {coin|coins[!1]}."</summary>
public sealed partial class Grammar
{
    /// <summary>Values and options may contain placeholders themselves, up to this depth.</summary>
    private const int MAX_DEPTH = 3;

    /// <summary>Replaces backslashes in finished values for a while, so that "n" after one isn't taken for a line break.</summary>
    private const char KEPT_BACKSLASH = '\uFDD0';

    private const int DEFAULT_SLOT = 1;
    private const int MAX_DIGITS = 99;

    private static readonly SearchValues<char> sm_parseList = SearchValues.Create(@"#$&{}%\");

    private readonly Dictionary<string, MadlibArg> m_paramList = [];
    private readonly Dictionary<int, string> m_paramOptions = [];
    private readonly Parser m_parser = new(new Scanner());

    [GeneratedRegex(@"%([-+0taz]+)([0-9]*)\.?([0-9]*)")]
    private static partial Regex Format { get; }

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

        // The options are chosen after all placeholders are filled, because a value can also affect options that precede it.
        var pieces = Fill(m_parser.Parse(text).Nodes[0], depth + 1);
        var output = new StringBuilder();
        var followsEmptyChoice = false;
        foreach (var piece in pieces)
        {
            var words = piece.Choice is null ? piece.Text : Choose(piece.Choice);
            var doublesBlank = followsEmptyChoice && output is [.., var last] && char.IsWhiteSpace(last) && words.StartsWith(last);
            output.Append(words.AsSpan(doublesBlank ? 1 : 0));
            followsEmptyChoice = words.Length == 0 && (followsEmptyChoice || piece.Choice is not null);
        }
        if (pieces.Exists(piece => piece.Choice is not null))
            output.Replace(@"\n", "\n");
        return output.ToString().Trim();
    }

    /// <summary>Fills the placeholders. Stops at an escape character or a slot that isn't followed by anything valid.</summary>
    private List<Piece> Fill(ParseNode start, int depth)
    {
        var pieces = new List<Piece>();
        foreach (var top in start.Nodes)
        {
            if (top.Nodes is not [var node] || Fill(node, DEFAULT_SLOT, depth) is not { } piece)
                break;
            pieces.Add(piece);
        }
        return pieces;
    }

    private Piece? Fill(ParseNode node, int slot, int depth) => node.Token.Type switch
    {
        TokenType.Index => node.Nodes is [var index, var next] ? Fill(next, SlotOf(index.Token.Text), depth) : null,
        TokenType.OptionBlock => new("", new OptionBlock(ReadOptions(node, depth), slot)),
        TokenType.FormatNumber => new(ValueOf(node.Nodes[1], slot, FormatOf(node.Nodes[0].Token.Text), depth)),
        TokenType.ParamBlock => new(ValueOf(node, slot, FormatFlags.Default, depth)),
        _ => node.Nodes[^1].Token is { Type: not TokenType._UNDETERMINED_ } words ? new(words.Text) : null,
    };

    private List<OptionData> ReadOptions(ParseNode block, int depth)
    {
        var further = block.Nodes.Where(node => node.Token.Type == TokenType.Option);
        return [.. further.Prepend(block).Select(option => new OptionData(
            Evaluate(TextOf(option.Nodes[0].Token).TrimStart('{'), depth),
            TextOf(option.Find(TokenType.OPTION_PARAM_BLOCK)?.Token).Trim('[', ']')))];
    }

    private string ValueOf(ParseNode placeholder, int slot, FormatFlags format, int depth)
    {
        var name = TextOf(placeholder.Nodes[0].Token).Trim('$');
        if (!m_paramList.TryGetValue(name, out var argument))
            return name;
        if (argument.GetOptionBlock() is { Length: > 0 } letters)
            m_paramOptions[slot] = letters;
        var value = argument.Format(format);
        return argument.IsFinished ? value.Replace('\\', KEPT_BACKSLASH) : Evaluate(value, depth);
    }

    /// <summary>Returns the token's text, or an empty one if the token wasn't the expected type.</summary>
    private static string TextOf(Token? token) => token is { Type: not TokenType._UNDETERMINED_ } ? token.Text : "";

    private static int SlotOf(string index) => int.TryParse(index.Trim('#', ':'), out var slot) ? slot : DEFAULT_SLOT;

    private static FormatFlags FormatOf(string format)
    {
        var parts = Format.Match(format).Groups;
        return new(parts[1].Value, Digits(parts[2]) ?? 0, Digits(parts[3]) ?? FormatFlags.Default.Precision);
    }

    private static int? Digits(Group group) => int.TryParse(group.Value, out var number) ? Math.Min(number, MAX_DIGITS) : null;

    /// <summary>Each letter of a selector adds or subtracts a point. The best interim score counts, and later options win ties.</summary>
    private string Choose(OptionBlock block)
    {
        var present = m_paramOptions.GetValueOrDefault(block.Slot, "");
        var best = "";
        var bestScore = 0;
        foreach (var (text, selector) in block.Options)
        {
            if (selector.Length == 0 && bestScore == 0)
                best = text;

            for (int i = 0, score = 0; i < selector.Length; i++)
            {
                var isNegated = selector[i] == '!' && i + 1 < selector.Length;
                score += present.Contains(selector[isNegated ? ++i : i]) != isNegated ? 1 : -1;
                if (score >= bestScore)
                {
                    best = text;
                    bestScore = score;
                }
            }
        }
        return best;
    }

    /// <summary>A finished part of a text, or a choice that hasn't been made yet.</summary>
    private sealed record Piece(string Text, OptionBlock? Choice = null);

    /// <summary>Several options, such as <c>{coin|coins[!1]}</c>. The choice depends on the letters in the slot.</summary>
    private sealed record OptionBlock(IReadOnlyList<OptionData> Options, int Slot);

    /// <param name="Params">The letters for which this option is chosen. An "!" before a letter means that it must be absent.</param>
    private sealed record OptionData(string Text, string Params);
}
