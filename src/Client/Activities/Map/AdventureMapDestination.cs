namespace MORV.Client;

/// <summary>The map of the boards, in the place of the hub. Whoever asks for no board and no journey finds it as they left it.</summary>
[Opens(HomePhase.Destination.AdventureMap)]
internal sealed class AdventureMapDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        HomePhase.MakeRoomForMap();
        AdventureMapUI.OpenUI(
            info.TargetTID, info is { TargetTID: tid.NULL, MapMode: MapMode.Campaign } ? HomePhase.LastSelectedMapMode : info.MapMode);
    }
}

/// <summary>The same map, where the player last was on it for a journey.</summary>
[Opens(HomePhase.Destination.Journey)]
internal sealed class JourneyDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => HomePhase.GoToAdventureMapLastViewedJourneyDifficulty();
}
