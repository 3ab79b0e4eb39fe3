namespace MORV.Client;

// Finds a valid place for the token when a command sets a board to some step of its story.
public sealed partial class PlayerDataManager
{
    /// <summary>
    /// Finds a place by going back through the earlier steps: the player has come from the last quest's tile, through the teleport that
    /// leads to that part of the board.
    /// </summary>
    /// <param name="storyStepIndex">-1 for the player's current place, if they have entered the board.</param>
    /// <returns>Tile indices. The teleport is -1 if there was none, and both are -1 if the board can't be created.</returns>
    public (int PlayerTileIndex, int LastTeleportDestinationIndex) FindValidPlayerLocationAndLastTeleportDestination(
        int boardTID, int storyStepIndex)
    {
        if (storyStepIndex == -1 && Session.GetBoardState(boardTID) is { } state)
            return (state.PlayerTileIndex, state.LastTeleportDestination);
        var setUp = new BoardGameInitInfo(new GameBoardStateSaveData { m_boardTID = boardTID }, isSimulated: true);
        if (BoardInstance.Create(setUp, Session) is not { } board)
            return (-1, -1);

        var questTileIndex = -1;
        for (var step = storyStepIndex - 1; step >= 0; step--)
        {
            if (!board.InitLayout(step, deckInitInfo: null, initTiles: true)
                || board.Template.GetStoryQuest(step, 0)?.ProgressCounter is not TileTypeMovementCounter counter)
                break;

            // The tile of a later quest is found by its index, although the earlier step may have a different tile there.
            var questTile = questTileIndex == -1
                ? board.FindTile(tile => counter.m_tileTypeTIDs.TrueForAll(tile.DescriptorTIDs.Contains))
                : board.FindTileByIndex(questTileIndex);
            if (questTile is null)
                break;
            if (questTileIndex == -1 && questTile.GetActiveTileFunction() is TeleportTileFunction teleport)
                return (teleport.m_destinationTileIndex, teleport.m_destinationTileIndex);

            questTileIndex = questTile.TileIndex;
            if (FindNearestTeleportArea(board, questTile) is { } area)
                return (questTileIndex, area.TileIndex);
        }

        return (questTileIndex == -1 ? board.StartingTileIndex : questTileIndex, -1);
    }

    /// <summary>Finds the nearest tile that the board displays as a separate area.</summary>
    private static TileInstance? FindNearestTeleportArea(BoardInstance board, TileInstance start)
    {
        var visualTID = board.Template.Appearance?.VisualTID ?? tid.NULL;
        if (AssetCacher.Instance.CacheAsset<BoardAppearanceVisual>(visualTID) is not { } visual)
            return null;

        HashSet<TileInstance> seen = [start];
        var queue = new Queue<TileInstance>(seen);
        while (queue.TryDequeue(out var tile))
        {
            if (visual.HasTeleportDisplay(tile.TileIndex))
                return tile;
            foreach (var side in TileCardinalDirectionUtils.ALL_DIRECTIONS.ExpandDirections())
            {
                if (tile.GetAdjacentTile(side) is { } neighbour && seen.Add(neighbour))
                    queue.Enqueue(neighbour);
            }
        }

        return null;
    }
}
