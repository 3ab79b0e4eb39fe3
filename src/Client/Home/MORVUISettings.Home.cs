namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_titleUITID;
    [TemplateIDField(Required = true)] private readonly int m_homeUITID;
    [TemplateIDField(Required = true)] private readonly int m_playerLevelUpUITID;
    [TemplateIDField(Required = true)] private readonly int m_boardOptionsUITID;
    [TemplateIDField(Required = true)] private readonly int m_linkDeviceTransferUITID;

    public int TitleUITID => m_titleUITID;
    public int HomeUITID => m_homeUITID;
    public int PlayerLevelUpUITID => m_playerLevelUpUITID;
    public int BoardOptionsUITID => m_boardOptionsUITID;
    public int LinkDeviceTransferUITID => m_linkDeviceTransferUITID;
}
