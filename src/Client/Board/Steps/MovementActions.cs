using PathMove = MORV.Shared.BoardInstance.PathStep.MoveAction;

namespace MORV.Client;

internal sealed class ShowMovementRollOnScreen(ShowMovementRollAction it) : OnScreen<ShowMovementRollAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Game.Visual is { } board && steps.Await(complete =>
        DiceVisualizationManager.Instance.ShowRoll(
            DiceVisualizationType.BOARD, It.Outcomes, board.Camera, board.DicePosition, Quaternion.Identity, 1, () =>
        {
            BoardHUDUI.Current?.ShowThrow(It.Total);
            complete();
        }));
}

internal sealed class BoardMoveOnScreen(BoardMoveAction it) : OnScreen<BoardMoveAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var walk = new Walk(It.TileCount);
        steps.BeginMovement();
        return steps.Game.PlayerToken.CurrentTile is { } here && (It.TileCount == 0 || here.HasActiveBlockade
            ? steps.AddStep(new MoveInPlaceStep(), new EndMovementStep(walk))
            : steps.WalkAndLand(here, Math.Abs(It.TileCount),
                It.TileCount > 0 ? TileLocalDirection.NextTile : TileLocalDirection.PreviousTile, walk));
    }
}

internal sealed class FollowPathOnScreen(FollowPathAction it) : OnScreen<FollowPathAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.BeginMovement();
        foreach (var (index, (tileIndex, move)) in It.Path.Index().Skip(1))
        {
            if (move == PathMove.Teleport)
                steps.AddStep(new TeleportTokenStep(tileIndex, isPartOfMove: true));
            else if (steps.Board.FindTileByIndex(tileIndex) is { } tile)
                steps.AddStep(new MoveToTileStep(tile, TileLocalDirection.NextTile, index == It.Path.Count - 1));
        }

        return steps.AddStep(new EndMovementStep(new(It.Path.Skip(1).Count(step => step.Action == PathMove.Move))));
    }
}

internal sealed class PushPlayerToTileOnScreen(PushPlayerToTileAction it) : OnScreen<PushPlayerToTileAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.Game.PlayerToken.CurrentTile?.GetLinkedTile(It.PushDir) is { } tile
        && steps.AddStep(new MoveToTileStep(tile, It.PushDir, isFinal: true), new EndMovementStep(new(It.RolledAmount)));
}

internal sealed class TeleportToTileOnScreen(TeleportToTileAction it) : OnScreen<TeleportToTileAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new TeleportTokenStep(It.TileIndex, isPartOfMove: false), new PanCameraToPlayerStep());
        return steps.Do(() => steps.Game.Visual?.UpdatePlayerTokenVisual());
    }
}

/// <summary>The token lands where it stands.</summary>
internal sealed class ForceEndMovementAction(int moveAmount) : IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new EndMovementStep(new(moveAmount)));
}

/// <summary>The walk goes on by the side of a signpost that the player chose.</summary>
internal sealed class ContinueTurnstileMovementAction(
    TileInstance turnstile, TileCardinalDirection side, int remainingMoves, TileLocalDirection direction, Walk walk) : IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        if (turnstile.GetAdjacentTile(side) is not { } exit)
            return steps.AddStep(new EndMovementStep(walk));

        var onward = turnstile.GetDirectionAfterTurnstile(side, direction);
        steps.Game.Visual?.Of(exit)?.SetHighlighted(true, remainingMoves == 1 || exit.HasActiveBlockade);
        steps.AddStep(new PanCameraToPlayerStep(), new MoveToTileStep(exit, onward, remainingMoves == 1));
        return exit.ShouldShowTeleportPrompt(onward)
            ? steps.AddStep(new RequestTeleportChoiceStep(exit, remainingMoves, onward, walk))
            : steps.WalkAndLand(exit, exit.HasActiveBlockade ? 0 : remainingMoves - 1, onward, walk);
    }
}

/// <summary>The walk goes on past a ferry that the player declined.</summary>
internal sealed class ContinueTeleportMovementAction(TileInstance ferry, int remainingMoves, TileLocalDirection direction, int rolled)
    : IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new PanCameraToPlayerStep());
        return steps.WalkAndLand(ferry, remainingMoves - 1, direction, new(rolled, DenyTeleport: true));
    }
}

internal static class BoardActionUtils
{
    public static void BeginMovement(this BoardStepAccumulator steps)
    {
        steps.AddStep(new PanCameraToPlayerStep());
        steps.Do(() => steps.Board.OnBeginMovement());
    }

    /// <summary>
    /// Marks the way, then a hop for each tile and the landing; or the hops up to a question, whose answer does the rest.
    /// </summary>
    public static bool WalkAndLand(this BoardStepAccumulator steps, TileInstance start, int moveCount, TileLocalDirection direction,
        Walk walk)
    {
        var way = new List<TileInstance>();
        var hops = new List<BoardStep>();
        BoardStep? question = null;
        foreach (var walked in TileWalker.WalkTiles(start, moveCount, direction))
        {
            if (walked is TileWalker.WalkStep_Tile { Tile: { } tile } onto)
            {
                hops.Add(new MoveToTileStep(tile, onto.Dir, onto.WalkIndex == moveCount - 1 || tile.HasActiveBlockade));
                if (!way.Exists(passed => passed.HasActiveBlockade))
                    way.Add(tile);
            }

            question = walked switch
            {
                TileWalker.WalkStep_Turnstile at => new RequestTurnstileChoiceStep(at.Tile, at.RemainingMoves, at.Dir, walk),
                TileWalker.WalkStep_Teleport at => new RequestTeleportChoiceStep(at.Tile, at.RemainingMoves, at.Dir, walk),
                _ => null,
            };
            if (question is not null)
                break;
        }

        // Marked only when the dice lie: the way must not give the throw away.
        steps.Do(() => way.ForEach(tile =>
            steps.Game.Visual?.Of(tile)?.SetHighlighted(true, tile == way[^1] && (question is null || tile.HasActiveBlockade))));
        return steps.AddStep([.. hops, question ?? new EndMovementStep(walk)]);
    }
}
