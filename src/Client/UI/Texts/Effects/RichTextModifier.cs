namespace MORV.Client;

/// <summary>Moves or colours the letters of the label on its object, and does so again whenever they are laid out anew.</summary>
public abstract class RichTextModifier : Component
{
    /// <summary>A modifier is having a label laid out: no other takes that for a change of the text.</summary>
    public static bool Refreshing { get; private set; }

    public Label? Label => Owner.Get<Label>();

    public abstract void ApplyModifier();

    protected override void OnActivated()
    {
        if (!Refreshing)
            ApplyModifier();
        Listen(typeof(Label), nameof(Label.TextChanged), OnTextChanged);
    }

    /// <summary>Has the letters drawn as they stand in the label's glyphs now.</summary>
    protected void UpdateVertexData() => Label?.ShowGlyphs();

    /// <summary>Puts all letters back where the text has them.</summary>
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

    /// <summary>Shows each visible letter as the function gives it.</summary>
    protected void TransformGlyphs(Func<GlyphLook, TextCharacter, GlyphLook> bend)
    {
        if (Label is not { } label)
            return;

        var (characters, glyphs) = (label.Layout.Characters, label.Glyphs);
        for (var i = 0; i < glyphs.Length; i++)
        {
            if (characters[i].IsVisible)
                glyphs[i] = bend(glyphs[i], characters[i]);
        }
        UpdateVertexData();
    }

    /// <summary>Stands a letter on two new lower corners, leaning by an angle.</summary>
    protected static GlyphLook PlaceGlyph(GlyphLook glyph, Vector2 lowerLeft, Vector2 lowerRight, float radians) => glyph with
    {
        LowerLeft = lowerLeft,
        LowerRight = lowerRight,
        UpperLeft = lowerLeft + Turn(glyph.UpperLeft - glyph.LowerLeft, radians),
        UpperRight = lowerRight + Turn(glyph.UpperRight - glyph.LowerRight, radians),
    };

    /// <summary>Counter-clockwise.</summary>
    protected static Vector2 Turn(Vector2 vector, float radians) => Vector2.Transform(vector, Matrix3x2.CreateRotation(radians));

    private void OnTextChanged(Label changed)
    {
        if (!Refreshing && changed.Owner == Owner)
            ApplyModifier();
    }
}
