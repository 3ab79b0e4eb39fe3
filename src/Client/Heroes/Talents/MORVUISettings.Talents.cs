namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_talentsUITID;
    [TemplateIDField(Required = true)] public int m_purchaseTalentPointsUITID;
    [TemplateIDField(Required = true)] public int m_resetTalentsUITID;

    public ResourcesState m_talentsResourcesState = new();
}
