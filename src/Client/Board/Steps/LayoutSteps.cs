namespace MORV.Client;

/// <summary>The tiles of a board that is entered drop into place one after another; then the token stands, and the game goes on.</summary>
public sealed class StaggeredInitTilesStep : RoutineStep
{
    /// <summary>After so many the rest come faster.</summary>
    private const int SLOW_TILES = 10;

    protected override IEnumerator Play(BoardGameInstance game)
    {
        var (board, settings) = (game.CurrentBoardInstance, game.GameSession.BoardSettings);
        yield return Wait.Until(() => LoadingScreen.IsHidden);
        Routine? lastFall = null;
        for (var index = 0; index < board.Template.m_tiles.Count; index++)
        {
            if (game.Visual?.Of(board.AddTileOfStep(index)) is not { } tile)
                continue;
            lastFall = tile.PlayNewTile();
            yield return Wait.Seconds(board.Tiles.Count <= SLOW_TILES
                ? settings.m_defaultTileFallDuration
                : settings.m_fastTileFallDuration);
        }

        yield return lastFall;
        board.LinkAllTiles();
        game.CompleteBoardInit(null, restoreFromPersistence: true, finalizeBoard: true);
    }
}

/// <summary>The story goes on: tiles that are new drop in, those that differ turn into their successors, the others stay.</summary>
public sealed class SwitchLayoutStep(int storyStepIndex, IReadOnlyDictionary<int, DeckInitInfo> deckInitInfo) : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
        var board = game.CurrentBoardInstance;
        var (oldTiles, oldStep) = (board.Tiles.ToList(), board.CurrentStoryStep);
        if (!board.InitLayout(storyStepIndex, deckInitInfo, initTiles: false) || board.CurrentStoryStep is not { } step || step == oldStep)
            yield break;

        var changed = oldTiles.FindAll(tile => oldStep?.m_tiles[tile.TileIndex] != step.m_tiles[tile.TileIndex]
            || tile.CurrentConnectionPolicy?.TID != tile.GetConnectionPolicy(step.m_connectionIndex)?.TID);
        oldTiles.Except(changed).ToList().ForEach(board.RestoreTile);
        if (changed.Count > 0)
            AudioManager.PlaySound("unfold");
        yield return All([.. changed.Select(tile => game.Visual?.Of(tile)?.PlayChangeTile(intro: true))]);
        changed.ForEach(tile => tile.Clear());

        var arrivals = new List<Routine?>();
        foreach (var index in Enumerable.Range(0, board.Template.m_tiles.Count).Where(index => board.FindTileByIndex(index) is null))
        {
            var visual = game.Visual?.Of(board.AddTileOfStep(index));
            arrivals.Add(changed.Exists(tile => tile.TileIndex == index) ? visual?.PlayChangeTile(intro: false) : visual?.PlayNewTile());
        }

        yield return All(arrivals);
        board.LinkAllTiles();
        game.CompleteBoardInit(game.PlayerToken.CurrentTile?.PositionData, restoreFromPersistence: false, finalizeBoard: true);
    }

    private static object All(List<Routine?> routines) => Wait.Until(() => routines.TrueForAll(routine => routine?.IsDone != false));
}

public static class BoardLayoutExtensions
{
    extension(BoardInstance board)
    {
        /// <summary>Tiles are dropping into place or turning over.</summary>
        public bool IsBoardLayoutChanging => board.GameSession.BoardGame?.Processor is { } processor
            && (processor.ContainsStep<StaggeredInitTilesStep>() || processor.ContainsStep<SwitchLayoutStep>());
    }

    /// <summary>Puts down the tile that the present story step has for a place; null where it has none.</summary>
    public static TileInstance? AddTileOfStep(this BoardInstance board, int index) => board.CurrentStoryStep is { } step
        ? board.AddNewTile(board.Template.m_tiles[index], step.GetTileTemplateByIndex(board.GameSession.Loader, index),
            step.m_connectionIndex)
        : null;
}
