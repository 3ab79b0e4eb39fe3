namespace MORV.Shared;

/// <summary>The player's answers during a walk.</summary>
public interface IMoveChoices
{
    /// <summary>One of the turnstile's <see cref="TileInstance.GetTurnstileChoices"/>.</summary>
    TileCardinalDirection ChooseExit(TileInstance turnstile);

    bool TakesTeleport(TileInstance teleporter);
}

/// <summary>Plays a whole move at once, with the tile events and the record that it has when it is played hop by hop.</summary>
public static class InstantMove
{
    /// <param name="move">A <see cref="BoardMoveAction"/> or a <see cref="FollowPathAction"/>.</param>
    public static MoveInfo Play(BoardGameInstance game, BoardAction move, IMoveChoices choices)
    {
        var board = game.CurrentBoardInstance;
        var record = board.OnBeginMovement();
        var stretch = MoveSegment.Begin(Here(game), move);
        while (Hop(game, stretch, record) && stretch.Question is not null)
            stretch = Answer(stretch, choices);

        // Tiles that push in a circle must not hold the service for ever.
        for (var landings = 0; landings < board.Tiles.Count && !stretch.Walk.Land(game); landings++)
        {
            var pushing = Here(game);
            stretch = MoveSegment.Push(pushing, pushing.GetActiveTileFunction()!.GetPushLink(pushing), stretch.Walk.RolledTileCount);
            Hop(game, stretch, record);
        }
        return record;
    }

    private static TileInstance Here(BoardGameInstance game) =>
        game.PlayerToken.CurrentTile ?? throw new InvalidOperationException("The token stands on no tile.");

    /// <returns>False when a blockade has ended the walk.</returns>
    private static bool Hop(BoardGameInstance game, MoveSegment stretch, MoveInfo record)
    {
        foreach (var hop in stretch.Hops)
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

    private static MoveSegment Answer(MoveSegment stretch, IMoveChoices choices) => stretch.Question switch
    {
        TileWalker.WalkStep_Turnstile at => MoveSegment.LeaveTurnstile(at, choices.ChooseExit(at.Tile), stretch.Walk),
        TileWalker.WalkStep_Teleport at when !choices.TakesTeleport(at.Tile) => MoveSegment.DeclineTeleport(at, stretch.Walk),
        _ => MoveSegment.TakeTeleport(stretch.Walk),
    };
}
