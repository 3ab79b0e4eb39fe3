using Platform.Goals;

namespace MORV.Shared;

/// <summary>Waits until one step of a board's story is completed.</summary>
public sealed class StoryBeatCompletedProgressCounter : AutoCompleteProgressCounter<StoryBeatCompletedEventData>, IAutoCompleteProgressCounter
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;

    /// <summary>The zero-based index of the step in the story.</summary>
    public int m_storyBeat = -1;

    public bool ShouldAutoComplete(GameSession gameSession) =>
        gameSession.WasStoryEverCompletedForBoard(m_boardTID) || gameSession.GetBoardState(m_boardTID)?.StoryStepIndex > m_storyBeat;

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

/// <summary>Posted when a board's story reaches a step.</summary>
public sealed class StoryStepEventData(int storyStep) : EventData
{
    public int StoryStep { get; } = storyStep;
}
