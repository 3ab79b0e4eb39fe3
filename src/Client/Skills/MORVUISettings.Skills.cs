namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_skillInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_skillUpgradeUITID;

    public int SkillInspectorUITID => m_skillInspectorUITID;
    public int SkillUpgradeUITID => m_skillUpgradeUITID;
}
