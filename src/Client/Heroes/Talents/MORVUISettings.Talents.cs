namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_talentsUITID;
    [TemplateIDField(Required = true)] public int m_talentsHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_purchaseTalentPointsUITID;
    [TemplateIDField(Required = true)] public int m_resetTalentsUITID;

    /// <summary>The inspector for a tier talent, and the one for a talent that only raises a stat.</summary>
    [TemplateIDField(Required = true)] public int m_talentTierNodeInspectorUITID, m_talentStatNodeInspectorUITID;

    public ResourcesState m_talentsResourcesState = new();
}
