using System.Globalization;

namespace MORV.Client;

/// <summary>A journey on the map, as a place where things can be found. The location data is its board's path or id.</summary>
internal sealed class JourneyFindLocation(AdventureMapSettings rule) : HubFindLocation<AdventureMapSettings>(rule)
{
    private bool AreJourneysOpen => Rule.GetLastMapModeUnlocked(Session) != MapMode.Campaign;

    /// <summary>As long as there are no journeys, all of them are listed, as a preview.</summary>
    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) =>
        !AreJourneysOpen || (BoardOf(locationData) is { } board && Rule.IsBoardUnlocked(Session, board));

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        AreJourneysOpen ? null : Session.LocSettings.BoardJourneyLockedText;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => BoardOf(locationData) is { } board
        ? new(HomePhase.Destination.AdventureMap, board, mapMode: Rule.GetMapModeForBoardTID(board))
        : null;

    private static int? BoardOf(string? locationData) =>
        int.TryParse(locationData, CultureInfo.InvariantCulture, out var id) ? id
        : AssetFactory.Instance.FindID(locationData ?? "") is not tid.NULL and var found ? found
        : null;
}
