using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Handles errors of a board's calls. If a turn is out of step, no retry is offered, because it can't help.</summary>
public class BoardNetworkErrorHandler(int boardTID, Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : AlwaysReloadNetworkErrorHandler(onRetry, [.. BOARD_CANCEL_ONLY_ERRORS, .. cancelOnlyErrorCodes])
{
    public static readonly PlayerDataResponseStatus[] BOARD_CANCEL_ONLY_ERRORS =
        [TurnNotComplete, OutOfOrderTurn, NoMoveRecord, CantAfford, InvalidTurnState, InvalidMoveRecord];

    public int BoardTID => boardTID;
}

/// <summary>A <see cref="BoardNetworkErrorHandler"/> that calls back as soon as it has started to reload all player data.</summary>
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
