/// <summary>A stretch of a text, and what it is.</summary>
/// <param name="File">Where the text is from; empty for a single one.</param>
/// <param name="Line">From 1, as the column.</param>
/// <param name="EndPos">Of the first letter behind it.</param>
public sealed record Token(TokenType Type, string Text, string File, int Line, int Column, int StartPos, int EndPos)
{
    public int Length => EndPos - StartPos;

    public override string ToString() => $"{Type} '{Text}'";

    /// <summary>This token, grown over the other.</summary>
    public Token UpdateRange(Token other) =>
        this with { StartPos = Math.Min(StartPos, other.StartPos), EndPos = Math.Max(EndPos, other.EndPos) };
}
