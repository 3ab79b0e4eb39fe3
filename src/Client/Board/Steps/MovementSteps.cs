using MovementType = MORV.Shared.BoardTokenInstance.MovementType;

namespace MORV.Client;

/// <summary>A step that takes the token somewhere.</summary>
public abstract class MovementStep : BoardStep
{
    public override bool ShouldBeRemovedByBlockades => true;
}

/// <summary>One hop. The tile is passed when the token has arrived on it.</summary>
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

/// <summary>The token fades out here and in there.</summary>
/// <param name="isPartOfMove">The crossing belongs into the record of the move that is being walked.</param>
public sealed class TeleportTokenStep(int tileIndex, bool isPartOfMove) : MovementStep
{
    private bool m_isComplete;

    public override void StartStep(BoardGameInstance game)
    {
        if (game.CurrentBoardInstance.FindTileByIndex(tileIndex) is not { } tile)
        {
            m_isComplete = true;
            return;
        }

        game.PlayerToken.MoveToTile(tile);
        if (isPartOfMove)
            game.CurrentBoardInstance.MoveInfo?.TeleportToTile(tileIndex);
        if (game.Visual is not { Token: { } token } board || board.Of(tile) is not { } shore)
        {
            m_isComplete = true;
            return;
        }

        var settings = game.GameSession.BoardSettings;
        AudioManager.PlaySound("fly");
        EffectHelper.CreateEffect(settings.m_teleportStartVFXTID, null)?.Owner.Position = token.Owner.Position;
        token.FadeOut(() =>
        {
            board.UpdateDisplayForTeleportToTile(tileIndex);
            token.SnapToTile(shore, board.NextOf(tile));
            EffectHelper.CreateEffect(settings.m_teleportEndVFXTID, shore.Owner);
            token.FadeIn(() => m_isComplete = true);
        });
    }

    public override StepState UpdateStep(BoardGameInstance game) => m_isComplete ? StepState.Complete : StepState.Processing;
}

/// <summary>The token lands. Unless the tile pushes it on, the move goes to the service, and the step waits for the answer.</summary>
public sealed class EndMovementStep(Walk walk) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        Report(game);
        if (walk.Land(game))
            Send();
        else
            complete();

        void Send() => PlayerDataManager.Instance.FinalizePlayerMovement(
            game, _ => complete(), new BoardNetworkErrorHandler(game.BoardTID, Send));
    }

    private void Report(BoardGameInstance game)
    {
        if (game is not { SaveData.m_currentTurn: { } turn, PlayerToken.CurrentTile: { } tile })
            return;
        game.GameSession.Analytics?.SubmitTileLand(
            turn.ID, game.BoardTID, tile.Template.TID, tile.TileIndex, walk.RolledTileCount, turn.RollType, turn.InventoryCardTID,
            game.GameSession.GetGameDetails());
    }
}
