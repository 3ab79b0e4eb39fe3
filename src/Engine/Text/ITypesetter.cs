namespace Engine;

/// <summary>Breaks a text into lines and knows where each letter stands: with real fonts at the window, by a rule of thumb headless.</summary>
public interface ITypesetter
{
    TypesetText Set(in TypesetRequest order);
}

/// <summary>A text and the column that it is to stand in.</summary>
/// <param name="Style">A type style of the theme, as "body": family, weight, line height and tracking.</param>
/// <param name="FontSize">In place of the style's own; runs may differ from it.</param>
/// <param name="Width">Lines are broken here and aligned within it. 0: no breaks but those in the text; the widest line is the column.</param>
/// <param name="MaxLines">0: as many as it takes.</param>
/// <param name="Align">0 left, 0.5 centred, 1 right.</param>
public readonly record struct TypesetRequest(MarkedText Text, string Style, float FontSize, float Width = 0, int MaxLines = 0, float Align = 0);

/// <summary>
/// A text in its column. The upper left corner of the column is (0, 0), x goes right and y goes up, so that all letters
/// stand below 0. The window's texts also know how to draw themselves.
/// </summary>
public abstract class TypesetText
{
    /// <summary>The widest line by the sum of the lines.</summary>
    public Vector2 Size { get; protected init; }

    /// <summary>The width that the lines were aligned in.</summary>
    public float ColumnWidth { get; protected init; }

    /// <summary>Some of the text had no room within the lines allowed.</summary>
    public bool IsCut { get; protected init; }

    /// <summary>
    /// Lists the lines, and one character for each code point of <see cref="MarkedText.Plain"/>, also for those that show
    /// nothing. <see cref="TextCharacter.Source"/> is filled in later. Asked only by those who need single letters.
    /// </summary>
    public abstract void List(List<TextLine> lines, List<TextCharacter> characters);
}
