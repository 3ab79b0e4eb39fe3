namespace MORV.Client;

// Remembers what the map still has to show.
public sealed partial class PlayerDataManager
{
    [StartsWithGame]
    private void ForgetTheMapWithThePlayer() => OnCachedDataCleared += () =>
    {
        AdventureMapUI.ForgetCompletedBoard();
        HomePhase.LastSelectedJourneyMode = MapMode.Campaign;
    };

    /// <summary>Tells the map about a board that has just earned its star, and about the next board of the campaign.</summary>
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
