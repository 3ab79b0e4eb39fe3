namespace Engine;

/// <summary>Breaks texts into lines and positions their letters: with real fonts in a window, by a rough estimate in headless apps.</summary>
public interface ITypesetter
{
    TypesetText Set(in TypesetRequest request);
}

/// <summary>A text, and the column that it has to fit into.</summary>
/// <param name="Style">A type style of the theme, such as "body": family, weight, line height and tracking.</param>
/// <param name="FontSize">Used instead of the style's own size. Parts of the text can have other sizes.</param>
/// <param name="Width">The width at which lines are broken and in which they are aligned. 0 for that of the widest line.</param>
/// <param name="MaxLines">0 for no limit.</param>
/// <param name="Align">0 left, 0.5 centred, 1 right.</param>
public readonly record struct TypesetRequest(MarkedText Text, string Style, float FontSize, float Width = 0, int MaxLines = 0, float Align = 0);

/// <summary>
/// A text that was laid out in a column. The upper left corner of the column is (0, 0), x goes right and y goes up, so all letters are
/// below 0. The texts of a window also know how to draw themselves.
/// </summary>
public abstract class TypesetText
{
    /// <summary>The width of the widest line, and the height of all lines together.</summary>
    public Vector2 Size { get; protected init; }

    /// <summary>The width in which the lines are aligned.</summary>
    public float ColumnWidth { get; protected init; }

    /// <summary>Whether words are missing because of the line limit, or a word is broken.</summary>
    public bool IsCut { get; protected init; }

    /// <summary>
    /// Lists the lines, and one character for each code point of <see cref="MarkedText.Plain"/>, including invisible ones.
    /// <see cref="TextCharacter.Source"/> is filled in later. Called only if single letters are needed.
    /// </summary>
    public abstract void List(List<TextLine> lines, List<TextCharacter> characters);
}
