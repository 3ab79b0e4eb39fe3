namespace MORV.Client;

internal sealed class PlayMovementDiceOnScreen(PlayMovementDiceAction rule) : OnScreen<PlayMovementDiceAction>(rule), IBoardActionOnScreen
{
    private static readonly Vector2 sm_aboveDice = new(0, 50);

    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Game.Visual is { } board && steps.Await(complete =>
        DiceVisualizationManager.Instance.ShowRoll(
            DiceVisualizationType.BOARD, Rule.Outcomes, board.Camera, board.DicePosition, board.DiceRotation, 1, complete, onRest: ShowTotal));

    private void ShowTotal()
    {
        var dice = DiceVisualizationManager.Instance.PrimaryVisualization?.FarEdge;
        FloatTextUI.OpenUI(
            MORVUISettings.Instance.RollTotalFloatTextTID, CameraHelpers.CameraOf(dice), sm_aboveDice, dice, CombatPlaySpeed.OneX,
            MadlibBlock.With("TEXT", Rule.Total), tid.NULL);
        AudioManager.PlaySound("dice-result");
    }
}

internal sealed class BoardMoveOnScreen(BoardMoveAction rule) : OnScreen<BoardMoveAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.BeginMovement();
        if (steps.Game.PlayerToken.CurrentTile is not { } here)
            return false;
        var segment = MoveSegment.Begin(here, Rule.TileCount);
        Report(steps.Game, here, segment);
        return steps.MarkAndPlay(segment);
    }

    private void Report(BoardGameInstance game, TileInstance here, MoveSegment segment) => game.GameSession.Analytics?.SubmitTileWalk(
        game.BoardTID, game.SaveData.StoryStepIndex, here.TileIndex, Rule.RollType, Rule.TileCount,
        new AnalyticsReporting.TileWalkDetails(segment.Steps).ToGameDetails(), game.SaveData.CurrentTurn?.ID ?? "");
}

internal sealed class FollowPathOnScreen(FollowPathAction rule) : OnScreen<FollowPathAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.BeginMovement();
        return steps.Play(MoveSegment.Follow(steps.Board, Rule.Path));
    }
}

internal sealed class PushPlayerToTileOnScreen(PushPlayerToTileAction rule) : OnScreen<PushPlayerToTileAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.Game.PlayerToken.CurrentTile is { } here && MoveSegment.Push(here, Rule.PushDir, Rule.RolledAmount) is { Hops.Count: > 0 } pushed
        && steps.Play(pushed);
}

internal sealed class TeleportToTileOnScreen(TeleportToTileAction rule) : OnScreen<TeleportToTileAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new TeleportTokenStep(Rule.TileIndex, isPartOfMove: false), new PanCameraToPlayerStep());
        return steps.Do(() => steps.Game.Visual?.UpdatePlayerTokenVisual());
    }
}

/// <summary>Ends the movement at a teleport, because the player takes it.</summary>
internal sealed class ForceEndMovementAction(Walk walk) : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Play(MoveSegment.TakeTeleport(walk));
}

/// <summary>Continues the movement from a turnstile in the direction that the player has selected.</summary>
internal sealed class ContinueTurnstileMovementAction(TileWalker.WalkStep_Turnstile at, TileCardinalDirection side, Walk walk) : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.AddStep(new PanCameraToPlayerStep()) && steps.MarkAndPlay(MoveSegment.LeaveTurnstile(at, side, walk));
}

/// <summary>Continues the movement past a teleport that the player has declined.</summary>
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

    /// <summary>Marks the way up to its first blockade, and then plays the movement.</summary>
    public static bool MarkAndPlay(this BoardStepAccumulator steps, MoveSegment segment)
    {
        var hops = segment.Hops.Where(hop => hop.Direction != TileLocalDirection.None).ToList();
        var way = hops.FindIndex(hop => hop.Tile.HasActiveBlockade) is >= 0 and var blockade ? hops[..(blockade + 1)] : hops;

        // A move can also end on the tile of a question: a teleport asks even if no tile is left to walk.
        way.ForEach(hop =>
            steps.Game.Visual?.Of(hop.Tile)?.SetHighlighted(true, hop == way[^1] && (segment.Question is null || hop.IsFinal)));
        return steps.Play(segment);
    }

    /// <summary>Adds a step for each hop, and then one that ends the movement, or asks a question whose answer queues the rest.</summary>
    public static bool Play(this BoardStepAccumulator steps, MoveSegment segment)
    {
        foreach (var hop in segment.Hops)
        {
            steps.AddStep(hop switch
            {
                { IsTeleport: true } => new TeleportTokenStep(hop.Tile.TileIndex, isPartOfMove: true),
                { Direction: TileLocalDirection.None } => new MoveInPlaceStep(),
                _ => new MoveToTileStep(hop.Tile, hop.Direction, hop.IsFinal),
            });
        }

        return steps.AddStep(segment.Question switch
        {
            TileWalker.WalkStep_Turnstile at => new RequestTurnstileChoiceStep(at, segment.Walk),
            TileWalker.WalkStep_Teleport at => new RequestTeleportChoiceStep(at, segment.Walk),
            _ => new EndMovementStep(segment.Walk),
        });
    }
}
