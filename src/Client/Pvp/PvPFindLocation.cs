namespace MORV.Client;

/// <summary>The league as a place where items can be found.</summary>
internal sealed class PvPFindLocation(PvPSettings rule) : HubFindLocation<PvPSettings>(rule)
{
    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) =>
        FindSettings.Instance.PvPFindEntryAppearance?.SpriteTID ?? tid.NULL;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => Session.EnablePvP;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        !PvPManager.IsPvPAvailable() ? Session.LocSettings.PvPLockedText
        : PvPManager.Instance.IsSeasonUpdateInProgress ? new("LEAGUE_BEING_COUNTED")
        : null;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.PvP);
}
