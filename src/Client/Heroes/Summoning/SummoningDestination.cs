namespace MORV.Client;

/// <summary>Summoning, at the portal that is the target; without one, where the player has letters to send.</summary>
[Opens(HomePhase.Destination.Summoning)]
internal sealed class SummoningDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => SummoningUI.OpenUI(
        info.TargetTID != tid.NULL ? info.TargetTID : Portals.Open.FirstOrDefault(portal => portal.GetScrollCount() > 0)?.TID ?? tid.NULL);
}
