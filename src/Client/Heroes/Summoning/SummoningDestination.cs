namespace MORV.Client;

/// <summary>The hub destination for summoning.</summary>
[Opens(HomePhase.Destination.Summoning)]
internal sealed class SummoningDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => SummoningUI.OpenUI(info.TargetTID);
}
