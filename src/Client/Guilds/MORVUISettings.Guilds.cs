namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_guildUIUITID;
    [TemplateIDField(Required = true)] public int m_guildHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_guildMembersUITID;
    [TemplateIDField(Required = true)] public int m_guildSearchUITID;
    [TemplateIDField(Required = true)] public int m_createGuildUITID;
    [TemplateIDField(Required = true)] public int m_guildCustomizationUITID;
    [TemplateIDField(Required = true)] public int m_guildToastUITID;
    [TemplateIDField(Required = true)] public int m_notEnoughGuildLevelUITID;
    [TemplateIDField(Required = true)] public int m_encounterInProgressUI;
    [TemplateIDField(Required = true)] public int m_enemyDefeatedUITID;
}
