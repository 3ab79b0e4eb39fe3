namespace MORV.Client;

/// <summary>Building and changing the tiles of a board in play, as the player sees it.</summary>
public static class BoardLayoutChanges
{
    /// <summary>Lays the tiles of the present story step one after another; those that the camera doesn't see lie at once.</summary>
    /// <returns>Null: there is none.</returns>
    public static NewTileSequence? StartBoardLayoutTileInit(this BoardInstance board, BoardGameInstance game, Action onComplete)
    {
        if (board.CurrentStoryStep is null)
        {
            onComplete();
            return null;
        }

        game.Visual?.InitCameraPosition();
        var (processor, fallen) = (new BoardLayoutChangeProcessor(game, restoreFromPersistence: true, onComplete),
            new NewTileSequence(game, isStaggered: true));
        foreach (var placement in board.Template.m_tiles.Where(board.StepHasTile))
        {
            if (game.Visual?.IsTileVisible(placement) == false)
                board.AddTileOfStep(placement);
            else
                fallen.AddTile(placement);
        }

        processor.AddSequence(fallen);
        processor.Start();
        return fallen;
    }

    /// <summary>Leads from the tiles of another story step to those of the present one.</summary>
    /// <param name="tileBuffer">All that lay there before.</param>
    public static void StartBoardLayoutTileUpdate(this BoardInstance board,
        BoardGameInstance game, BoardStoryStep? oldStep, IReadOnlyList<TileInstance> tileBuffer, Action onComplete)
    {
        var processor = new BoardLayoutChangeProcessor(game, restoreFromPersistence: false, onComplete);
        var arrivals = new NewTileSequence(game, isStaggered: false);
        var changes = new ChangeTileSequence(tileBuffer, game);
        foreach (var placement in board.Template.m_tiles)
        {
            var old = tileBuffer.FirstOrDefault(tile => tile.PositionData == placement);
            if (old is null)
                arrivals.AddTile(placement);
            else if (Differs(old))
                changes.AddTile(placement);
        }

        if (tileBuffer.Any(Differs))
            AudioManager.PlaySound("unfold");
        processor.AddSequence(arrivals);
        processor.AddSequence(changes);
        processor.Start();

        // A tile that was drawn by chance shows another template than its step names, so the steps are compared.
        bool Differs(TileInstance old) => oldStep?.m_tiles[old.TileIndex] != board.CurrentStoryStep?.m_tiles[old.TileIndex]
            || old.CurrentConnectionPolicy?.TID != old.GetConnectionPolicy(board.CurrentStoryStep!.m_connectionIndex)?.TID;
    }

    /// <summary>Puts down the tile that the present story step has for a place; null where it has none.</summary>
    public static TileInstance? AddTileOfStep(this BoardInstance board, TilePlacementData placement) => board.CurrentStoryStep is { } step
        ? board.AddNewTile(placement, step.GetTileTemplateByIndex(board.GameSession.Loader, board.GetTileIndex(placement)),
            step.m_connectionIndex)
        : null;

    private static bool StepHasTile(this BoardInstance board, TilePlacementData placement) =>
        board.CurrentStoryStep is { } step && step.m_tiles.ElementAtOrDefault(board.GetTileIndex(placement)) != tid.NULL
        && placement.m_connectionPolicies.ElementAtOrDefault(step.m_connectionIndex) != tid.NULL;
}
