namespace MORV.Shared;

/// <summary>Collects the reward of a completed story quest, and continues the story.</summary>
public sealed class ConcludeStoryQuestRequestMessage : BoardRequestMessage
{
    public int StoryStepIndex { get; set; }
    public int QuestIndex { get; set; }
}

public class ConcludeStoryQuestResponseMessage : BoardResponseMessage
{
    /// <summary>All records of the board, not only the changed ones.</summary>
    public List<TileEventBehaviorSaveData>? TileBehaviorData { get; set; }

    public int NewStoryStepIndex { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board) => board.Session.ApplyConcludedStoryQuest(board.State, this);
}
