namespace MORV.Shared;

/// <summary>Makes a journey the current one.</summary>
public sealed class EnterBoardRequestMessage : BoardRequestMessage;

public sealed class EnterBoardResponseMessage : InventoryModifyingResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        session.BoardSaveData.m_currentJourneyBoard = ((EnterBoardRequestMessage)call.Request!).BoardTID;
    }
}
