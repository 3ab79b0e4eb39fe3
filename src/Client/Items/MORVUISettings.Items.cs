namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_amuletEnchantUITID;
    [TemplateIDField(Required = true)] public int m_bagUITID;
    [TemplateIDField(Required = true)] public int m_diceUpgradeUITID;
    [TemplateIDField(Required = true)] public int m_gearUpgradeUITID;
    [TemplateIDField(Required = true)] public int m_itemInspectorUITID;

    public ResourcesState m_bagResourcesState = new();
}
