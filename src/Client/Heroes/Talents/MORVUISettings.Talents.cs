namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_talentsUITID;
    [TemplateIDField(Required = true)] private readonly int m_talentsHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_purchaseTalentPointsUITID;
    [TemplateIDField(Required = true)] private readonly int m_resetTalentsUITID;

    /// <summary>The inspector for a tier talent, and the one for a talent that only raises a stat.</summary>
    [TemplateIDField(Required = true)] private readonly int m_talentTierNodeInspectorUITID, m_talentStatNodeInspectorUITID;

    private readonly ResourcesState m_talentsResourcesState = new();

    public int TalentsUITID => m_talentsUITID;
    public int TalentsHowItWorksUITID => m_talentsHowItWorksUITID;
    public int PurchaseTalentPointsUITID => m_purchaseTalentPointsUITID;
    public int ResetTalentsUITID => m_resetTalentsUITID;
    public int TalentTierNodeInspectorUITID => m_talentTierNodeInspectorUITID;
    public int TalentStatNodeInspectorUITID => m_talentStatNodeInspectorUITID;
    public ResourcesState TalentsResourcesState => m_talentsResourcesState;
}
