namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_titleUITID;
    [TemplateIDField(Required = true)] public int m_homeUITID;
    [TemplateIDField(Required = true)] public int m_playerLevelUpUITID;
    [TemplateIDField(Required = true)] public int m_boardOptionsUITID;
    [TemplateIDField(Required = true)] public int m_linkDeviceTransferUITID;
}
