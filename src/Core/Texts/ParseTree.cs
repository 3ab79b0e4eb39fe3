using System.Text;

/// <summary>A rule with what it is made of, or a single token.</summary>
public class ParseNode(Token token, string text, ParseNode? parent = null)
{
    private readonly List<ParseNode> m_nodes = [];

    public Token Token { get; private set; } = token;

    /// <summary>The rule's name, or the token with its letters.</summary>
    public string Text { get; } = text;

    public ParseNode? Parent { get; } = parent;

    public IReadOnlyList<ParseNode> Nodes => m_nodes;

    /// <summary>A new last part of this one.</summary>
    public ParseNode CreateNode(Token token, string text)
    {
        var node = new ParseNode(token, text, this);
        m_nodes.Add(node);
        return node;
    }

    /// <summary>The first part of that type; null: it has none.</summary>
    public ParseNode? Find(TokenType type) => m_nodes.Find(node => node.Token.Type == type);

    public void UpdateRange(Token token) => Token = Token.UpdateRange(token);
}

/// <summary>A text taken apart. A malformed text still has a tree: what could be read of it.</summary>
public sealed class ParseTree() : ParseNode(new Token(TokenType.Start, "Root", "", 0, 0, 0, 0), nameof(ParseTree))
{
    private readonly List<ParseError> m_errors = [];

    public IReadOnlyList<ParseError> Errors => m_errors;

    public void AddError(ParseError error) => m_errors.Add(error);

    /// <summary>A line for each node, two blanks further in than the one that it belongs to. For whoever looks for a fault in a text.</summary>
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

/// <param name="Message">Says what it expected: PARAMETER is a gap, TAGS one of # $ &amp; { } %, OPTION_SET a wording, OPTION_BLOCK_END a }.</param>
/// <param name="Token">What stands there in its place.</param>
public sealed record ParseError(string Message, int Code, Token Token);
