namespace MORV.Client;

// What the map has yet to show.
public sealed partial class PlayerDataManager
{
    private int m_completedMapBoardTID;

    /// <summary>The board whose story has just ended for the first time; 0: none. It is told once.</summary>
    public int TakeCompletedMapBoard()
    {
        (var boardTID, m_completedMapBoardTID) = (m_completedMapBoardTID, tid.NULL);
        return boardTID;
    }

    [StartsWithGame]
    private void ForgetTheMapWithThePlayer() => OnCachedDataCleared += () =>
    {
        m_completedMapBoardTID = tid.NULL;
        HomePhase.LastSelectedJourneyMode = MapMode.Campaign;
    };

    /// <summary>Notes a board that has earned its star by the end of a story quest.</summary>
    private void NoteCompletedMapBoard(int boardTID, bool hadStar)
    {
        if (!hadStar && Session.HasCompletedBoard(boardTID) && Session.AdventureMapSettings.IsMapBoard(Session, boardTID))
            m_completedMapBoardTID = boardTID;
    }
}
