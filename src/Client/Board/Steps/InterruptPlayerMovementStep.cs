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

    protected abstract void Ask(BoardGameInstance game, Action<IBoardSteps> goOn);
}

/// <summary>At a signpost: which way?</summary>
/// <param name="remainingMoves">Counts the step that leaves the signpost.</param>
public sealed class RequestTurnstileChoiceStep(TileInstance turnstile, int remainingMoves, TileLocalDirection direction, Walk walk)
    : InterruptPlayerMovementStep(walk)
{
    protected override void Ask(BoardGameInstance game, Action<IBoardSteps> goOn)
    {
        if (game.Visual is not { } board || TurnstileArrowsUI.OpenUI(board, turnstile, Leave) is null)
            Leave(turnstile.GetTurnstileChoices().FirstOrDefault(TileCardinalDirection.None));

        void Leave(TileCardinalDirection side) =>
            goOn(new ContinueTurnstileMovementAction(turnstile, side, remainingMoves, direction, Walk));
    }
}

/// <summary>At a ferry: cross, or walk on?</summary>
/// <param name="remainingMoves">Counts the step that reached the ferry.</param>
public sealed class RequestTeleportChoiceStep(TileInstance ferry, int remainingMoves, TileLocalDirection direction, Walk walk)
    : InterruptPlayerMovementStep(walk)
{
    protected override void Ask(BoardGameInstance game, Action<IBoardSteps> goOn)
    {
        var destination = (ferry.GetActiveTileFunction() as TeleportTileFunction)?.m_destinationText;
        if (TeleportConfirmationUI.OpenUI(destination, Answer) is null)
            Answer(false);

        void Answer(bool crosses) => goOn(crosses
            ? new ForceEndMovementAction(Walk.RolledTileCount)
            : new ContinueTeleportMovementAction(ferry, remainingMoves, direction, Walk.RolledTileCount));
    }
}
