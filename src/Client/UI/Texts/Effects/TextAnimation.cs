namespace MORV.Client;

/// <summary>What each letter of a text does, as written in <c>content/text-animations</c>.</summary>
[CreateETLObjectType("textanimation")]
public sealed class TextAnimation : TemplateObject
{
    [ReorderableListField] public List<PropertyAnim> m_curves = [];

    /// <summary>In seconds, until the last letter is done. With a curve that repeats it never is.</summary>
    public float Length => m_curves.Count == 0 ? 0 : m_curves.Max(curve => curve.IsLooping ? float.MaxValue : curve.Length);

    /// <summary>Moves the letters from their own places to those of this time. One that waits for its turn stands as at 0.</summary>
    public void Apply(TextLayout layout, GlyphLook[] glyphs, float time)
    {
        for (var i = 0; i < glyphs.Length; i++)
        {
            if (layout.Characters[i] is not { IsVisible: true, Area.Height: > 0 } character)
                continue;

            var basePivot = (character.Baseline - character.Area.Y) / character.Area.Height;
            for (var c = m_curves.Count - 1; c >= 0; c--)
            {
                var ownTime = MathF.Max(m_curves[c].AdjustTimeForOrder(time, i, glyphs.Length), 0);
                glyphs[i] = m_curves[c].ApplyAnimation(ownTime, basePivot, glyphs[i]);
            }
        }
    }
}
