using System.Globalization;

namespace MORV.Client;

/// <summary>
/// A journey on the map, as a place where things are found. The location data is its board: the path, or the id. A board of the
/// story stands for the one that the story has reached.
/// </summary>
internal sealed class JourneyFindLocation(AdventureMapSettings it) : HubFindLocation<AdventureMapSettings>(it)
{
    private bool AreJourneysOpen => It.GetLastMapModeUnlocked(Session) != MapMode.Campaign;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        IsStory(locationData)
            ? Session.Loader.Require<BoardTemplate>(Session.CurrentCampaignBoard).m_appearance?.Name
            : base.GetFindUIName(locationData, locationType, altName);

    /// <summary>
    /// While there are no journeys yet, any of them stands for what is to come. They take the story's place when it has come to its end.
    /// </summary>
    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => IsStory(locationData)
        ? !Session.IsCampaignComplete()
        : !AreJourneysOpen || (BoardOf(locationData) is { } board && It.IsBoardUnlocked(Session, board));

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        IsHere(locationData) ? new("FIND_HERE")
        : IsStory(locationData) || AreJourneysOpen ? null
        : Session.LocSettings.m_boardJourneyLockedText;

    /// <summary>The way to a board leads over the map, so from the board itself it would only lead away.</summary>
    public override bool IsHere(string? locationData) => IsStory(locationData)
        ? !LobbyPhase.HomePhaseUnlocked() || BoardCompleteUI.GetBoardTID() == Session.CurrentCampaignBoard
        : BoardOf(locationData) is { } board && BoardCompleteUI.GetBoardTID() == board;

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) =>
        IsStory(locationData) ? new(HomePhase.Destination.AdventureMap, Session.CurrentCampaignBoard, mapMode: MapMode.Campaign)
        : BoardOf(locationData) is { } board ? new(HomePhase.Destination.AdventureMap, board, mapMode: It.GetMapModeForBoardTID(board))
        : null;

    private bool IsStory(string? locationData) => BoardOf(locationData) is { } board && Session.BoardSettings.IsCampaignBoard(board);

    private static int? BoardOf(string? locationData) =>
        int.TryParse(locationData, CultureInfo.InvariantCulture, out var id) ? id
        : AssetFactory.Instance.FindID(locationData ?? "") is not tid.NULL and var found ? found
        : null;
}
