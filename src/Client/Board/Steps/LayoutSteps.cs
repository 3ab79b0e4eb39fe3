namespace MORV.Client;

/// <summary>
/// The tiles of a new board drop into place one after another, the rest together as soon as the player presses anything; then the token
/// stands, and the game goes on.
/// </summary>
public sealed class StaggeredInitTilesStep : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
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

/// <summary>The story goes on: tiles that are new drop in, those that differ turn into their successors, the others stay.</summary>
public sealed class SwitchLayoutStep(int storyStepIndex, IReadOnlyDictionary<int, DeckInitInfo> deckInitInfo) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        var board = game.CurrentBoardInstance;
        var (oldTiles, oldStep) = (board.Tiles.ToList(), board.CurrentStoryStep);
        if (board.InitLayout(storyStepIndex, deckInitInfo, initTiles: false) && board.CurrentStoryStep != oldStep)
            board.StartBoardLayoutTileUpdate(game, oldStep, oldTiles, complete);
        else
            complete();
    }
}
