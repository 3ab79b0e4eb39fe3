namespace MORV.Client;

/// <summary>Its card tells what a skill does at its level, or a passive of the same fighter.</summary>
public sealed class SkillTooltipEmitter : AppearanceTooltipEmitter
{
    private AppearanceComponent? m_appearance;

    public override AppearanceComponent? Appearance => m_appearance;

    public void Initialize(SkillInstance skill)
    {
        m_appearance = new() { m_name = skill.Template.Appearance?.Name ?? new(), m_desc = "BATTLE_SKILL_DOES" };
        DescMadLibs = MadlibBlock.WithWords("TEXT", () => skill.Describe(skill.SaveData?.Progress));
    }

    public void Initialize(TalentTemplate passive) => (m_appearance, DescMadLibs) = (passive.Appearance, null);
}
