namespace MORV.Shared;

// Neighbouring tiles, distances, and paths to certain types of tile.
public sealed partial class BoardInstance
{
    public TileInstance? GetAdjacentTile(TileInstance source, TileCardinalDirection direction)
    {
        if (direction == TileCardinalDirection.None)
            return null;

        var coord = source.PositionData.TileCoord + TileConnectionPolicy.DIRECTION_OFFSETS[(int)direction];
        return m_tiles.Find(tile => tile.PositionData.TileCoord == coord);
    }

    public static TileInstance? GetNextTile(TileInstance current) =>
        current.GetLinkedTile(TileLocalDirection.NextTile) ?? current.GetForcedTurnstileChoice();

    /// <summary>Returns the tiles that can be reached with one step forward.</summary>
    public static IEnumerable<TileInstance> ExpandNeighbors(TileInstance tile)
    {
        var reached = tile.CurrentConnectionPolicy is TurnstileConnectionPolicy turnstile
            ? turnstile.TurnstileDirections.ExpandDirections().Select(tile.GetAdjacentTile)
            : [tile.GetLinkedTile(TileLocalDirection.NextTile)];
        return reached.OfType<TileInstance>();
    }

    /// <summary>Returns the shortest path forward to another tile with a descriptor, beginning with the start, or null if there is none.</summary>
    /// <param name="priorityDescriptorTID">Tiles that also have this descriptor are preferred, whatever their distance. 0 for none.</param>
    /// <param name="followMatchingTeleporters">Whether the path can lead through teleporters with the descriptor, not only to them.</param>
    public IReadOnlyList<PathStep>? FindPathToTileType(
        int descriptorTID, TileInstance start, int priorityDescriptorTID = 0, bool followMatchingTeleporters = false)
    {
        if (!m_tiles.Contains(start))
            return null;

        var visited = new HashSet<int>();
        var queue = new Queue<PathStep[]>([[new PathStep(start.TileIndex, PathStep.MoveAction.Move)]]);
        PathStep[]? candidate = null;
        while (queue.TryDequeue(out var path))
        {
            if (FindTileByIndex(path[^1].TileIndex) is not { } tile || !visited.Add(tile.TileIndex))
                continue;

            if (tile != start && tile.ContainsDescriptor(descriptorTID))
            {
                if (followMatchingTeleporters && tile.GetActiveTileFunction() is TeleportTileFunction teleport)
                {
                    if (!tile.HasActiveBlockade)
                        queue.Enqueue([.. path, new PathStep(teleport.m_destinationTileIndex, PathStep.MoveAction.Teleport)]);
                    if (candidate is null || path.Length < candidate.Length || CountTeleports(path) > CountTeleports(candidate))
                        candidate = path;
                }
                else if (priorityDescriptorTID == 0 || tile.ContainsDescriptor(priorityDescriptorTID))
                {
                    return path;
                }
                else
                {
                    candidate ??= path;
                }
            }

            foreach (var neighbour in ExpandNeighbors(tile))
                queue.Enqueue([.. path, new PathStep(neighbour.TileIndex, PathStep.MoveAction.Move)]);
        }

        return candidate;
    }

    /// <summary>Counts the steps along the path, ignoring teleporters and choices. Returns 0 if there is no such tile.</summary>
    public int GetDistanceToTileType(int descriptorTID, TileInstance start)
    {
        if (!m_tiles.Contains(start))
            return 0;

        HashSet<TileInstance> visited = [start];
        for (var tile = GetNextTile(start); tile is not null && visited.Add(tile); tile = GetNextTile(tile))
        {
            if (tile.ContainsDescriptor(descriptorTID))
                return visited.Count - 1;
        }

        return 0;
    }

    public int GetDistanceToHomeTile(TileInstance start) =>
        start.IsHomeTile ? 0 : GetDistanceToTileType(GameSession.BoardSettings.HomeTileDescriptorTID, start);

    private static int CountTeleports(PathStep[] path) => path.Count(step => step.Action == PathStep.MoveAction.Teleport);

    /// <summary>One tile of a path, and how the token gets onto it.</summary>
    public readonly record struct PathStep(int TileIndex, PathStep.MoveAction Action)
    {
        public enum MoveAction { Move, Teleport }
    }
}
