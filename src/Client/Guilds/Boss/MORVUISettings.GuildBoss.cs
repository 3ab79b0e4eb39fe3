namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_guildBossUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildBossLeaderboardUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildBossHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildBossCharacterSelectionUITID;

    public int GuildBossUITID => m_guildBossUITID;
    public int GuildBossLeaderboardUITID => m_guildBossLeaderboardUITID;
    public int GuildBossHowItWorksUITID => m_guildBossHowItWorksUITID;
    public int GuildBossCharacterSelectionUITID => m_guildBossCharacterSelectionUITID;
}
