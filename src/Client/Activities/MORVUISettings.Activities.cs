namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_activitiesUITID;
    [TemplateIDField(Required = true)] public int m_adventureMapInfoUITID;
    [TemplateIDField(Required = true)] public int m_adventureMapNodeInspectorUITID;
    [TemplateIDField(Required = true)] public int m_adventureMapNodeUITID;
    [TemplateIDField(Required = true)] public int m_adventureMapUITID;
    [TemplateIDField(Required = true)] public int m_bountyBoardCompleteUITID;
    [TemplateIDField(Required = true)] public int m_bountyBoardHomeUITID;
    [TemplateIDField(Required = true)] public int m_bountyBoardHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_enterTowerConfirmationUITID;
    [TemplateIDField(Required = true)] public int m_journeyMapNodeInspectorUITID;
    [TemplateIDField(Required = true)] public int m_sweepInspectorUITID;
    [TemplateIDField(Required = true)] public int m_towerCharacterSelectionUITID;
    [TemplateIDField(Required = true)] public int m_towerInfoUITID;
    [TemplateIDField(Required = true)] public int m_towerInstantWinRewardsUITID;
    [TemplateIDField(Required = true)] public int m_towerSectionCompleteUITID;
    [TemplateIDField(Required = true)] public int m_towerUITID;

    /// <summary>The bar above the tower, the guild's screens and the friends.</summary>
    public ResourcesState m_activityResourcesState = new();
}
