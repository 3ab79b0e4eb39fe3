namespace MORV.Client;

/// <summary>
/// Explains what a skill does at its level, or what a passive skill does. The effects that it mentions are explained too, because the
/// tooltip may cover the line that does this otherwise.
/// </summary>
public sealed class SkillTooltipEmitter : AppearanceTooltipEmitter
{
    private AppearanceComponent? m_appearance;

    public override AppearanceComponent? Appearance => m_appearance;

    /// <summary>Null for a passive skill.</summary>
    public CombatantSkillInstance? Skill { get; private set; }

    public bool IsOpen => Card is { State: not TooltipVisual.TooltipState.Closed };

    public void Initialize(CombatantSkillInstance skill) =>
        Tell(skill, skill.Template.Appearance, () => skill.Describe(skill.SaveData?.Progress));

    public void Initialize(TalentTemplate passive) => Tell(null, passive.Appearance, () => passive.Appearance?.Desc.Text);

    private void Tell(CombatantSkillInstance? skill, AppearanceComponent? it, Func<string?> describe)
    {
        Skill = skill;
        m_appearance = new() { Name = it?.Name ?? new(), Desc = "BATTLE_SKILL_DOES" };
        DescMadLibs = MadlibBlock.WithWords("TEXT", () => EffectGlossary.WithExplanations(describe()));
    }
}
