namespace MORV.Client;

internal sealed class PlayMovementDiceOnScreen(PlayMovementDiceAction it) : OnScreen<PlayMovementDiceAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Game.Visual is { } board && steps.Await(complete =>
    {
        var (dice, staysToBeRead) = (DiceVisualizationManager.Instance, board.IsDiceTableInSight);
        dice.ShowRoll(
            DiceVisualizationType.BOARD, It.Outcomes, board.Camera, board.DicePosition, board.DiceRotation, 1, OnSeen,
            onRest: () => BoardHUDUI.Current?.ShowRollTotal(It.Total));

        // On the board it would hide a tile.
        void OnSeen()
        {
            if (!staysToBeRead && dice.PrimaryVisualization is { Type: DiceVisualizationType.BOARD } thrown)
                dice.Remove(thrown);
            complete();
        }
    });
}

internal sealed class BoardMoveOnScreen(BoardMoveAction it) : OnScreen<BoardMoveAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.BeginMovement();
        if (steps.Game.PlayerToken.CurrentTile is not { } here)
            return false;
        var stretch = MoveSegment.Begin(here, It.TileCount);
        Report(steps.Game, here, stretch);
        return steps.MarkAndPlay(stretch);
    }

    private void Report(BoardGameInstance game, TileInstance here, MoveSegment stretch) => game.GameSession.Analytics?.SubmitTileWalk(
        game.BoardTID, game.SaveData.StoryStepIndex, here.TileIndex, It.RollType, It.TileCount,
        new AnalyticsReporting.TileWalkDetails(stretch.Steps).ToGameDetails(), game.SaveData.m_currentTurn?.ID ?? "");
}

internal sealed class FollowPathOnScreen(FollowPathAction it) : OnScreen<FollowPathAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.BeginMovement();
        return steps.Play(MoveSegment.Follow(steps.Board, It.Path));
    }
}

internal sealed class PushPlayerToTileOnScreen(PushPlayerToTileAction it) : OnScreen<PushPlayerToTileAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.Game.PlayerToken.CurrentTile is { } here && MoveSegment.Push(here, It.PushDir, It.RolledAmount) is { Hops.Count: > 0 } pushed
        && steps.Play(pushed);
}

internal sealed class TeleportToTileOnScreen(TeleportToTileAction it) : OnScreen<TeleportToTileAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new TeleportTokenStep(It.TileIndex, isPartOfMove: false), new PanCameraToPlayerStep());
        return steps.Do(() => steps.Game.Visual?.UpdatePlayerTokenVisual());
    }
}

/// <summary>The token lands where it stands: on a teleport that the player takes.</summary>
internal sealed class ForceEndMovementAction(Walk walk) : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Play(MoveSegment.TakeTeleport(walk));
}

/// <summary>The walk goes on by the side of a turnstile that the player chose.</summary>
internal sealed class ContinueTurnstileMovementAction(TileWalker.WalkStep_Turnstile at, TileCardinalDirection side, Walk walk) : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.AddStep(new PanCameraToPlayerStep()) && steps.MarkAndPlay(MoveSegment.LeaveTurnstile(at, side, walk));
}

/// <summary>The walk goes on past a teleport that the player declined.</summary>
internal sealed class ContinueTeleportMovementAction(TileWalker.WalkStep_Teleport at, Walk walk) : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.AddStep(new PanCameraToPlayerStep()) && steps.MarkAndPlay(MoveSegment.DeclineTeleport(at, walk));
}

internal static class BoardActionUtils
{
    public static void BeginMovement(this BoardStepAccumulator steps)
    {
        steps.AddStep(new PanCameraToPlayerStep());
        steps.Do(() => steps.Board.OnBeginMovement());
    }

    /// <summary>Marks the way as far as its first blockade, and then plays it.</summary>
    public static bool MarkAndPlay(this BoardStepAccumulator steps, MoveSegment stretch)
    {
        var tiles = stretch.Hops.Where(hop => hop.Direction != TileLocalDirection.None).Select(hop => hop.Tile).ToList();
        var way = tiles.FindIndex(tile => tile.HasActiveBlockade) is >= 0 and var blockade ? tiles[..(blockade + 1)] : tiles;

        // Marked only when the dice lie: the way must not give the throw away.
        steps.Do(() => way.ForEach(tile =>
            steps.Game.Visual?.Of(tile)?.SetHighlighted(true, tile == way[^1] && (stretch.Question is null || tile.HasActiveBlockade))));
        return steps.Play(stretch);
    }

    /// <summary>A step for each hop, and then the landing, or the question whose answer does the rest.</summary>
    public static bool Play(this BoardStepAccumulator steps, MoveSegment stretch)
    {
        foreach (var hop in stretch.Hops)
        {
            steps.AddStep(hop switch
            {
                { IsTeleport: true } => new TeleportTokenStep(hop.Tile.TileIndex, isPartOfMove: true),
                { Direction: TileLocalDirection.None } => new MoveInPlaceStep(),
                _ => new MoveToTileStep(hop.Tile, hop.Direction, hop.IsFinal),
            });
        }

        return steps.AddStep(stretch.Question switch
        {
            TileWalker.WalkStep_Turnstile at => new RequestTurnstileChoiceStep(at, stretch.Walk),
            TileWalker.WalkStep_Teleport at => new RequestTeleportChoiceStep(at, stretch.Walk),
            _ => new EndMovementStep(stretch.Walk),
        });
    }
}
