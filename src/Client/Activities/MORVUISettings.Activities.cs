namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_activitiesUITID;
    [TemplateIDField(Required = true)] private readonly int m_adventureMapInfoUITID;
    [TemplateIDField(Required = true)] private readonly int m_adventureMapNodeInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_adventureMapNodeUITID;
    [TemplateIDField(Required = true)] private readonly int m_adventureMapUITID;
    [TemplateIDField(Required = true)] private readonly int m_bountyBoardCompleteUITID;
    [TemplateIDField(Required = true)] private readonly int m_bountyBoardHomeUITID;
    [TemplateIDField(Required = true)] private readonly int m_bountyBoardHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_enterTowerConfirmationUITID;
    [TemplateIDField(Required = true)] private readonly int m_journeyMapNodeInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_sweepInspectorUI;
    [TemplateIDField(Required = true)] private readonly int m_towerCharacterSelectionUITID;
    [TemplateIDField(Required = true)] private readonly int m_towerInfoUITID;
    [TemplateIDField(Required = true)] private readonly int m_towerInstantWinRewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_towerSectionCompleteUITID;
    [TemplateIDField(Required = true)] private readonly int m_towerUITID;

    /// <summary>The bar above the tower, the guild's screens and the friends.</summary>
    private readonly ResourcesState m_activityResourcesState = new();

    public int ActivitiesUITID => m_activitiesUITID;
    public int AdventureMapInfoUITID => m_adventureMapInfoUITID;
    public int AdventureMapNodeInspectorUITID => m_adventureMapNodeInspectorUITID;
    public int AdventureMapNodeUITID => m_adventureMapNodeUITID;
    public int AdventureMapUITID => m_adventureMapUITID;
    public int BountyBoardCompleteUITID => m_bountyBoardCompleteUITID;
    public int BountyBoardHomeUITID => m_bountyBoardHomeUITID;
    public int BountyBoardHowItWorksUITID => m_bountyBoardHowItWorksUITID;
    public int EnterTowerConfirmationUITID => m_enterTowerConfirmationUITID;
    public int JourneyMapNodeInspectorUITID => m_journeyMapNodeInspectorUITID;
    public int SweepInspectorUI => m_sweepInspectorUI;
    public int TowerCharacterSelectionUITID => m_towerCharacterSelectionUITID;
    public int TowerInfoUITID => m_towerInfoUITID;
    public int TowerInstantWinRewardsUITID => m_towerInstantWinRewardsUITID;
    public int TowerSectionCompleteUITID => m_towerSectionCompleteUITID;
    public int TowerUITID => m_towerUITID;
    public ResourcesState ActivityResourcesState => m_activityResourcesState;

    /// <summary>The HUD on the tower's boards, as named by its game mode; 0 for the usual one.</summary>
    [PublicAPI] public int TowerBoardHUDUITID => GameManager.Session.TowerMode?.OverrideBoardHUDUITID ?? tid.NULL;

    /// <summary>The HUD on the bounty board's boards, as named by its own settings; 0 for the usual one.</summary>
    [PublicAPI] public int BountyBoardHUDUITID => GameManager.Session.BountyBoardSettings.OverrideBoardHUDUITID;
}
