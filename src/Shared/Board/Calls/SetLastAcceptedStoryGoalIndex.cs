namespace MORV.Shared;

/// <summary>Notes that a story step's quest has been introduced.</summary>
public sealed class SetLastAcceptedStoryGoalIndexRequestMessage : BoardRequestMessage
{
    public int Index { get; set; }
}
