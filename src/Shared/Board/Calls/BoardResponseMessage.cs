namespace MORV.Shared;

/// <summary>The answer to a request about one board. What is said of that board is applied after all else.</summary>
public abstract class BoardResponseMessage : InventoryModifyingResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (BoardOf(session, call) is { } board)
            ApplyToBoard(board);
    }

    public sealed override void ApplyAfterwards(GameSession session, AnsweredCall call)
    {
        if (BoardOf(session, call) is { } board)
            ContinueTurn(board);
    }

    protected static AnsweredBoard? BoardOf(GameSession session, AnsweredCall call) =>
        call.Request is BoardRequestMessage asked && session.GetBoardState(asked.BoardTID) is { } state ? new(session, state, asked) : null;

    protected virtual void ApplyToBoard(AnsweredBoard board) { }

    /// <summary>After the caller has heard of the answer, and has shown what it brought.</summary>
    protected virtual void ContinueTurn(AnsweredBoard board) { }

    /// <summary>The board that was asked about.</summary>
    protected sealed record AnsweredBoard(GameSession Session, GameBoardStateSaveData State, BoardRequestMessage Request)
    {
        /// <summary>Null: it isn't laid out, or not any more.</summary>
        public BoardGameInstance? Game => Session.GetGameShowing(State);
    }
}

/// <summary>The card that the turn waited on is done with.</summary>
public class CardResolvedResponseMessage : BoardResponseMessage
{
    protected override void ContinueTurn(AnsweredBoard board) => board.State.ApplyCardResult(BoardMods, board.Session, board.Game);
}
