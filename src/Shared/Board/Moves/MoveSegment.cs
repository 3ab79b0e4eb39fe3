using static MORV.Shared.TileWalker;

namespace MORV.Shared;

/// <summary>The facts about a whole move, which are passed on from each of its segments to the next.</summary>
/// <param name="RolledTileCount">The number of tiles that the move was supposed to have.</param>
/// <param name="DenyTeleport">Whether the player has declined a teleport on the way.</param>
public readonly record struct Walk(int RolledTileCount, bool DenyTeleport = false)
{
    /// <summary>Lands the token on its current tile.</summary>
    /// <returns>False if the tile pushes the token on.</returns>
    public bool Land(BoardGameInstance game)
    {
        var participant = game.CreateBoardParticipant();
        participant.AddData(new OrignalMoveAmountData(RolledTileCount));
        participant.AddData(new DenyTeleportEventData(DenyTeleport));
        return game.PlayerToken.CurrentTile?.LandOnTile(participant) == true;
    }
}

/// <summary>One step of the token.</summary>
/// <param name="Direction">None if the token stays on its tile.</param>
/// <param name="IsFinal">Whether the move ends here, unless it was stopped before.</param>
public sealed record Hop(TileInstance Tile, TileLocalDirection Direction, bool IsFinal, bool IsTeleport = false);

/// <summary>
/// The part of a move up to the next question or the landing. All decisions about where a token goes are made here: the game shows the hops
/// one by one, and the service plays them all at once. Both have to land early if there is a blockade.
/// </summary>
/// <param name="Question">The turnstile or teleport where the player must choose; null if the token lands after the hops.</param>
public sealed record MoveSegment(Walk Walk, IReadOnlyList<Hop> Hops, WalkStep? Question = null)
{
    /// <summary>What <see cref="WalkOn"/> found on the way, including the question, for the analytics. Empty for moves that don't use it.</summary>
    public IReadOnlyList<WalkStep> Steps { get; private init; } = [];

    /// <param name="move">A <see cref="BoardMoveAction"/> or a <see cref="FollowPathAction"/>.</param>
    public static MoveSegment Begin(TileInstance start, BoardAction move) => move is FollowPathAction follow
        ? Follow(start.Board, follow.Path)
        : Begin(start, ((BoardMoveAction)move).TileCount);

    /// <param name="tileCount">If negative, the token moves backwards.</param>
    public static MoveSegment Begin(TileInstance start, int tileCount) => tileCount == 0 || start.HasActiveBlockade
        ? new MoveSegment(new Walk(tileCount), [new Hop(start, TileLocalDirection.None, IsFinal: true)])
        : WalkOn(start, Math.Abs(tileCount), tileCount > 0 ? TileLocalDirection.NextTile : TileLocalDirection.PreviousTile, new(tileCount));

    /// <param name="path">Starts with the token's current tile.</param>
    public static MoveSegment Follow(BoardInstance board, IReadOnlyList<BoardInstance.PathStep> path)
    {
        List<Hop> hops =
        [
            .. from step in path.Index().Skip(1)
               let tile = board.FindTileByIndex(step.Item.TileIndex)
               where tile is not null
               select new Hop(tile, TileLocalDirection.NextTile, step.Index == path.Count - 1,
                   IsTeleport: step.Item.Action == BoardInstance.PathStep.MoveAction.Teleport),
        ];
        return new(new Walk(hops.Count(hop => !hop.IsTeleport)), hops);
    }

    public static MoveSegment LeaveTurnstile(WalkStep_Turnstile at, TileCardinalDirection side, Walk walk)
    {
        if (at.Tile.GetAdjacentTile(side) is not { } exit)
            return new(walk, []);

        var onward = at.Tile.GetDirectionAfterTurnstile(side, at.Dir);
        var rest = exit.ShouldShowTeleportPrompt(onward)
            ? new(walk, [], new WalkStep_Teleport(exit, at.RemainingMoves, onward))
            : WalkOn(exit, at.RemainingMoves - 1, onward, walk);
        return rest with { Hops = [new(exit, onward, at.RemainingMoves == 1 || exit.HasActiveBlockade), .. rest.Hops] };
    }

    /// <summary>Accepts a teleport. Landing on its tile is enough to use it.</summary>
    public static MoveSegment TakeTeleport(Walk walk) => new(walk with { DenyTeleport = false }, []);

    public static MoveSegment DeclineTeleport(WalkStep_Teleport at, Walk walk) =>
        WalkOn(at.Tile, at.RemainingMoves - 1, at.Dir, walk with { DenyTeleport = true });

    /// <summary>Pushes the token from the tile where it has landed along one of its links.</summary>
    public static MoveSegment Push(TileInstance from, TileLocalDirection link, int rolledTileCount) =>
        new(new Walk(rolledTileCount), from.GetLinkedTile(link) is { } tile ? [new Hop(tile, link, IsFinal: true)] : []);

    /// <summary>Returns after how many tiles a blockade or the end of the path stops the move.</summary>
    /// <returns>Null if the move isn't cut short, or if the player has to choose a direction first.</returns>
    public int? FindEarlyEnd()
    {
        var beforeBlockade = Hops.TakeWhile(hop => !hop.Tile.HasActiveBlockade).Count();
        if (beforeBlockade == Hops.Count && Question is not null)
            return null;
        var walked = Hops.Take(beforeBlockade + 1).Count(hop => hop is { IsTeleport: false, Direction: not TileLocalDirection.None });
        return walked < Math.Abs(Walk.RolledTileCount) ? walked : null;
    }

    private static MoveSegment WalkOn(TileInstance start, int moveCount, TileLocalDirection direction, Walk walk)
    {
        List<Hop> hops = [];
        List<WalkStep> steps = [];
        foreach (var step in WalkTiles(start, moveCount, direction))
        {
            steps.Add(step);
            if (step is WalkStep_Turnstile or WalkStep_Teleport)
                return new(walk, hops, step) { Steps = steps };
            if (step is WalkStep_Tile { Tile: { } tile } onto)
                hops.Add(new(tile, onto.Dir, onto.WalkIndex == moveCount - 1 || tile.HasActiveBlockade));
        }
        return new(walk, hops) { Steps = steps };
    }
}
