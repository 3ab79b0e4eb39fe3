namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_guildOverviewUITID;
    [TemplateIDField(Required = true)] public int m_guildRenameUITID;
    [TemplateIDField(Required = true)] public int m_guildEditMOTDUITID;
}
