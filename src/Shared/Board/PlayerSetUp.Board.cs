namespace MORV.Shared;

// Sets the first campaign board, fills the stash for the first time, and frees players who are stuck.
public sealed partial class PlayerSetUp
{
    [Step]
    private void FreeStuckBoard()
    {
        if (Session.GetBoardState(Session.BoardSettings.CampaignBoardTIDs.ElementAtOrDefault(GameBoardSaveData.STUCK_BOARD)) is { } board)
            GameBoardSaveData.FixupBoard5StoryStep23(Session, board);
    }

    [Step]
    private void BeginCampaign()
    {
        Session.BoardSaveData.InitStashXP();
        if (Session.CurrentCampaignBoard == 0)
            Session.BoardSaveData.m_currentBoard = Session.BoardSettings.CampaignBoardTIDs.FirstOrDefault();
    }
}
