using System.Text.RegularExpressions;

/// <summary>Divides a text into tokens. It only knows what each token looks like, so the caller specifies which ones are expected.</summary>
public sealed partial class Scanner
{
    private static readonly Dictionary<TokenType, Regex> sm_patterns = new()
    {
        [TokenType.INDEX] = Index,
        [TokenType.OPTION_BLOCK_START] = OptionBlockStart,
        [TokenType.OPTION_BLOCK_END] = OptionBlockEnd,
        [TokenType.OPTION_SET] = OptionSet,
        [TokenType.OPTION_PARAM_BLOCK] = OptionParamBlock,
        [TokenType.OPTION_PARAM_SEP] = OptionParamSep,
        [TokenType.PARAMETER] = Parameter,
        [TokenType.FORMAT] = Format,
        [TokenType.ESCAPE] = Escape,
        [TokenType.TAGS] = Tags,
        [TokenType.NOT_TAGS] = NotTags,
        [TokenType.EOF] = End,
        [TokenType.WHITESPACE] = Whitespace,
    };

    private static readonly TokenType[] sm_tokens = [.. sm_patterns.Keys];

    private string m_input = "";
    private string m_file = "";
    private int m_position;
    private int m_line;
    private Token? m_lookAhead;

    [GeneratedRegex(@"\G#-?[0-9]+:")]
    private static partial Regex Index { get; }

    [GeneratedRegex(@"\G\{[^\[\]{}|]+")]
    private static partial Regex OptionBlockStart { get; }

    [GeneratedRegex(@"\G\}")]
    private static partial Regex OptionBlockEnd { get; }

    [GeneratedRegex(@"\G[^\[\]{}|]+")]
    private static partial Regex OptionSet { get; }

    [GeneratedRegex(@"\G\[[!mfipvns1E-]+\]")]
    private static partial Regex OptionParamBlock { get; }

    [GeneratedRegex(@"\G\|")]
    private static partial Regex OptionParamSep { get; }

    [GeneratedRegex(@"\G\$[^#$&{}%\s]+\$")]
    private static partial Regex Parameter { get; }

    [GeneratedRegex(@"\G%[-+0taz]+[0-9]*(\.[0-9]*)?")]
    private static partial Regex Format { get; }

    [GeneratedRegex(@"\G\\")]
    private static partial Regex Escape { get; }

    [GeneratedRegex(@"\G[#$&{}%]")]
    private static partial Regex Tags { get; }

    [GeneratedRegex(@"\G[^#$&{}%\\]+")]
    private static partial Regex NotTags { get; }

    [GeneratedRegex(@"\G\z")]
    private static partial Regex End { get; }

    [GeneratedRegex(@"\G\s*")]
    private static partial Regex Whitespace { get; }

    public void Init(string input, string fileName = "")
    {
        m_input = input;
        m_file = fileName;
        m_position = 0;
        m_line = 1;
        m_lookAhead = null;
    }

    /// <summary>Returns the next token without consuming it. The longest match counts, then the first in <see cref="TokenType"/>.</summary>
    /// <param name="expected">If there are none, any type is accepted.</param>
    public Token LookAhead(params ReadOnlySpan<TokenType> expected)
    {
        if (m_lookAhead is { Type: > TokenType._UNDETERMINED_ })
            return m_lookAhead;

        var found = TokenType._UNDETERMINED_;
        var length = -1;
        foreach (var type in expected.IsEmpty ? sm_tokens : expected)
        {
            var match = sm_patterns[type].Match(m_input, m_position);
            if (match.Success && match.Length > length)
            {
                found = type;
                length = match.Length;
            }
        }
        return m_lookAhead = length >= 0 ? Cut(found, m_input.Substring(m_position, length), length)
            : Cut(found, m_position < m_input.Length ? m_input[m_position].ToString() : "EOF", 0);
    }

    /// <summary>Returns the next token and consumes it, unless it isn't one of the expected types.</summary>
    public Token Scan(params ReadOnlySpan<TokenType> expected)
    {
        var token = LookAhead(expected);
        m_lookAhead = null;
        m_position = token.EndPos;
        m_line += token.Length > 0 ? token.Text.Count('\n') : 0;
        return token;
    }

    /// <summary>Returns an empty token at the current position. It represents a rule, and is then extended by the rule's tokens.</summary>
    public Token GetToken(TokenType type) => Cut(type, "", 0);

    private Token Cut(TokenType type, string text, int length) => new(
        type, text, m_file, m_line, m_position - m_input.AsSpan(0, m_position).LastIndexOf('\n'), m_position, m_position + length);
}
