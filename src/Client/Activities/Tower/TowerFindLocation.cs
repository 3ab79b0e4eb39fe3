namespace MORV.Client;

/// <summary>The tower, as a place where things can be found.</summary>
internal sealed class TowerFindLocation(TowerSettings rule) : HubFindLocation<TowerSettings>(rule), IConditionallyReachableSpecialMarketFeature
{
    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Rule.IsReachable(Session) ? null
        : Rule.IsTowerUnlocked(Session) ? Session.LocSettings.TowerClosedText
        : Session.LocSettings.TowerLockedText;

    public override bool IsHere => Session.IsTowerMode;

    public bool IsReachable(GameSession session) => Rule.IsReachable(session);

    public void OpenFeatureSpecialMarket(int storeTID, string? focusBundleSKU) =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(
            HomePhase.Destination.Tower, destinationStoreTID: storeTID, focusBundleSKU: focusBundleSKU));

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Tower);
}
