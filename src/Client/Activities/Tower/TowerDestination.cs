namespace MORV.Client;

/// <summary>Opens the tower, if the player has unlocked it.</summary>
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
