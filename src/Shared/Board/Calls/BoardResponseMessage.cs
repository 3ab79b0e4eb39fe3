namespace MORV.Shared;

/// <summary>The answer to a request about one board. Its changes to the board are applied after all others.</summary>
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

    /// <summary>Continues the turn. Called after the caller has received the answer and shown its effects.</summary>
    protected virtual void ContinueTurn(AnsweredBoard board) { }

    /// <summary>The board that the request was about.</summary>
    protected sealed record AnsweredBoard(GameSession Session, GameBoardStateSaveData State, BoardRequestMessage Request)
    {
        /// <summary>Null if the board isn't shown, or no longer.</summary>
        public BoardGameInstance? Game => Session.GetGameShowing(State);
    }
}

/// <summary>The answer that completes the card for which the turn was waiting.</summary>
public class CardResolvedResponseMessage : BoardResponseMessage
{
    protected override void ContinueTurn(AnsweredBoard board) => board.State.ApplyCardResult(BoardMods, board.Session, board.Game);
}
