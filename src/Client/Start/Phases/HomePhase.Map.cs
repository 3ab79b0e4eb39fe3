namespace MORV.Client;

// Ways to open the map of the boards.
public sealed partial class HomePhase
{
    /// <summary>The kind of journey that the player last selected on the map, or Campaign if there was none.</summary>
    public static MapMode LastSelectedJourneyMode { get; set; }

    private static AdventureMapSettings Map => Session.AdventureMapSettings;

    /// <summary>Opens the map in place of the hub.</summary>
    /// <param name="targetTID">The board to look at; 0 for the camera's last position.</param>
    public static void OpenAdventureMap(int targetTID, MapMode mapMode)
    {
        MakeRoomForMap();
        AdventureMapUI.OpenUI(targetTID, mapMode);
    }

    /// <summary>Opens the bounty board in place of the hub.</summary>
    public static void OpenBountyBoardMap()
    {
        MakeRoomForMap();
        BountyBoardMapDisplay.OpenMap();
    }

    /// <summary>Opens the map of the strongholds in place of the hub.</summary>
    /// <param name="targetTID">A stronghold whose levels are opened right away; 0 for none.</param>
    public static void OpenFactionStrongholdsMap(int targetTID)
    {
        MakeRoomForMap();
        FactionStrongholdsMapDisplay.OpenMap(targetTID);
    }

    /// <param name="mapMode">Null for the mode to which the board belongs.</param>
    public static void GoToAdventureMapBoard(int boardTID, MapMode? mapMode = null) => GoToDestination(
        new HomePhaseDestinationInfo(Destination.AdventureMap, boardTID, mapMode: mapMode ?? Map.GetMapModeForBoardTID(boardTID)));

    public static void GoToCampaignAdventureMap() => GoToAdventureMapBoard(Session.CurrentCampaignBoard, MapMode.Campaign);

    public static void GoToAdventureMapLastViewedJourneyDifficulty()
    {
        if (LastSelectedJourneyMode == MapMode.Campaign)
            LastSelectedJourneyMode = HardestJourney();
        GoToJourney(LastSelectedJourneyMode);
    }

    public static void GoToAdventureMapHighestDifficultyJourneyUnlocked() => GoToJourney(HardestJourney());

    public static void GoToAdventureMapCampaignOrJourney()
    {
        if (Session.IsCampaignComplete())
            GoToAdventureMapHighestDifficultyJourneyUnlocked();
        else
            GoToCampaignAdventureMap();
    }

    /// <summary>Returns Normal if none is unlocked.</summary>
    private static MapMode HardestJourney() => Map.GetLastMapModeUnlocked(Session) is not MapMode.Campaign and var mode ? mode : MapMode.Normal;

    private static void GoToJourney(MapMode mode) => GoToAdventureMapBoard(Map.GetLastUnlockedBoardForMode(Session, mode), mode);
}
