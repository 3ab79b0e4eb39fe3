namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_allEnchantmentsUITID;
    [TemplateIDField(Required = true)] public int m_amuletEnchantUITID;
    [TemplateIDField(Required = true)] public int m_amuletUpgradeUITID;
    [TemplateIDField(Required = true)] public int m_diceUpgradeUITID;
    [TemplateIDField(Required = true)] public int m_gearUpgradeUITID;
    [TemplateIDField(Required = true)] public int m_gearInspectorUITID;
    [TemplateIDField(Required = true)] public int m_diceInspectorUITID;

    // The default tiles, for items that don't have their own.
    [TemplateIDField(Required = true)] public int m_gearEntryTID;
    [TemplateIDField(Required = true)] public int m_diceEntryTID;
    [TemplateIDField(Required = true)] public int m_enchantmentEntryTID;

    public ResourcesState m_itemUpgradeResourcesState = new();
}
