namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_allEnchantmentsUITID;
    [TemplateIDField(Required = true)] private readonly int m_amuletEnchantUITID;
    [TemplateIDField(Required = true)] private readonly int m_amuletUpgradeUITID;
    [TemplateIDField(Required = true)] private readonly int m_diceUpgradeUITID;
    [TemplateIDField(Required = true)] private readonly int m_gearUpgradeUITID;
    [TemplateIDField(Required = true)] private readonly int m_gearInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_diceInspectorUITID;

    // The default tiles, for items that don't have their own.
    [TemplateIDField(Required = true)] private readonly int m_gearEntryTID;
    [TemplateIDField(Required = true)] private readonly int m_diceEntryTID;
    [TemplateIDField(Required = true)] private readonly int m_enchantmentEntryTID;

    private readonly ResourcesState m_itemUpgradeResourcesState = new();

    public int AllEnchantmentsUITID => m_allEnchantmentsUITID;
    public int AmuletEnchantUITID => m_amuletEnchantUITID;
    public int AmuletUpgradeUITID => m_amuletUpgradeUITID;
    public int DiceUpgradeUITID => m_diceUpgradeUITID;
    public int GearUpgradeUITID => m_gearUpgradeUITID;
    public int GearInspectorUITID => m_gearInspectorUITID;
    public int DiceInspectorUITID => m_diceInspectorUITID;
    public int GearEntryTID => m_gearEntryTID;
    public int DiceEntryTID => m_diceEntryTID;
    public int EnchantmentEntryTID => m_enchantmentEntryTID;
    public ResourcesState ItemUpgradeResourcesState => m_itemUpgradeResourcesState;
}
