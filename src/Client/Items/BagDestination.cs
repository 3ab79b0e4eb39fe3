namespace MORV.Client;

/// <summary>Opens the bag.</summary>
[Opens(HomePhase.Destination.Bag)]
internal sealed class BagDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => BagUI.OpenUI();
}
