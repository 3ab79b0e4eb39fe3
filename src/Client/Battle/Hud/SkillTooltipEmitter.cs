namespace MORV.Client;

/// <summary>Its card tells what a skill does at its level, or a passive of the same fighter.</summary>
public sealed class SkillTooltipEmitter : AppearanceTooltipEmitter
{
    private AppearanceComponent? m_appearance;

    public override AppearanceComponent? Appearance => m_appearance;

    public void Initialize(SkillInstance skill)
    {
        m_appearance = skill.Template.Appearance;
        DescMadLibs = SkillHelpers.ArgDictToMadLibBlock(skill.GetArgDict(Session));
    }

    public void Initialize(TalentTemplate passive) => (m_appearance, DescMadLibs) = (passive.Appearance, null);
}
