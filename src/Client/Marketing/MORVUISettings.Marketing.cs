namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_advertUITID;

    public int AdvertUITID => m_advertUITID;
}
