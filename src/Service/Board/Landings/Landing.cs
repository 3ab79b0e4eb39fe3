using static MORV.Shared.TileTypeMovementCounter;

namespace MORV.Service;

/// <summary>The consequences of a move: what its tiles count for, and what the last one does.</summary>
internal sealed class Landing(BoardVisit visit, MoveInfo move)
{
    /// <returns>The state in which the turn continues; null if the tile does nothing.</returns>
    public TurnState? Act()
    {
        CountTiles();
        Stash.AddXP(visit, visit.Board.Template.Stash?.m_landingXP ?? 0);

        var next = OnService<ITileLanding>.Of(visit, visit.Tile.GetActiveTileFunction())?.Land();
        if (next is not { IsDisplayOnly: false })
            visit.CountResolved();
        return next;
    }

    private void CountTiles()
    {
        var board = visit.Board;

        // A token that is waiting at a blockade doesn't pass any tile.
        foreach (var step in move.PassedTiles.Where(step => step.m_direction != TileLocalDirection.None))
        {
            var tile = board.FindTileByIndex(step.m_tileIndex)!;
            visit.Count(TileMoveType.Pass, tile);
            visit.Hits.Hit(tile, TieredTileFunction.ActivationType.OnPass, step.m_direction);
        }

        foreach (var tile in move.LandedOnTiles.Select(board.FindTileByIndex))
        {
            visit.Count(TileMoveType.Land, tile!);
            visit.Hits.Hit(tile, TieredTileFunction.ActivationType.OnLand);
        }

        var touched = move.PassedTiles.Select(step => step.m_tileIndex).Concat(move.TeleportTiles).Append(move.FinalTile)
            .Select(board.FindTileByIndex);
        foreach (var destination in move.TeleportTiles)
        {
            if (touched.LastOrDefault(tile => LeadsTo(tile, destination)) is { } ferry)
                visit.Count(TileMoveType.Teleport, ferry);
        }
    }

    private static bool LeadsTo(TileInstance? tile, int destination) =>
        tile?.GetActiveTileFunction() is TeleportTileFunction teleport && teleport.m_destinationTileIndex == destination;
}
