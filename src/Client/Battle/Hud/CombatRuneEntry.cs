namespace MORV.Client;

/// <summary>One active rune. It's animated when it takes effect, and hovering explains it.</summary>
public sealed class CombatRuneEntry : AppearanceTooltipEmitter
{
    [FromLayout] private readonly Image m_icon = null!;

    private RuneInstance? m_rune;

    public override AppearanceComponent? Appearance => m_rune?.Template.Appearance;

    public void Initialize(RuneInstance rune)
    {
        m_rune = rune;
        m_icon.ApplySprite(rune.Template.Appearance?.SpriteTID ?? tid.NULL);
        Listen(rune.Combat, nameof(rune.Combat.OnRuneActivated), OnRuneActivated);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_rune = null;
    }

    private void OnRuneActivated(RuneInstance rune)
    {
        if (rune == m_rune)
            Owner.Get<Animator>()?.SetTrigger("tActivated");
    }
}
