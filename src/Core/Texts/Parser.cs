/// <summary>Parses the texts of the string tables, with their placeholders and options, into a <see cref="ParseTree"/>. Never throws.</summary>
public sealed class Parser(Scanner scanner)
{
    private const int NOTHING_FITS = 2;
    private const int EXPECTED_OTHER = 4097;

    private static readonly TokenType[] sm_top =
    [
        TokenType.INDEX, TokenType.OPTION_BLOCK_START, TokenType.PARAMETER, TokenType.FORMAT,
        TokenType.ESCAPE, TokenType.TAGS, TokenType.NOT_TAGS,
    ];

    private ParseTree m_tree = new();

    public ParseTree Parse(string input, string fileName = "")
    {
        scanner.Init(input, fileName);
        m_tree = new ParseTree();
        Read(m_tree, TokenType.Start);
        return m_tree;
    }

    /// <summary>Reads a rule. Whatever doesn't match is left for the next <see cref="TokenType.Top"/>.</summary>
    private bool Read(ParseNode parent, TokenType rule)
    {
        var node = parent.CreateNode(scanner.GetToken(rule), rule.ToString());
        var isWhole = rule switch
        {
            TokenType.Start => ReadStart(node),
            TokenType.Top => ReadOneOf(node, sm_top),
            TokenType.Index => Take(node, TokenType.INDEX)
                && ReadOneOf(node, TokenType.OPTION_BLOCK_START, TokenType.FORMAT, TokenType.PARAMETER),
            TokenType.OptionBlock => ReadOptionBlock(node),
            TokenType.Option => Take(node, TokenType.OPTION_SET) && TakeIfThere(node, TokenType.OPTION_PARAM_BLOCK),
            TokenType.ParamBlock => Take(node, TokenType.PARAMETER),
            TokenType.FormatNumber => Take(node, TokenType.FORMAT) && Read(node, TokenType.ParamBlock),
            TokenType.EscapeTags => Take(node, TokenType.ESCAPE) && Take(node, TokenType.TAGS),
            TokenType.TagsAsText => Take(node, TokenType.TAGS),
            _ => Take(node, TokenType.NOT_TAGS),
        };
        if (isWhole)
            parent.UpdateRange(node.Token);
        return isWhole;
    }

    private bool ReadStart(ParseNode node)
    {
        do
            Read(node, TokenType.Top);
        while (scanner.LookAhead(sm_top).Type != TokenType._UNDETERMINED_);
        return Take(node, TokenType.EOF);
    }

    private bool ReadOptionBlock(ParseNode node)
    {
        Take(node, TokenType.OPTION_BLOCK_START);
        Take(node, TokenType.WHITESPACE);
        TakeIfThere(node, TokenType.OPTION_PARAM_BLOCK);
        Take(node, TokenType.WHITESPACE);
        while (scanner.LookAhead(TokenType.OPTION_PARAM_SEP).Type == TokenType.OPTION_PARAM_SEP)
        {
            Take(node, TokenType.OPTION_PARAM_SEP);
            Take(node, TokenType.WHITESPACE);
            Read(node, TokenType.Option);
            Take(node, TokenType.WHITESPACE);
        }
        Take(node, TokenType.WHITESPACE);
        return Take(node, TokenType.OPTION_BLOCK_END);
    }

    private bool ReadOneOf(ParseNode node, params ReadOnlySpan<TokenType> firstTokens)
    {
        var next = scanner.LookAhead(firstTokens);
        if (next.Type == TokenType._UNDETERMINED_)
            return Miss(next);

        Read(node, next.Type switch
        {
            TokenType.INDEX => TokenType.Index,
            TokenType.OPTION_BLOCK_START => TokenType.OptionBlock,
            TokenType.PARAMETER => TokenType.ParamBlock,
            TokenType.FORMAT => TokenType.FormatNumber,
            TokenType.ESCAPE => TokenType.EscapeTags,
            TokenType.TAGS => TokenType.TagsAsText,
            _ => TokenType.BasicText,
        });
        return true;
    }

    private bool TakeIfThere(ParseNode node, TokenType type) => scanner.LookAhead(type).Type != type || Take(node, type);

    private bool Take(ParseNode node, TokenType type)
    {
        var token = scanner.Scan(type);
        node.CreateNode(token, token.ToString());
        node.UpdateRange(token);
        return token.Type == type || Miss(token, $" Expected {type}");
    }

    private bool Miss(Token found, string expected = "")
    {
        var message = $"Unexpected token '{found.Text.Replace("\n", "")}' found.{expected}";
        m_tree.AddError(new ParseError(message, expected.Length == 0 ? NOTHING_FITS : EXPECTED_OTHER, found));
        return false;
    }
}
