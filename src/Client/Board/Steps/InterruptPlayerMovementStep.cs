namespace MORV.Client;

/// <summary>The walk halts for a question. Meanwhile the camera is the player's; the answer queues the rest of the walk.</summary>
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
            game.Processor?.Queue(rest);
            complete();
        });
    }

    protected abstract void Ask(BoardGameInstance game, Action<IBoardActionOnScreen> goOn);
}

/// <summary>At a turnstile: which way?</summary>
public sealed class RequestTurnstileChoiceStep(TileWalker.WalkStep_Turnstile at, Walk walk) : InterruptPlayerMovementStep(walk)
{
    protected override void Ask(BoardGameInstance game, Action<IBoardActionOnScreen> goOn)
    {
        if (game.Visual is not { } board || TurnstileArrowsUI.OpenUI(board, at.Tile, Leave) is null)
            Leave(at.Tile.GetTurnstileChoices().FirstOrDefault(TileCardinalDirection.None));

        void Leave(TileCardinalDirection side) => goOn(new ContinueTurnstileMovementAction(at, side, Walk));
    }
}

/// <summary>At a teleport: take it, or walk on?</summary>
public sealed class RequestTeleportChoiceStep(TileWalker.WalkStep_Teleport at, Walk walk) : InterruptPlayerMovementStep(walk)
{
    protected override void Ask(BoardGameInstance game, Action<IBoardActionOnScreen> goOn)
    {
        var destination = (at.Tile.GetActiveTileFunction() as TeleportTileFunction)?.m_destinationText;
        if (TeleportConfirmationUI.OpenUI(destination, Answer) is null)
            Answer(false);

        void Answer(bool crosses) => goOn(crosses ? new ForceEndMovementAction(Walk) : new ContinueTeleportMovementAction(at, Walk));
    }
}
