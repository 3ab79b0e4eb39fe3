namespace MORV.Client;

/// <summary>An animation of the letters of a text, as written in <c>content/text-animations</c>.</summary>
[CreateETLObjectType("textanimation")]
public sealed class TextAnimation : TemplateObject
{
    [ReorderableListField] public List<PropertyAnim> m_curves = [];

    /// <summary>How many seconds it takes until the last letter has finished. Practically infinite if a curve repeats.</summary>
    public float Length => m_curves.Count == 0 ? 0 : m_curves.Max(curve => curve.IsLooping ? float.MaxValue : curve.Length);

    /// <summary>Moves the letters to their places at this time. Letters that haven't started yet are shown as at time 0.</summary>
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
