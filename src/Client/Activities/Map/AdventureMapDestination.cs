namespace MORV.Client;

/// <summary>Opens the map of boards.</summary>
[Opens(HomePhase.Destination.AdventureMap)]
internal sealed class AdventureMapDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => HomePhase.OpenAdventureMap(info.TargetTID, info.MapMode);
}

/// <summary>Opens the map at the board that the campaign is on.</summary>
[Opens(HomePhase.Destination.Campaign)]
internal sealed class CampaignDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => HomePhase.GoToCampaignAdventureMap();
}

/// <summary>Opens the map in the journey mode that the player saw last.</summary>
[Opens(HomePhase.Destination.Journey)]
internal sealed class JourneyDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => HomePhase.GoToAdventureMapLastViewedJourneyDifficulty();
}
