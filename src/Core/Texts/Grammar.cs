using System.Buffers;
using System.Text;
using System.Text.RegularExpressions;

/// <summary>Fills the placeholders of a text and chooses between its options: "You found $AMT$ {coin|coins[!1]}."</summary>
public sealed partial class Grammar
{
    /// <summary>The greatest <see cref="Depth"/>. Placeholders that values contain at this depth aren't replaced.</summary>
    private const int MAX_DEPTH = 3;

    /// <summary>Replaces backslashes in finished values for a while, so that "n" after one isn't taken for a line break.</summary>
    private const char KEPT_BACKSLASH = '\uFDD0';

    private const int DEFAULT_SLOT = 1;
    private const int MAX_DIGITS = 99;

    private static readonly SearchValues<char> sm_parseList = SearchValues.Create(@"#$&{}%\");

    private readonly Dictionary<string, MadlibArg> m_paramList;
    private readonly Dictionary<int, string> m_paramOptions;
    private readonly Parser m_parser = new(new Scanner());

    public Grammar()
    {
        m_paramList = [];
        m_paramOptions = [];
        Depth = 1;
    }

    /// <summary>Creates one for a text inside another text. Both have the same values.</summary>
    public Grammar(Grammar enclosing)
    {
        m_paramList = enclosing.m_paramList;
        m_paramOptions = enclosing.m_paramOptions;
        Depth = enclosing.Depth + 1;
    }

    [GeneratedRegex(@"%([-+0taz]+)([0-9]*)\.?([0-9]*)")]
    private static partial Regex Format { get; }

    /// <summary>1 for a whole text, 2 for a value or an option in it, and so on.</summary>
    public int Depth { get; }

    public void AddMadlibArg(string? preKey, MadlibArg argument) =>
        m_paramList[string.IsNullOrEmpty(preKey) ? argument.Token : $"{preKey}_{argument.Token}"] = argument;

    [PublicAPI]
    public void ClearParams() => m_paramList.Clear();

    public string Parse(string text)
    {
        m_paramOptions.Clear();
        return Evaluate(text).Replace(KEPT_BACKSLASH, '\\');
    }

    /// <summary>Evaluates a value or an option, which may contain placeholders and options itself.</summary>
    public string SubParse(string text) =>
        Depth < MAX_DEPTH && text.AsSpan().ContainsAny(sm_parseList) ? new Grammar(this).Evaluate(text) : text.Trim();

    private string Evaluate(string text)
    {
        // The options are chosen after all placeholders are filled, because a value can also affect options that precede it.
        var pieces = Fill(m_parser.Parse(text).Nodes[0]);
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
    private List<Piece> Fill(ParseNode start)
    {
        var pieces = new List<Piece>();
        foreach (var top in start.Nodes)
        {
            if (top.Nodes is not [var node] || Fill(node, DEFAULT_SLOT) is not { } piece)
                break;
            pieces.Add(piece);
        }
        return pieces;
    }

    private Piece? Fill(ParseNode node, int slot) => node.Token.Type switch
    {
        TokenType.Index => node.Nodes is [var index, var next] ? Fill(next, SlotOf(index.Token.Text)) : null,
        TokenType.OptionBlock => new("", new OptionBlock(ReadOptions(node), slot)),
        TokenType.FormatNumber => new(ValueOf(node.Nodes[1], slot, FormatOf(node.Nodes[0].Token.Text))),
        TokenType.ParamBlock => new(ValueOf(node, slot, FormatFlags.Default)),
        _ => node.Nodes[^1].Token is { Type: not TokenType._UNDETERMINED_ } words ? new(words.Text) : null,
    };

    private List<OptionData> ReadOptions(ParseNode block)
    {
        var further = block.Nodes.Where(node => node.Token.Type == TokenType.Option);
        return [.. further.Prepend(block).Select(option => new OptionData(
            SubParse(TextOf(option.Nodes[0].Token).TrimStart('{')),
            TextOf(option.Find(TokenType.OPTION_PARAM_BLOCK)?.Token).Trim('[', ']')))];
    }

    private string ValueOf(ParseNode placeholder, int slot, FormatFlags format)
    {
        var name = TextOf(placeholder.Nodes[0].Token).Trim('$');
        if (!m_paramList.TryGetValue(name, out var argument))
            return name;
        if (argument.GetOptionBlock() is { Length: > 0 } letters)
            m_paramOptions[slot] = letters;
        var value = argument.Format(format);
        return argument.IsFinished ? value.Replace('\\', KEPT_BACKSLASH) : SubParse(value);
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
