namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_guildOverviewUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildRenameUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildEditMOTDUITID;

    public int GuildOverviewUITID => m_guildOverviewUITID;
    public int GuildRenameUITID => m_guildRenameUITID;
    public int GuildEditMOTDUITID => m_guildEditMOTDUITID;
}
