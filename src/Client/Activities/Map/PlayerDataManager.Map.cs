namespace MORV.Client;

// What the map has yet to show.
public sealed partial class PlayerDataManager
{
    [StartsWithGame]
    private void ForgetTheMapWithThePlayer() => OnCachedDataCleared += () =>
    {
        AdventureMapUI.ForgetCompletedBoard();
        HomePhase.LastSelectedJourneyMode = HomePhase.LastSelectedMapMode = MapMode.Campaign;
    };

    /// <summary>Hands a board that has earned its star to the map, and with it the next one of the campaign.</summary>
    private void NoteCompletedMapBoard(int boardTID, bool hadStar)
    {
        if (!Session.HasCompletedBoard(boardTID))
            return;
        if (!hadStar && Session.AdventureMapSettings.IsMapBoard(Session, boardTID))
            AdventureMapUI.AdventureMapCompletedBoardTID = boardTID;
        if (Session.BoardSettings.GetNextCampaignBoardTID(boardTID) is not tid.NULL and var next
            && next != AdventureMapUI.AdventureMapCompletedBoardTID)
            AdventureMapUI.AdventureMapNewBoardTID = next;
    }
}
