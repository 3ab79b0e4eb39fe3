namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_playerInspectorUITID;

    public int PlayerInspectorUITID => m_playerInspectorUITID;
}
