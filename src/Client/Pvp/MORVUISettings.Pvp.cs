namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_pvpUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpInfoUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpLeaderboardUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpLeaguesUITID;

    public int PvPUITID => m_pvpUITID;
    public int PvPInfoUITID => m_pvpInfoUITID;
    public int PvPLeaderboardUITID => m_pvpLeaderboardUITID;
    public int PvPLeaguesUITID => m_pvpLeaguesUITID;
}
