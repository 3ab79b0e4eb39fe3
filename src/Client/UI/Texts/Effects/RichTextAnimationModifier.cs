namespace MORV.Client;

/// <summary>Animates a text letter by letter. The letters slide, grow or fade in, one after the other.</summary>
public sealed class RichTextAnimationModifier : RichTextModifier
{
    private const float NOT_STARTED = -1;

    /// <summary>The <see cref="TextAnimation"/>s to choose from. Layouts name their files.</summary>
    [FromLayout] private readonly List<TextAnimation> m_animations = [];

    /// <summary>Whether the animation continues while the game is paused.</summary>
    [FromLayout] private readonly bool m_useDeltaTimeReal;

    /// <summary>The index of the animation to play; negative for none. A float, so that an animator can set it.</summary>
    [FromLayout] private float m_playAnimation = -1;

    private TextAnimation? m_anim;
    private float m_fAnimTime = NOT_STARTED;

    // The letters that were last animated, and their original state. Each frame starts from the originals, so nothing has to be undone.
    private GlyphLook[]? m_glyphs;
    private GlyphLook[] m_unmoved = [];

    public float PlayAnimation { get => m_playAnimation; set => m_playAnimation = value; }

    public bool IsPlaying => !float.IsPositiveInfinity(m_fAnimTime);

    public TextAnimation? GetNextAnimation() => m_playAnimation >= 0 ? m_animations.ElementAtOrDefault((int)m_playAnimation) : null;

    /// <summary>Stops the animation and restores the letters.</summary>
    public void StopAnim()
    {
        if (m_anim is not null && m_glyphs is not null)
            m_unmoved.CopyTo(m_glyphs, 0);
        m_anim = null;
    }

    public override void ApplyModifier() => UpdateAnimation(0);

    public void UpdateAnimation(float deltaTime)
    {
        // The animation doesn't start before there is a visible text.
        if (Refreshing || m_anim is null || Label is not { } label || !label.Layout.Characters.Any(character => character.IsVisible))
            return;

        if (m_glyphs != label.Glyphs)
        {
            m_glyphs = label.Glyphs;
            m_unmoved = [.. label.Glyphs];
        }

        m_fAnimTime = MathF.Max(m_fAnimTime, 0) + deltaTime;
        m_unmoved.CopyTo(m_glyphs, 0);
        m_anim.Apply(label.Layout, m_glyphs, m_fAnimTime);
        UpdateVertexData();
        if (m_fAnimTime >= m_anim.Length)
            m_fAnimTime = float.PositiveInfinity;
    }

    protected override void OnActivated()
    {
        Begin();
        base.OnActivated();
    }

    protected override void OnUpdate()
    {
        if (GetNextAnimation() != m_anim)
            Begin();
        if (IsPlaying)
            UpdateAnimation(m_useDeltaTimeReal ? TimeManager.Instance.DeltaTimeReal : TimeManager.Instance.DeltaTimePause);
    }

    private void Begin()
    {
        StopAnim();
        m_anim = GetNextAnimation();
        m_fAnimTime = NOT_STARTED;
    }
}
