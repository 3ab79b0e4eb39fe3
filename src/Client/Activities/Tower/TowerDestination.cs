namespace MORV.Client;

/// <summary>The tower, for a player who has reached it.</summary>
[Opens(HomePhase.Destination.Tower)]
internal sealed class TowerDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (!Session.TowerSettings.IsReachable(Session))
            return;
        TowerUI.OpenUI();
        HomePhase.OpenRelatedStore(info);
    }
}
