namespace MORV.Client;

/// <summary>Drops the board's tiles into place one after the other. After that, the token appears and the game continues.</summary>
public sealed class StaggeredInitTilesStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        game.Visual?.InitCameraPosition();
        game.CurrentBoardInstance.StartBoardLayoutTileInit(game, complete);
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
