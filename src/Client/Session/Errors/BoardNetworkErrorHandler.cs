using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>For the calls of a board, where asking again never mends a turn that is out of step.</summary>
public class BoardNetworkErrorHandler(int boardTID, Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : AlwaysReloadNetworkErrorHandler(onRetry, [.. BOARD_CANCEL_ONLY_ERRORS, .. cancelOnlyErrorCodes])
{
    private static readonly PlayerDataResponseStatus[] BOARD_CANCEL_ONLY_ERRORS =
        [TurnNotComplete, OutOfOrderTurn, NoMoveRecord, CantAfford, InvalidTurnState, InvalidMoveRecord];

    public int BoardTID => boardTID;
}

/// <summary>Reloads, and then tells the caller.</summary>
public sealed class CancelCallbackBoardNetworkErrorHandler(
    int boardTID, Action? onRetry, Action? onCancel, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : BoardNetworkErrorHandler(boardTID, onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
        base.DefaultCancelBehavior(cancelOnlyError);
        onCancel?.Invoke();
    }
}
