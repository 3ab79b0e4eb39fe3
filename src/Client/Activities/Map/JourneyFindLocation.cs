using System.Globalization;

namespace MORV.Client;

/// <summary>A journey on the map, as a place where things are found. The location data is its board: the path, or the id.</summary>
internal sealed class JourneyFindLocation(AdventureMapSettings it) : HubFindLocation<AdventureMapSettings>(it)
{
    private bool AreJourneysOpen => It.GetLastMapModeUnlocked(Session) != MapMode.Campaign;

    /// <summary>While there are no journeys yet, any of them stands for what is to come.</summary>
    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) =>
        !AreJourneysOpen || (BoardOf(locationData) is { } board && It.IsBoardUnlocked(Session, board));

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        AreJourneysOpen ? null : Session.LocSettings.m_boardJourneyLockedText;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => BoardOf(locationData) is { } board
        ? new(HomePhase.Destination.AdventureMap, board, mapMode: It.GetMapModeForBoardTID(board))
        : null;

    private static int? BoardOf(string? locationData) =>
        int.TryParse(locationData, CultureInfo.InvariantCulture, out var id) ? id
        : AssetFactory.Instance.FindID(locationData ?? "") is not tid.NULL and var found ? found
        : null;
}
