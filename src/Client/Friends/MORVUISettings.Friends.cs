namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_friendsUITID;

    public int FriendsUITID => m_friendsUITID;
}
