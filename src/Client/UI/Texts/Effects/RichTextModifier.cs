namespace MORV.Client;

/// <summary>Moves or colours the letters of the label on the same object, each time they are laid out.</summary>
public abstract class RichTextModifier : Component
{
    /// <summary>Whether a modifier is updating a label's layout. Other modifiers must not treat that as a change of the text.</summary>
    public static bool Refreshing { get; private set; }

    public Label? Label => Owner.Get<Label>();

    public abstract void ApplyModifier();

    protected override void OnActivated()
    {
        if (!Refreshing)
            ApplyModifier();
        Listen(typeof(Label), nameof(Label.TextChanged), OnTextChanged);
    }

    /// <summary>Redraws the letters from the label's current glyphs.</summary>
    protected void UpdateVertexData() => Label?.ShowGlyphs();

    /// <summary>Resets all letters to their original places.</summary>
    protected void ForceMeshUpdate()
    {
        Refreshing = true;
        try
        {
            Label?.Regenerate();
        }
        finally
        {
            Refreshing = false;
        }
    }

    /// <summary>Replaces each visible letter with the function's result.</summary>
    protected void TransformGlyphs(Func<GlyphLook, TextCharacter, GlyphLook> bend)
    {
        if (Label is not { } label)
            return;

        var characters = label.Layout.Characters;
        var glyphs = label.Glyphs;
        for (var i = 0; i < glyphs.Length; i++)
        {
            if (characters[i].IsVisible)
                glyphs[i] = bend(glyphs[i], characters[i]);
        }
        UpdateVertexData();
    }

    /// <summary>Places a letter on two new lower corners, and tilts it by an angle.</summary>
    protected static GlyphLook PlaceGlyph(GlyphLook glyph, Vector2 lowerLeft, Vector2 lowerRight, float radians) => glyph with
    {
        LowerLeft = lowerLeft,
        LowerRight = lowerRight,
        UpperLeft = lowerLeft + Turn(glyph.UpperLeft - glyph.LowerLeft, radians),
        UpperRight = lowerRight + Turn(glyph.UpperRight - glyph.LowerRight, radians),
    };

    /// <summary>Rotates a vector counter-clockwise.</summary>
    protected static Vector2 Turn(Vector2 vector, float radians) => Vector2.Transform(vector, Matrix3x2.CreateRotation(radians));

    private void OnTextChanged(Label changed)
    {
        if (!Refreshing && changed.Owner == Owner)
            ApplyModifier();
    }
}
