namespace MORV.Shared;

/// <summary>The token moves, and the turn waits until the move has been finalized.</summary>
public sealed class PerformMovementState : TurnState
{
    /// <summary>Whether the developer console wants this move to be refused by the service.</summary>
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
