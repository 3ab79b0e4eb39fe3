namespace MORV.Art;

/// <summary>A hero or an enemy, with all that its pictures need.</summary>
internal interface IFigure
{
    string Element { get; }
    bool IsFoe { get; }
    Face Face { get; }

    /// <summary>The scale of its drawing.</summary>
    float Size { get; }

    /// <summary>The height of its piece on the table, relative to an ordinary one.</summary>
    float Height { get; }

    /// <summary>How much of the drawing's height a card has to show; null shows it down to the waist.</summary>
    float? WholeHeight { get; }

    /// <summary>Draws the figure with its feet on (0, 0). Hats end near y = -262.</summary>
    void Draw(SKCanvas canvas);
}

/// <summary>The part of a figure that a round portrait shows: the height of the eyes, the visible width, and the middle.</summary>
internal readonly record struct Face(float Eyes, float Width = 132, float Middle = 0);
