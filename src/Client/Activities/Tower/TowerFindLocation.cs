namespace MORV.Client;

/// <summary>The tower, as a place where things are found.</summary>
internal sealed class TowerFindLocation(TowerSettings it) : HubFindLocation<TowerSettings>(it)
{
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        It.IsReachable(Session) ? null
        : It.IsTowerUnlocked(Session) ? Session.LocSettings.m_towerClosedText
        : Session.LocSettings.m_towerLockedText;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tower);
}
