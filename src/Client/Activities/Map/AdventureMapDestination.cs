namespace MORV.Client;

/// <summary>The map of the boards, in the place of the hub.</summary>
[Opens(HomePhase.Destination.AdventureMap)]
internal sealed class AdventureMapDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        HomePhase.MakeRoomForMap();
        AdventureMapUI.OpenUI(info.TargetTID, info.MapMode);
    }
}

/// <summary>The same map, where the player last was on it for a journey.</summary>
[Opens(HomePhase.Destination.Journey)]
internal sealed class JourneyDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => HomePhase.GoToAdventureMapLastViewedJourneyDifficulty();
}
