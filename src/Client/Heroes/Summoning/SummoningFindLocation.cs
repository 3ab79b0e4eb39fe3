namespace MORV.Client;

/// <summary>A portal as a place where things can be found. It is only listed while it is open.</summary>
internal sealed class SummoningFindLocation(SummoningTemplate rule) : HubFindLocation<SummoningTemplate>(rule)
{
    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) =>
        CurrencyHelpers.GetSpriteTIDForCurrency(Rule.GetScrollPrice()?.ID ?? "");

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => Rule.Appearance?.Name;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => Portals.Open.Any(portal => portal.TID == Rule.TID);

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        LobbyPhase.HomePhaseUnlocked() ? null : new("FIND_NOT_YET");

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.Summoning, Rule.TID);
}
