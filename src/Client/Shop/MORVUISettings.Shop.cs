namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField] public int m_shopUITID;
    [TemplateIDField] public int m_vipUITID;
}
