namespace MORV.Art;

/// <summary>A hero or an enemy, as the pictures of it need it.</summary>
internal interface IFigure
{
    string Element { get; }
    bool IsFoe { get; }
    Face Face { get; }

    /// <summary>The scale of its drawing.</summary>
    float Size { get; }

    /// <summary>How tall its piece stands on the table, against an ordinary one.</summary>
    float Height { get; }

    /// <summary>How much of the drawing a card has to show; null: to the waist.</summary>
    float? WholeHeight { get; }

    /// <summary>The feet stand on (0, 0), hats end near y = -262.</summary>
    void Draw(SKCanvas canvas);
}

/// <summary>The part of a figure that a round portrait shows: the height of the eyes, the width, the middle.</summary>
internal readonly record struct Face(float Eyes, float Width = 132, float Middle = 0);
