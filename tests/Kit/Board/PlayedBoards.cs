namespace MORV.Tests;

/// <summary>Boards of which a test wants the story played to its end.</summary>
public static class PlayedBoards
{
    /// <summary>The first ones of the campaign, or all of them.</summary>
    public static void FinishBoards(this GameSession session, int count = int.MaxValue)
    {
        foreach (var boardTID in session.BoardSettings.m_campaignBoardTIDs.Take(count))
            session.FinishBoard(boardTID);
    }

    /// <summary>Only this one: "the-post-road".</summary>
    public static void FinishBoard(this GameSession session, string slug) => session.FinishBoard(TestContent.Id($"boards/{slug}"));

    private static void FinishBoard(this GameSession session, int boardTID) =>
        session.AddBoardState(new() { m_boardTID = boardTID, m_storyStepIndex = session.Loader.Require<BoardTemplate>(boardTID).StoryStepCount });
}
