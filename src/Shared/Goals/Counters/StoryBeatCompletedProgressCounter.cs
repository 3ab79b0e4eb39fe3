using Platform.Goals;

namespace MORV.Shared;

/// <summary>Waits for one step in the story of a board.</summary>
public sealed class StoryBeatCompletedProgressCounter : AutoCompleteProgressCounter<StoryBeatCompletedEventData>, IAutoCompleteProgressCounter
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;

    /// <summary>The place of the step in the story, from 0.</summary>
    public int m_storyBeat = -1;

    public bool ShouldAutoComplete(GameSession gameSession) =>
        gameSession.WasStoryEverCompletedForBoard(m_boardTID) || gameSession.GetBoardState(m_boardTID)?.m_storyStepIndex > m_storyBeat;

    public override void Check(ContentReport report)
    {
        if (report.Templates.Find<BoardTemplate>(m_boardTID) is { } board && board.GetStoryStep(m_storyBeat) is null)
            report.Error(this, nameof(m_storyBeat), $"the board's story has only the steps 0 to {board.StoryStepCount - 1}");
    }

    protected override int GetProgressForEventInternal(GoalInstance goal, StoryBeatCompletedEventData data) =>
        m_boardTID != tid.NULL && (data.BoardTID, data.StoryBeatCompleted) == (m_boardTID, m_storyBeat) ? 1 : 0;
}

public sealed class StoryBeatCompletedEventData(int boardTID, int storyBeatCompleted) : EventData
{
    public int BoardTID { get; } = boardTID;
    public int StoryBeatCompleted { get; } = storyBeatCompleted;
}

/// <summary>A board's story has moved on to this step.</summary>
public sealed class StoryStepEventData(int storyStep) : EventData
{
    public int StoryStep { get; } = storyStep;
}
