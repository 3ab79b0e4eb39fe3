namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_titleUITID;
    [TemplateIDField(Required = true)] public int m_homeUITID;
    [TemplateIDField(Required = true)] public int m_optionsUITID;
    [TemplateIDField(Required = true)] public int m_playerLevelUpUITID;
}
