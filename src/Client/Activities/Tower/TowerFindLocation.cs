namespace MORV.Client;

/// <summary>The tower, as a place where things are found.</summary>
internal sealed class TowerFindLocation(TowerSettings it) : HubFindLocation<TowerSettings>(it), IConditionallyReachableSpecialMarketFeature
{
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        It.IsReachable(Session) ? null
        : It.IsTowerUnlocked(Session) ? Session.LocSettings.m_towerClosedText
        : Session.LocSettings.m_towerLockedText;

    public bool IsReachable(GameSession session) => It.IsReachable(session);

    public void OpenFeatureSpecialMarket(int storeTID, string? focusBundleSKU) =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(
            HomePhase.Destination.Tower, destinationStoreTID: storeTID, focusBundleSKU: focusBundleSKU));

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tower);
}
