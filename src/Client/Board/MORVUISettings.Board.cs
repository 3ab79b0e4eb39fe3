namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_adventureCardUITID;
    [TemplateIDField(Required = true)] private readonly int m_boardCompleteUITID;
    [TemplateIDField(Required = true)] private readonly int m_boardHUDUITID;
    [TemplateIDField(Required = true)] private readonly int m_campaignCompleteUITID;
    [TemplateIDField(Required = true)] private readonly int m_cardInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_cardInventoryUITID;
    [TemplateIDField(Required = true)] private readonly int m_casinoCardUI;
    [TemplateIDField(Required = true)] private readonly int m_combatantResurrectionUITID;
    [TemplateIDField(Required = true)] private readonly int m_forgeSabotagedUITID;
    [TemplateIDField(Required = true)] private readonly int m_journalCardUITID;
    [TemplateIDField(Required = true)] private readonly int m_journeyCompleteUITID;
    [TemplateIDField(Required = true)] private readonly int m_merchantCardUITID;
    [TemplateIDField(Required = true)] private readonly int m_skillCheckFailUITID;
    [TemplateIDField(Required = true)] private readonly int m_skillCheckHowItWorkUITID;
    [TemplateIDField(Required = true)] private readonly int m_skillCheckSuccessUITID;
    [TemplateIDField(Required = true)] private readonly int m_skillCheckUITID;
    [TemplateIDField(Required = true)] private readonly int m_stashQuickInfoUITID;
    [TemplateIDField(Required = true)] private readonly int m_stashUITID;
    [TemplateIDField(Required = true)] private readonly int m_storyAndSubGoalInProgressUITID;
    [TemplateIDField(Required = true)] private readonly int m_storyGoalAcceptUITID;
    [TemplateIDField(Required = true)] private readonly int m_storyGoalCompleteUITID;
    [TemplateIDField(Required = true)] private readonly int m_storyGoalInProgresUITID;
    [TemplateIDField(Required = true)] private readonly int m_teleportConfirmationUITID;
    [TemplateIDField(Required = true)] private readonly int m_teleportMaskUITID;
    [TemplateIDField(Required = true)] private readonly int m_treasureCardUITID;
    [TemplateIDField(Required = true)] private readonly int m_turnstileArrowsUITID;

    public int AdventureCardUITID => m_adventureCardUITID;
    public int BoardCompleteUITID => m_boardCompleteUITID;
    public int BoardHUDUITID => m_boardHUDUITID;
    public int CampaignCompleteUITID => m_campaignCompleteUITID;
    public int CardInspectorUITID => m_cardInspectorUITID;
    public int CardInventoryUITID => m_cardInventoryUITID;
    public int CasinoCardUITID => m_casinoCardUI;
    public int CombatantResurrectionUITID => m_combatantResurrectionUITID;
    public int ForgeSabotagedUITID => m_forgeSabotagedUITID;
    public int JournalCardUITID => m_journalCardUITID;
    public int JourneyCompleteUITID => m_journeyCompleteUITID;
    public int MerchantCardUITID => m_merchantCardUITID;
    public int SkillCheckFailUITID => m_skillCheckFailUITID;
    public int SkillCheckHowItWorkUITID => m_skillCheckHowItWorkUITID;
    public int SkillCheckSuccessUITID => m_skillCheckSuccessUITID;
    public int SkillCheckUITID => m_skillCheckUITID;
    public int StashQuickInfoUITID => m_stashQuickInfoUITID;
    public int StashUITID => m_stashUITID;
    public int StoryAndSubGoalInProgressUITID => m_storyAndSubGoalInProgressUITID;
    public int StoryGoalAcceptUITID => m_storyGoalAcceptUITID;
    public int StoryGoalCompleteUITID => m_storyGoalCompleteUITID;
    public int StoryGoalInProgresUITID => m_storyGoalInProgresUITID;
    public int TeleportConfirmationUITID => m_teleportConfirmationUITID;
    public int TeleportMaskUITID => m_teleportMaskUITID;
    public int TreasureCardUITID => m_treasureCardUITID;
    public int TurnstileArrowsUITID => m_turnstileArrowsUITID;
}
