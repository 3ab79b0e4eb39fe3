using System.Text;

/// <summary>A rule and its parts, or a single token.</summary>
public class ParseNode(Token token, string text, ParseNode? parent = null)
{
    private readonly List<ParseNode> m_nodes = [];

    public Token Token { get; private set; } = token;

    /// <summary>The name of the rule, or the token and its text.</summary>
    public string Text { get; } = text;

    public ParseNode? Parent { get; } = parent;

    public IReadOnlyList<ParseNode> Nodes => m_nodes;

    /// <summary>Appends a new part to this one.</summary>
    public ParseNode CreateNode(Token token, string text)
    {
        var node = new ParseNode(token, text, this);
        m_nodes.Add(node);
        return node;
    }

    /// <summary>Returns the first part of this type, or null if there is none.</summary>
    public ParseNode? Find(TokenType type) => m_nodes.Find(node => node.Token.Type == type);

    public void UpdateRange(Token token) => Token = Token.UpdateRange(token);
}

/// <summary>The result of parsing a text. If the text is malformed, the tree contains whatever could be read.</summary>
public sealed class ParseTree() : ParseNode(new Token(TokenType.Start, "Root", "", 0, 0, 0, 0), nameof(ParseTree))
{
    private readonly List<ParseError> m_errors = [];

    public IReadOnlyList<ParseError> Errors => m_errors;

    public void AddError(ParseError error) => m_errors.Add(error);

    /// <summary>Returns one indented line for each node. For finding errors in a text.</summary>
    [PublicAPI]
    public string PrintTree()
    {
        var lines = new StringBuilder();
        Print(this, 0);
        return lines.ToString();

        void Print(ParseNode node, int depth)
        {
            lines.Append(' ', 2 * depth).Append(node.Text).Append('\n');
            foreach (var part in node.Nodes)
                Print(part, depth + 1);
        }
    }
}

/// <param name="Message">
/// What was expected: PARAMETER is a placeholder, TAGS one of # $ &amp; { } %, OPTION_SET an option, OPTION_BLOCK_END a }.
/// </param>
/// <param name="Token">What was found instead.</param>
public sealed record ParseError(string Message, int Code, Token Token);
