namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_playerCustomizeUITID;
    [TemplateIDField(Required = true)] public int m_playerHandleRenameUITID;
    [TemplateIDField(Required = true)] public int m_playerTitleSelectionUITID;
    [TemplateIDField(Required = true)] public int m_playerCustomizationOptionInspectorUITID;
}
