namespace MORV.Client;

/// <summary>
/// Drops the board's tiles into place one after the other. If the player presses anything, the rest falls at once. After that, the
/// token appears and the game continues.
/// </summary>
public sealed class StaggeredInitTilesStep : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
        game.Visual?.InitCameraPosition();
        yield return Wait.Until(() => LoadingScreen.IsHidden);
        var isComplete = false;
        var tiles = game.CurrentBoardInstance.StartBoardLayoutTileInit(game, () => isComplete = true);
        while (!isComplete)
        {
            yield return Wait.Frame;
            if (Input.AnyWentDown)
                tiles?.Hurry();
        }
    }
}

/// <summary>Changes the tiles to those of the next story step: new ones drop in, different ones are replaced, and the others stay.</summary>
public sealed class SwitchLayoutStep(int storyStepIndex, IReadOnlyDictionary<int, DeckInitInfo> deckInitInfo) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        var board = game.CurrentBoardInstance;
        var oldTiles = board.Tiles.ToList();
        var oldStep = board.CurrentStoryStep;
        if (board.InitLayout(storyStepIndex, deckInitInfo, initTiles: false) && board.CurrentStoryStep != oldStep)
            board.StartBoardLayoutTileUpdate(game, oldStep, oldTiles, complete);
        else
            complete();
    }
}
