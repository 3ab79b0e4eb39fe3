namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_shopUITID;
    [TemplateIDField(Required = true)] public int m_storeItemDetailsUITID;
    [TemplateIDField] public int m_vipUITID;
}
