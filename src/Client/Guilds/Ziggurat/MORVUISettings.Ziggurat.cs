namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_zigguratUITID;
    [TemplateIDField(Required = true)] private readonly int m_zigguratHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_zigguratLeaderboardUITID;
    [TemplateIDField(Required = true)] private readonly int m_zigguratParticipantsUITID;
    [TemplateIDField(Required = true)] private readonly int m_zigguratRecapUITID;
    [TemplateIDField(Required = true)] private readonly int m_zigguratUnlockUITID;
    [TemplateIDField(Required = true)] private readonly int m_zigguratCharacterSelectionUITID;

    public int ZigguratUITID => m_zigguratUITID;
    public int ZigguratHowItWorksUITID => m_zigguratHowItWorksUITID;
    public int ZigguratLeaderboardUITID => m_zigguratLeaderboardUITID;
    public int ZigguratParticipantsUITID => m_zigguratParticipantsUITID;
    public int ZigguratRecapUITID => m_zigguratRecapUITID;
    public int ZigguratUnlockUITID => m_zigguratUnlockUITID;
    public int ZigguratCharacterSelectionUITID => m_zigguratCharacterSelectionUITID;
}
