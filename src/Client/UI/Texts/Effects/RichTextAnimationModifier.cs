namespace MORV.Client;

/// <summary>Plays an animation letter by letter: they slide, grow or fade in, one after the other.</summary>
public sealed class RichTextAnimationModifier : RichTextModifier
{
    private const float NOT_STARTED = -1;

    /// <summary>Paths of <see cref="TextAnimation"/> files.</summary>
    private readonly List<TextAnimation> m_animations = [];

    /// <summary>Goes on while the game is paused.</summary>
    private readonly bool m_useDeltaTimeReal;

    /// <summary>Which of the animations plays; a fraction, so that an animator's clip can set it. Below 0: none.</summary>
    private float m_playAnimation = -1;

    private TextAnimation? m_anim;
    private float m_fAnimTime = NOT_STARTED;

    // The letters that it last worked on, and how they stood before: each frame is made from those, so nothing has to be undone.
    private GlyphLook[]? m_glyphs;
    private GlyphLook[] m_unmoved = [];

    public float PlayAnimation { get => m_playAnimation; set => m_playAnimation = value; }

    public bool IsPlaying => !float.IsPositiveInfinity(m_fAnimTime);

    public TextAnimation? GetNextAnimation() => m_playAnimation >= 0 ? m_animations.ElementAtOrDefault((int)m_playAnimation) : null;

    /// <summary>Puts the letters back as they stood before.</summary>
    public void StopAnim()
    {
        if (m_anim is not null && m_glyphs is not null)
            m_unmoved.CopyTo(m_glyphs, 0);
        m_anim = null;
    }

    public override void ApplyModifier() => UpdateAnimation(0);

    public void UpdateAnimation(float deltaTime)
    {
        // Its time waits for a text.
        if (Refreshing || m_anim is null || Label is not { } label || !label.Layout.Characters.Any(character => character.IsVisible))
            return;

        if (m_glyphs != label.Glyphs)
            (m_glyphs, m_unmoved) = (label.Glyphs, [.. label.Glyphs]);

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
        (m_anim, m_fAnimTime) = (GetNextAnimation(), NOT_STARTED);
    }
}
