namespace MORV.Shared;

/// <summary>An answer with the complete state of a board, which replaces the game's own.</summary>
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
