namespace MORV.Client;

// The ways to the map of the boards.
public sealed partial class HomePhase
{
    /// <summary>The kind of journey that the player last chose on the map; Campaign: none yet.</summary>
    public static MapMode LastSelectedJourneyMode { get; set; }

    /// <summary>What the map showed when the player last chose: the story, or a kind of journey.</summary>
    public static MapMode LastSelectedMapMode { get; set; }

    private static AdventureMapSettings Map => Session.AdventureMapSettings;

    /// <param name="mapMode">Null: the one that the board belongs to.</param>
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

    /// <summary>Normal while none is open.</summary>
    private static MapMode HardestJourney() => Map.GetLastMapModeUnlocked(Session) is not MapMode.Campaign and var mode ? mode : MapMode.Normal;

    private static void GoToJourney(MapMode mode) => GoToAdventureMapBoard(Map.GetLastUnlockedBoardForMode(Session, mode), mode);
}
