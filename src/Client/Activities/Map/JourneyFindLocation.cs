using System.Globalization;

namespace MORV.Client;

/// <summary>
/// A journey on the map, as a place where things can be found. The location data is its board's path or id. Any board of the story stands
/// for the story's current board, and a normal journey for all journeys, which have the same things and more.
/// </summary>
internal sealed class JourneyFindLocation(AdventureMapSettings rule) : HubFindLocation<AdventureMapSettings>(rule)
{
    private bool AreJourneysOpen => Rule.GetLastMapModeUnlocked(Session) != MapMode.Campaign;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        IsStory(locationData)
            ? Session.Loader.Require<BoardTemplate>(Session.CurrentCampaignBoard).m_appearance?.Name
            : base.GetFindUIName(locationData, locationType, altName);

    /// <summary>
    /// A journey is listed if it's unlocked. As long as there are no journeys, all are listed, as a preview. The story is listed until it's
    /// completed.
    /// </summary>
    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => IsStory(locationData)
        ? !Session.IsCampaignComplete()
        : !AreJourneysOpen || (BoardOf(locationData) is { } board && Rule.IsBoardUnlocked(Session, board));

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        IsHere(locationData) ? new("FIND_HERE")
        : IsStory(locationData) || AreJourneysOpen ? null
        : Session.LocSettings.m_boardJourneyLockedText;

    /// <summary>Going to a board opens the map, which would only take the player away from the board if they are already on it.</summary>
    public override bool IsHere(string? locationData) => IsStory(locationData)
        ? !LobbyPhase.HomePhaseUnlocked() || BoardCompleteUI.GetBoardTID() == Session.CurrentCampaignBoard
        : BoardOf(locationData) is { } board && (BoardCompleteUI.GetBoardTID() == board
            || (Rule.GetMapModeForBoardTID(board) == MapMode.Normal && Rule.IsJourneyBoard(BoardCompleteUI.GetBoardTID())));

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) =>
        IsStory(locationData) ? new(HomePhase.Destination.AdventureMap, Session.CurrentCampaignBoard, mapMode: MapMode.Campaign)
        : BoardOf(locationData) is { } board ? new(HomePhase.Destination.AdventureMap, board, mapMode: Rule.GetMapModeForBoardTID(board))
        : null;

    private bool IsStory(string? locationData) => BoardOf(locationData) is { } board && Session.BoardSettings.IsCampaignBoard(board);

    private static int? BoardOf(string? locationData) =>
        int.TryParse(locationData, CultureInfo.InvariantCulture, out var id) ? id
        : AssetFactory.Instance.FindID(locationData ?? "") is not tid.NULL and var found ? found
        : null;
}
