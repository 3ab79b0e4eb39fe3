/// <summary>A part of a text, and its type.</summary>
/// <param name="File">The file with the text, or empty if it isn't from a file.</param>
/// <param name="Line">Counted from 1, like the column.</param>
/// <param name="EndPos">The position after the last character.</param>
public sealed record Token(TokenType Type, string Text, string File, int Line, int Column, int StartPos, int EndPos)
{
    public int Length => EndPos - StartPos;

    public override string ToString() => $"{Type} '{Text}'";

    /// <summary>Returns this token, extended to include the other.</summary>
    public Token UpdateRange(Token other) =>
        this with { StartPos = Math.Min(StartPos, other.StartPos), EndPos = Math.Max(EndPos, other.EndPos) };
}
