namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_guildChatUITID;

    public int GuildChatUITID => m_guildChatUITID;
}
