namespace MORV.Shared;

/// <summary>Asks for a board's state; a board that was never entered is laid out.</summary>
public sealed class LoadNewBoardRequestMessage : BoardRequestMessage;

public sealed class LoadNewBoardResponseMessage : GoalsModifyingResponseMessage
{
    public GameBoardStateSaveData? NewBoardData { get; set; }

    public override bool IsWhole => NewBoardData is not null;

    public override void Apply(GameSession session, AnsweredCall call)
    {
        session.AddBoardState(NewBoardData!);
        base.Apply(session, call);
    }
}
