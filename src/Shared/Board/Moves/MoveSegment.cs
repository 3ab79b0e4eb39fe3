using static MORV.Shared.TileWalker;

namespace MORV.Shared;

/// <summary>What is true of a whole walk, handed from each of its stretches to the next.</summary>
/// <param name="RolledTileCount">How far it was meant to go.</param>
/// <param name="DenyTeleport">The player has declined a teleport on the way.</param>
public readonly record struct Walk(int RolledTileCount, bool DenyTeleport = false)
{
    /// <summary>The token lands where it stands.</summary>
    /// <returns>False: the tile pushes it on.</returns>
    public bool Land(BoardGameInstance game)
    {
        var participant = game.CreateBoardParticipant();
        participant.AddData(new OrignalMoveAmountData(RolledTileCount));
        participant.AddData(new DenyTeleportEventData(DenyTeleport));
        return game.PlayerToken.CurrentTile?.LandOnTile(participant) == true;
    }
}

/// <summary>One move of the token.</summary>
/// <param name="Direction">None: it stays where it is.</param>
/// <param name="IsFinal">The walk ends here, unless it has been stopped before.</param>
public sealed record Hop(TileInstance Tile, TileLocalDirection Direction, bool IsFinal, bool IsTeleport = false);

/// <summary>
/// A walk up to its next question, or to its landing. All that decides where a token goes is here: the game shows these hops one
/// by one, and the service plays them at once. Whoever plays them lands early on a blockade.
/// </summary>
/// <param name="Question">At a turnstile or a teleport; null: the token lands after the hops.</param>
public sealed record MoveSegment(Walk Walk, IReadOnlyList<Hop> Hops, WalkStep? Question = null)
{
    /// <summary>All that the walk found on its way, the question too. The analytics are told of it.</summary>
    public IReadOnlyList<WalkStep> Steps { get; private init; } = [];

    /// <param name="move">A <see cref="BoardMoveAction"/> or a <see cref="FollowPathAction"/>.</param>
    public static MoveSegment Begin(TileInstance start, BoardAction move) => move is FollowPathAction follow
        ? Follow(start.Board, follow.Path)
        : Begin(start, ((BoardMoveAction)move).TileCount);

    /// <param name="tileCount">Below 0: backwards.</param>
    public static MoveSegment Begin(TileInstance start, int tileCount) => tileCount == 0 || start.HasActiveBlockade
        ? new(new(tileCount), [new(start, TileLocalDirection.None, IsFinal: true)])
        : WalkOn(start, Math.Abs(tileCount), tileCount > 0 ? TileLocalDirection.NextTile : TileLocalDirection.PreviousTile, new(tileCount));

    /// <param name="path">Begins with the tile that the token stands on.</param>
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
        return new(new(hops.Count(hop => !hop.IsTeleport)), hops);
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

    /// <summary>Landing on a teleport is what takes it.</summary>
    public static MoveSegment TakeTeleport(Walk walk) => new(walk with { DenyTeleport = false }, []);

    public static MoveSegment DeclineTeleport(WalkStep_Teleport at, Walk walk) =>
        WalkOn(at.Tile, at.RemainingMoves - 1, at.Dir, walk with { DenyTeleport = true });

    /// <summary>The tile that was landed on pushes the token along one of its links.</summary>
    public static MoveSegment Push(TileInstance from, TileLocalDirection link, int rolledTileCount) =>
        new(new(rolledTileCount), from.GetLinkedTile(link) is { } tile ? [new(tile, link, IsFinal: true)] : []);

    /// <summary>After how many tiles a gate or the end of the road cuts the walk short.</summary>
    /// <returns>Null: it goes as far as it was meant to, or the player chooses the way first.</returns>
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
