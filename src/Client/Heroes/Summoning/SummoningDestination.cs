namespace MORV.Client;

/// <summary>Summoning, at the portal that is the target.</summary>
[Opens(HomePhase.Destination.Summoning)]
internal sealed class SummoningDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => SummoningUI.OpenUI(info.TargetTID);
}
