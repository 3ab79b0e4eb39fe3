namespace MORV.Shared;

/// <summary>Provides the player's decisions during a move.</summary>
public interface IMoveChoices
{
    /// <summary>Returns one of the turnstile's <see cref="TileInstance.GetTurnstileChoices"/>.</summary>
    TileCardinalDirection ChooseExit(TileInstance turnstile);

    bool TakesTeleport(TileInstance teleporter);
}

/// <summary>Plays a whole move at once. Tile events and the recorded move are the same as when it is shown step by step.</summary>
public static class InstantMove
{
    /// <param name="move">A <see cref="BoardMoveAction"/> or a <see cref="FollowPathAction"/>.</param>
    public static MoveInfo Play(BoardGameInstance game, BoardAction move, IMoveChoices choices)
    {
        var board = game.CurrentBoardInstance;
        var record = board.OnBeginMovement();
        var segment = MoveSegment.Begin(Here(game), move);
        while (Hop(game, segment, record) && segment.Question is not null)
            segment = Answer(segment, choices);

        // Limited, because tiles that push the token in a circle would otherwise block the service for ever.
        for (var landings = 0; landings < board.Tiles.Count; landings++)
        {
            if (segment.Walk.Land(game))
                break;
            var pushing = Here(game);
            segment = MoveSegment.Push(pushing, pushing.GetActiveTileFunction()!.GetPushLink(pushing), segment.Walk.RolledTileCount);
            Hop(game, segment, record);
        }
        return record;
    }

    private static TileInstance Here(BoardGameInstance game) =>
        game.PlayerToken.CurrentTile ?? throw new InvalidOperationException("The token isn't on a tile.");

    /// <returns>False if a blockade has ended the move.</returns>
    private static bool Hop(BoardGameInstance game, MoveSegment segment, MoveInfo record)
    {
        foreach (var hop in segment.Hops)
        {
            game.PlayerToken.MoveToTile(hop.Tile);
            if (hop.IsTeleport)
            {
                record.TeleportToTile(hop.Tile.TileIndex);
                continue;
            }

            hop.Tile.PassTile(game.CreateBoardParticipant(), hop.Direction);
            if (hop.Tile.HasActiveBlockade)
                return false;
        }
        return true;
    }

    private static MoveSegment Answer(MoveSegment segment, IMoveChoices choices) => segment.Question switch
    {
        TileWalker.WalkStep_Turnstile at => MoveSegment.LeaveTurnstile(at, choices.ChooseExit(at.Tile), segment.Walk),
        TileWalker.WalkStep_Teleport at when !choices.TakesTeleport(at.Tile) => MoveSegment.DeclineTeleport(at, segment.Walk),
        _ => MoveSegment.TakeTeleport(segment.Walk),
    };
}
