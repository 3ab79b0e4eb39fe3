namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_playerCustomizeUITID;
    [TemplateIDField(Required = true)] private readonly int m_playerHandleRenameUITID;
    [TemplateIDField(Required = true)] private readonly int m_playerTitleSelectionUITID;
    [TemplateIDField(Required = true)] private readonly int m_playerCustomizationOptionInspectorUITID;

    public int PlayerCustomizeUITID => m_playerCustomizeUITID;
    public int PlayerHandleRenameUITID => m_playerHandleRenameUITID;
    public int PlayerTitleSelectionUITID => m_playerTitleSelectionUITID;
    public int PlayerCustomizationOptionInspectorUITID => m_playerCustomizationOptionInspectorUITID;
}
