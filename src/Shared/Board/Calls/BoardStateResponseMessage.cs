namespace MORV.Shared;

/// <summary>Brings a board's whole state, in place of the one that was held.</summary>
public abstract class BoardStateResponseMessage : GoalsModifyingResponseMessage
{
    public sealed override bool IsWhole => State is not null;

    protected abstract GameBoardStateSaveData? State { get; }

    public sealed override void Apply(GameSession session, AnsweredCall call)
    {
        session.AddBoardState(State!);
        base.Apply(session, call);
    }
}
