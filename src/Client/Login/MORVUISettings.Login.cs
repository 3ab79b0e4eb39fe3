namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_accountUITID;

    public int AccountUITID => m_accountUITID;
}
