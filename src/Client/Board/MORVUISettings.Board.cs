namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_adventureCardUITID;
    [TemplateIDField(Required = true)] public int m_boardCompleteUITID;
    [TemplateIDField(Required = true)] public int m_boardHUDUITID;
    [TemplateIDField(Required = true)] public int m_campaignCompleteUITID;
    [TemplateIDField(Required = true)] public int m_cardInspectorUITID;
    [TemplateIDField(Required = true)] public int m_cardInventoryUITID;
    [TemplateIDField(Required = true)] public int m_casinoCardUITID;
    [TemplateIDField(Required = true)] public int m_combatantResurrectionUITID;
    [TemplateIDField(Required = true)] public int m_forgeSabotagedUITID;
    [TemplateIDField(Required = true)] public int m_journalCardUITID;
    [TemplateIDField(Required = true)] public int m_journeyCompleteUITID;
    [TemplateIDField(Required = true)] public int m_merchantCardUITID;
    [TemplateIDField(Required = true)] public int m_skillCheckFailUITID;
    [TemplateIDField(Required = true)] public int m_skillCheckHowItWorkUITID;
    [TemplateIDField(Required = true)] public int m_skillCheckSuccessUITID;
    [TemplateIDField(Required = true)] public int m_skillCheckUITID;
    [TemplateIDField(Required = true)] public int m_stashQuickInfoUITID;
    [TemplateIDField(Required = true)] public int m_stashUITID;
    [TemplateIDField(Required = true)] public int m_storyAndSubGoalInProgressUITID;
    [TemplateIDField(Required = true)] public int m_storyGoalAcceptUITID;
    [TemplateIDField(Required = true)] public int m_storyGoalCompleteUITID;
    [TemplateIDField(Required = true)] public int m_storyGoalInProgresUITID;
    [TemplateIDField(Required = true)] public int m_teleportConfirmationUITID;
    [TemplateIDField(Required = true)] public int m_teleportMaskUITID;
    [TemplateIDField(Required = true)] public int m_treasureCardUITID;
    [TemplateIDField(Required = true)] public int m_turnstileArrowsUITID;
}
