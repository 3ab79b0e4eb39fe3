namespace MORV.Client;

/// <summary>Interrupts the movement with a question, whose answer queues the rest. The player can move the camera meanwhile.</summary>
public abstract class InterruptPlayerMovementStep(Walk walk) : CallbackStep
{
    private BaseCamera? m_freedCamera;

    public Walk Walk => walk;

    public sealed override void CleanUpStep() => m_freedCamera?.LockCamera(true);

    protected sealed override void Begin(BoardGameInstance game, Action complete)
    {
        m_freedCamera = game.Visual?.Camera;
        m_freedCamera?.LockCamera(false);
        Ask(game, rest =>
        {
            game.Processor?.QueueAction(rest);
            complete();
        });
    }

    protected abstract void Ask(BoardGameInstance game, Action<IBoardActionOnScreen> resume);
}

/// <summary>Asks at a turnstile which way to go.</summary>
public sealed class RequestTurnstileChoiceStep(TileWalker.WalkStep_Turnstile at, Walk walk) : InterruptPlayerMovementStep(walk)
{
    protected override void Ask(BoardGameInstance game, Action<IBoardActionOnScreen> resume)
    {
        if (game.Visual is not { } board || TurnstileArrowsUI.OpenUI(board, at.Tile, Leave) is null)
            Leave((at.Tile.CurrentConnectionPolicy as TurnstileConnectionPolicy)?.MinDirection ?? TileCardinalDirection.None);

        void Leave(TileCardinalDirection side) => resume(new ContinueTurnstileMovementAction(at, side, Walk));
    }
}

/// <summary>Asks at a teleport whether to take it.</summary>
public sealed class RequestTeleportChoiceStep(TileWalker.WalkStep_Teleport at, Walk walk) : InterruptPlayerMovementStep(walk)
{
    protected override void Ask(BoardGameInstance game, Action<IBoardActionOnScreen> resume)
    {
        var destination = (at.Tile.GetActiveTileFunction() as TeleportTileFunction)?.m_destinationText;
        if (TeleportConfirmationUI.OpenUI(destination, Answer) is null)
            Answer(false);

        void Answer(bool crosses) => resume(crosses ? new ForceEndMovementAction(Walk) : new ContinueTeleportMovementAction(at, Walk));
    }
}
