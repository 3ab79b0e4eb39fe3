namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_zigguratUITID;
    [TemplateIDField(Required = true)] public int m_zigguratHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_zigguratLeaderboardUITID;
    [TemplateIDField(Required = true)] public int m_zigguratParticipantsUITID;
    [TemplateIDField(Required = true)] public int m_zigguratRecapUITID;
    [TemplateIDField(Required = true)] public int m_zigguratUnlockUITID;
    [TemplateIDField(Required = true)] public int m_zigguratCharacterSelectionUITID;
}
