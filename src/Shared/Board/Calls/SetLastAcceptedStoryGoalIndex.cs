namespace MORV.Shared;

/// <summary>Notes that a story step's quest has been introduced.</summary>
public sealed class SetLastAcceptedStoryGoalIndexRequestMessage : BoardRequestMessage
{
    public int Index { get; set; }
}

public sealed class SetLastAcceptedStoryGoalIndexResponseMessage : PlayerDataResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (call.Request is SetLastAcceptedStoryGoalIndexRequestMessage asked)
            session.GetBoardState(asked.BoardTID)?.m_lastAcceptedStoryGoalIndex = asked.Index;
    }
}
