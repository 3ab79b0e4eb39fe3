namespace MORV.Client;

/// <summary>Lays out the tiles of the current board, and changes them, with animations.</summary>
public static class BoardLayoutChanges
{
    /// <summary>Drops the tiles of the current story step into place one after another. Tiles outside the camera's view are placed at once.</summary>
    public static void StartBoardLayoutTileInit(this BoardInstance board, BoardGameInstance game, Action onComplete)
    {
        if (board.CurrentStoryStep is null)
        {
            onComplete();
            return;
        }

        var processor = new BoardLayoutChangeProcessor(game, restoreFromPersistence: true, onComplete);
        var fallen = new NewTileSequence(game, isStaggered: true);
        foreach (var placement in board.Template.Tiles.Where(board.StepHasTile))
        {
            if (game.Visual?.IsTileVisible(placement) == false)
                board.AddTileOfStep(placement);
            else
                fallen.AddTile(placement);
        }

        processor.AddSequence(fallen);
        processor.Start();
    }

    /// <summary>Changes the tiles from those of another story step to those of the current one.</summary>
    /// <param name="tileBuffer">All tiles that were on the board before. Those that the current step doesn't have are removed from the list.</param>
    public static void StartBoardLayoutTileUpdate(this BoardInstance board,
        BoardGameInstance game, BoardStoryStep? oldStep, List<TileInstance> tileBuffer, Action onComplete)
    {
        var processor = new BoardLayoutChangeProcessor(game, restoreFromPersistence: false, onComplete);
        var arrivals = new NewTileSequence(game, isStaggered: false);
        var changes = new ChangeTileSequence(tileBuffer, game);
        foreach (var placement in board.Template.Tiles)
        {
            var old = tileBuffer.FirstOrDefault(tile => tile.PositionData == placement);
            if (old is null)
            {
                arrivals.AddTile(placement);
            }
            else if (!board.StepHasTile(placement))
            {
                old.Clear();
                tileBuffer.Remove(old);
            }
            else if (Differs(old))
            {
                changes.AddTile(placement);
            }
        }

        if (tileBuffer.Any(Differs))
            AudioManager.PlaySound("unfold");
        processor.AddSequence(arrivals);
        processor.AddSequence(changes);
        processor.Start();

        // A randomly drawn tile doesn't have the template that its step names, so the steps are compared instead.
        bool Differs(TileInstance old) => oldStep?.Tiles[old.TileIndex] != board.CurrentStoryStep?.Tiles[old.TileIndex]
            || old.CurrentConnectionPolicy?.TID != old.GetConnectionPolicy(board.CurrentStoryStep!.ConnectionIndex)?.TID;
    }

    /// <summary>Adds the tile that the current story step has at a position. Returns null if it has none there.</summary>
    public static TileInstance? AddTileOfStep(this BoardInstance board, TilePlacementData placement) => board.CurrentStoryStep is { } step
        ? board.AddNewTile(placement, step.GetTileTemplateByIndex(board.GameSession.Loader, board.GetTileIndex(placement)),
            step.ConnectionIndex)
        : null;

    private static bool StepHasTile(this BoardInstance board, TilePlacementData placement) =>
        board.CurrentStoryStep is { } step && step.Tiles.ElementAtOrDefault(board.GetTileIndex(placement)) != tid.NULL
        && placement.ConnectionPolicies.ElementAtOrDefault(step.ConnectionIndex) != tid.NULL;
}
