namespace MORV.Client;

/// <summary>One rune in force. It jumps when it acts, and explains itself under the pointer.</summary>
public sealed class CombatRuneEntry : Component, IPointerHover
{
    private readonly Image m_icon = null!;

    private RuneInstance? m_rune;

    public void Initialize(RuneInstance rune)
    {
        m_rune = rune;
        m_icon.ApplySprite(rune.Template.Appearance?.m_spriteTID ?? tid.NULL);
        Listen(rune.Combat, nameof(rune.Combat.OnRuneActivated), OnRuneActivated);
    }

    public void OnPointerEnter(PointerEvent e) =>
        BattleWidgets.Explain(Owner, m_rune?.Template.Appearance?.m_name, () => m_rune?.Template.Appearance?.m_desc.Text);

    public void OnPointerExit(PointerEvent e) => BattleWidgets.StopExplaining();

    protected override void OnDeactivated() => m_rune = null;

    private void OnRuneActivated(RuneInstance rune)
    {
        if (rune == m_rune)
            Owner.Get<Animator>()?.SetTrigger("tActivated");
    }
}
