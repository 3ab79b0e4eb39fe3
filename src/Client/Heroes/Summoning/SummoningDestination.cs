namespace MORV.Client;

/// <summary>The hub destination for summoning. Without a target, it opens the first portal for which the player has scrolls.</summary>
[Opens(HomePhase.Destination.Summoning)]
internal sealed class SummoningDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => SummoningUI.OpenUI(
        info.TargetTID != tid.NULL ? info.TargetTID : Portals.Open.FirstOrDefault(portal => portal.GetScrollCount() > 0)?.TID ?? tid.NULL);
}
