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

    /// <summary>Applies the end of a story quest, and notes a board that has earned its star by it.</summary>
    private void ApplyConcludedStoryQuest(GameBoardStateSaveData state, ConcludeStoryQuestResponseMessage answer)
    {
        var hadStar = Session.WasStoryEverCompletedForBoard(state.m_boardTID);
        Session.ApplyConcludedStoryQuest(state, answer);
        if (!hadStar && state.IsStoryComplete(Session.Loader) && Session.AdventureMapSettings.IsMapBoard(Session, state.m_boardTID))
            m_completedMapBoardTID = state.m_boardTID;
    }
}
