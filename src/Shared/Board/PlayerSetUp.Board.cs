namespace MORV.Shared;

// The campaign's first board, and the stash's first filling.
public sealed partial class PlayerSetUp
{
    [Step]
    private void BeginCampaign()
    {
        Session.BoardSaveData.InitStashXP();
        if (Session.CurrentCampaignBoard == 0)
            Session.BoardSaveData.m_currentBoard = Session.BoardSettings.m_campaignBoardTIDs.FirstOrDefault();
    }
}
