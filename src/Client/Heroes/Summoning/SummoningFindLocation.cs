namespace MORV.Client;

/// <summary>A portal, as a place where things are found. It is listed while it is open.</summary>
internal sealed class SummoningFindLocation(SummoningTemplate it) : HubFindLocation<SummoningTemplate>(it)
{
    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) =>
        CurrencyHelpers.GetSpriteTIDForCurrency(It.GetScrollPrice()?.ID ?? "");

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => It.Appearance?.Name;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => Portals.Open.Any(portal => portal.TID == It.TID);

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        LobbyPhase.HomePhaseUnlocked() ? null : new("FIND_NOT_YET");

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Summoning, It.TID);
}
