using MovementType = MORV.Shared.BoardTokenInstance.MovementType;

namespace MORV.Client;

/// <summary>A step that moves the token.</summary>
public abstract class MovementStep : BoardStep
{
    public override bool ShouldBeRemovedByBlockades => true;
}

/// <summary>A single hop. The tile counts as passed when the token has arrived on it.</summary>
public abstract class HopStep(TileLocalDirection direction, MovementType type) : MovementStep
{
    private TileInstance? m_tile;

    public sealed override void StartStep(BoardGameInstance game)
    {
        m_tile = Target(game.PlayerToken.CurrentTile);
        if (m_tile is null)
            return;
        game.PlayerToken.MoveToTile(m_tile);
        if (game.Visual is { } board && board.Of(m_tile) is { } visual)
            board.Token?.MoveToTile(visual, board.NextOf(m_tile), direction, type);
    }

    public sealed override StepState UpdateStep(BoardGameInstance game)
    {
        if (game.Visual?.Token is { IsMoving: true })
            return StepState.Processing;
        m_tile?.PassTile(game.CreateBoardParticipant(), direction);
        return StepState.Complete;
    }

    protected abstract TileInstance? Target(TileInstance? here);
}

public sealed class MoveToTileStep(TileInstance tile, TileLocalDirection direction, bool isFinal)
    : HopStep(direction, isFinal ? MovementType.FinalStep : MovementType.Normal)
{
    protected override TileInstance Target(TileInstance? here) => tile;
}

public sealed class MoveInPlaceStep() : HopStep(TileLocalDirection.None, MovementType.InPlace)
{
    public override bool ShouldBeRemovedByBlockades => false;

    protected override TileInstance? Target(TileInstance? here) => here;
}

/// <summary>Moves the token through a teleport, by fading out and in. If the board looks different there, a mask hides the change.</summary>
/// <param name="isPartOfMove">Whether the teleport is recorded as part of the current movement.</param>
public sealed class TeleportTokenStep(int tileIndex, bool isPartOfMove) : MovementStep
{
    private Routine? m_routine;
    private TeleportMaskUI? m_mask;

    public override void StartStep(BoardGameInstance game)
    {
        if (game.CurrentBoardInstance.FindTileByIndex(tileIndex) is not { } tile)
            return;

        game.PlayerToken.MoveToTile(tile);
        if (isPartOfMove)
            game.CurrentBoardInstance.MoveInfo?.TeleportToTile(tileIndex);
        if (game.Visual is { Token: { } token } board && board.Of(tile) is { } destination)
            m_routine = Runnable.Run(Teleport(game.GameSession.BoardSettings, board, token, destination), nameof(TeleportTokenStep));
    }

    public override StepState UpdateStep(BoardGameInstance game) =>
        m_routine is { IsDone: false } ? StepState.Processing : StepState.Complete;

    public override void CleanUpStep()
    {
        m_routine?.Cancel();
        UIManager.CloseUI(m_mask);
    }

    private IEnumerator Teleport(
        BoardSettings settings, BoardAppearanceVisual board, BoardTokenAppearanceVisual token, TileAppearanceVisual destination)
    {
        var isGone = false;
        var isBack = false;
        var movesAt = Clock.Now + settings.TeleportIntroDuration;
        AudioManager.PlaySound("fly");
        EffectHelper.CreateEffect(settings.TeleportStartVFXTID, null)?.Owner.Position = token.Owner.Position;
        token.FadeOut(() => isGone = true);
        yield return Wait.Until(() => isGone || Clock.Now >= movesAt);

        var maskEnds = Clock.Now + settings.TeleportMaskDisplayTime;
        if (board.HasTeleportDisplay(tileIndex))
            m_mask = TeleportMaskUI.OpenUI();
        yield return Wait.Until(() => m_mask is null or { CoversTheView: true } || Clock.Now >= movesAt);
        board.UpdateDisplayForTeleportToTile(tileIndex);
        token.SnapToTile(destination, board.NextOf(destination.Tile));
        board.Camera.SetScrollFollowTarget(token.Owner, snapToIdealPosition: true);

        yield return Wait.Until(() => m_mask is null || Clock.Now >= maskEnds);
        UIManager.CloseUI(m_mask);
        m_mask = null;
        EffectHelper.CreateEffect(settings.TeleportEndVFXTID, destination.Owner);
        token.FadeIn(() => isBack = true);
        yield return Wait.Until(() => isBack);
    }
}

/// <summary>Ends the token's movement. Unless the tile pushes it further, sends the movement to the service and waits for the answer.</summary>
public sealed class EndMovementStep(Walk walk) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        Report(game);
        if (walk.Land(game))
            Send();
        else
            complete();

        void Send() => PlayerDataManager.Instance.FinalizePlayerMovement(game, _ =>
        {
            // The board can have another token for this stretch. If a teleport follows, the token changes after that.
            if (game.PlayerToken.CurrentTile?.TileIndex == game.SaveData.PlayerTileIndex)
                game.Visual?.UpdatePlayerTokenVisual();
            complete();
        }, new BoardNetworkErrorHandler(game.BoardTID, Send));
    }

    private void Report(BoardGameInstance game)
    {
        if (game is not { SaveData.CurrentTurn: { } turn, PlayerToken.CurrentTile: { } tile })
            return;
        game.GameSession.Analytics?.SubmitTileLand(
            turn.ID, game.BoardTID, tile.Template.TID, tile.TileIndex, walk.RolledTileCount, turn.RollType, turn.InventoryCardTID,
            game.GameSession.GetGameDetails());
    }
}
