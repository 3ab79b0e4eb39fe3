namespace MORV.Client;

/// <summary>Opens the bounty board.</summary>
[Opens(HomePhase.Destination.BountyBoard)]
internal sealed class BountyBoardDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => HomePhase.OpenBountyBoardMap();
}
