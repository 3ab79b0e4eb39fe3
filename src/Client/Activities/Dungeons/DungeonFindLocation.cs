namespace MORV.Client;

/// <summary>A dungeon, as a place where things are found.</summary>
internal sealed class DungeonFindLocation(DungeonTemplate it) : HubFindLocation<DungeonTemplate>(it)
{
    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) => It.DisplaySpriteTID;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => It.DisplayName;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) =>
        !It.FutureUnlock && It.ScheduleAllowsEntry(Session.UtcNow);

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        It.IsUnlocked(Session) ? null : It.GetLockedText();

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) =>
        It.KindOnScreen() is { } kind ? new(kind.HomePhaseDestination, It.TID) : null;
}
