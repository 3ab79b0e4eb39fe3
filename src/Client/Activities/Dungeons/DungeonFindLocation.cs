namespace MORV.Client;

/// <summary>A dungeon, as a place where things can be found.</summary>
internal sealed class DungeonFindLocation(DungeonTemplate rule) : HubFindLocation<DungeonTemplate>(rule)
{
    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) => Rule.DisplaySpriteTID;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => Rule.DisplayName;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) =>
        !Rule.FutureUnlock && Rule.ScheduleAllowsEntry(Session.UtcNow);

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Rule.IsUnlocked(Session) ? null : Rule.GetLockedText();

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) =>
        Rule.KindOnScreen() is { } kind ? new(kind.HomePhaseDestination, Rule.TID) : null;
}
