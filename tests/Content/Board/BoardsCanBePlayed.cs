namespace MORV.Tests;

/// <summary>
/// In every story step of every board, the token can reach every tile and return, each quest can be completed, and no deck runs out of
/// cards.
/// </summary>
public sealed class BoardsCanBePlayed : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = new GameSession(new AssetLoader(content), TimeProvider.System);
        foreach (var board in content.All<BoardTemplate>()
            .Where(board => !session.BoardSettings.BoardValidatorIgnoreList.Contains(board.TID)))
        {
            for (var step = 0; step < board.StoryStepCount; step++)
            {
                foreach (var fault in new StepSurvey(session, board, step).FindFaults())
                    report.Error(board, $"m_boardStorySteps[{step}]", fault);
            }
        }
    }
}
