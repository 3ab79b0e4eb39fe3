namespace MORV.Shared;

/// <summary>The token is to walk; the turn waits until the move is finalized.</summary>
public sealed class PerformMovementState : TurnState
{
    /// <summary>The developer console wants the service to refuse this move.</summary>
    [JsonIgnore] public bool FailForcedByCSR { get; private set; }

    public override bool IsDisplayOnly => false;

    public void CSRForceFail() => FailForcedByCSR = true;

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
        if (turn.MoveRequest?.CreateBoardAction(game) is not { } move)
            return;
        turn.MoveRequest.QueuePremovementEffects(game);
        game.QueueAction(move);
    }
}

public sealed class TeleportState : TurnState
{
    public int TeleportTile { get; init; } = -1;

    public override bool IsDisplayOnly => true;

    protected override string DebugData => $"TeleportTile={TeleportTile}";

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
        if (TeleportTile != -1 && TeleportTile != game.PlayerToken.CurrentTile?.TileIndex)
            game.QueueAction(new TeleportToTileAction(TeleportTile));
    }
}
