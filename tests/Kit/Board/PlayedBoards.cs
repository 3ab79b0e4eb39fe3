namespace MORV.Tests;

/// <summary>Completes the stories of boards for a test.</summary>
public static class PlayedBoards
{
    /// <summary>Completes the first boards of the campaign, or all of them.</summary>
    public static void FinishBoards(this GameSession session, int count = int.MaxValue)
    {
        foreach (var boardTID in session.BoardSettings.CampaignBoardTIDs.Take(count))
            session.FinishBoard(boardTID);
    }

    /// <summary>Completes a single board, such as "the-post-road".</summary>
    public static void FinishBoard(this GameSession session, string slug) => session.FinishBoard(TestContent.Id($"boards/{slug}"));

    private static void FinishBoard(this GameSession session, int boardTID) =>
        session.AddBoardState(new() { m_boardTID = boardTID, m_storyStepIndex = session.Loader.Require<BoardTemplate>(boardTID).StoryStepCount });
}
