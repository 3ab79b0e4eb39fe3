namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_guildUIUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildMembersUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildSearchUITID;
    [TemplateIDField(Required = true)] private readonly int m_createGuildUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildCustomizationUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildToastUITID;
    [TemplateIDField(Required = true)] private readonly int m_notEnoughGuildLevelUITID;
    [TemplateIDField(Required = true)] private readonly int m_encounterInProgressUI;
    [TemplateIDField(Required = true)] private readonly int m_enemyDefeatedUITID;

    public int GuildUITID => m_guildUIUITID;
    public int GuildHowItWorksUITID => m_guildHowItWorksUITID;
    public int GuildMembersUITID => m_guildMembersUITID;
    public int GuildSearchUITID => m_guildSearchUITID;
    public int CreateGuildUITID => m_createGuildUITID;
    public int GuildCustomizationUITID => m_guildCustomizationUITID;
    public int GuildToastUITID => m_guildToastUITID;
    public int NotEnoughGuildLevelUITID => m_notEnoughGuildLevelUITID;
    public int EncounterInProgressUITID => m_encounterInProgressUI;
    public int EnemyDefeatedUITID => m_enemyDefeatedUITID;
}
