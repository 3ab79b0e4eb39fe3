namespace MORV.Client;

// Where the token may stand on a board that a command puts at some step of its story.
public sealed partial class PlayerDataManager
{
    /// <summary>
    /// Goes back through the steps before: the player has come from the tile that the last quest led to, and by the ferry that
    /// leads into its part of the board.
    /// </summary>
    /// <param name="storyStepIndex">-1: as the board stands.</param>
    /// <returns>Tile indices; -1 for a teleport that never was, and for both on a board that can't be laid out.</returns>
    public (int PlayerTileIndex, int LastTeleportDestinationIndex) FindValidPlayerLocationAndLastTeleportDestination(
        int boardTID, int storyStepIndex)
    {
        if (storyStepIndex == -1 && Session.GetBoardState(boardTID) is { } state)
            return (state.m_playerTileIndex, state.m_lastTeleportDesintation);
        var setUp = new BoardGameInitInfo(new GameBoardStateSaveData { m_boardTID = boardTID }, isSimulated: true);
        if (BoardInstance.Create(setUp, Session) is not { } board)
            return (-1, -1);

        var questTileIndex = -1;
        for (var step = storyStepIndex - 1; step >= 0; step--)
        {
            if (!board.InitLayout(step, deckInitInfo: null, initTiles: true)
                || board.Template.GetStoryQuest(step, 0)?.m_progressCounter is not TileTypeMovementCounter counter)
                break;

            // A quest tile of a later step is still looked for at its place, whatever lies there now.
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

    /// <summary>Looks for a tile that the board shows as an area of its own, the nearest first.</summary>
    private static TileInstance? FindNearestTeleportArea(BoardInstance board, TileInstance start)
    {
        var visualTID = board.Template.m_appearance?.VisualTID ?? tid.NULL;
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
