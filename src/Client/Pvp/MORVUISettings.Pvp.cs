namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_pvpUITID;
    [TemplateIDField(Required = true)] public int m_pvpInfoUITID;
    [TemplateIDField(Required = true)] public int m_pvpLeaderboardUITID;
    [TemplateIDField(Required = true)] public int m_pvpLeaguesUITID;
}
