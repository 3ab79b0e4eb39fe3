namespace MORV.Client;

/// <summary>The bounty board with its notices.</summary>
[Opens(HomePhase.Destination.BountyBoard)]
internal sealed class BountyBoardDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        HomePhase.MakeRoomForMap();
        BountyBoardMapDisplay.OpenMap();
    }
}
