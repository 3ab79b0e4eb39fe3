namespace MORV.Client;

/// <summary>The bag.</summary>
[Opens(HomePhase.Destination.Bag)]
internal sealed class BagDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => BagUI.OpenUI();
}
