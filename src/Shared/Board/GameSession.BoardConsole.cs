namespace MORV.Shared;

// What the developer console's calls do to boards, in the game and on the service.
public sealed partial class GameSession
{
    /// <summary>Moves a board to another step of its story. Does nothing if the board can't be loaded.</summary>
    public void MoveStory(int boardTID, int storyStepIndex, bool complete)
    {
        if (Loader.LoadAsset<BoardTemplate>(boardTID) is null)
            return;

        GetBoardState(boardTID)?.StoryStepIndex = storyStepIndex;
        MarkBoardComplete(boardTID, complete);
        if (BoardSaveData.CurrentJourneyBoard == boardTID)
            BoardSaveData.m_currentJourneyBoard = 0;
    }

    public void ApplyResetProgress(CSRResetProgressResponseMessage answer)
    {
        BoardSaveData.SetStashXP(answer.StashXP);
        foreach (var (boardTID, info) in answer.ResetBoardUpdates)
        {
            MoveStory(boardTID, info.StoryStepIndex, info.BoardCompleted);
            GetBoardState(boardTID)?.Reset(info);
        }

        UpdateCurrentCampaignBoard(answer.CurrentBoardTID);
    }
}
