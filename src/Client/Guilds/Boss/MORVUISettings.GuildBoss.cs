namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_guildBossUITID;
    [TemplateIDField(Required = true)] public int m_guildBossLeaderboardUITID;
    [TemplateIDField(Required = true)] public int m_guildBossHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_guildBossCharacterSelectionUITID;
}
