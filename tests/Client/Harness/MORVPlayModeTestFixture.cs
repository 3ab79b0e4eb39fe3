using Platform.UnitTestFramework;

namespace MORV.Tests;

/// <summary>A test that plays the whole game, and gets about by the developer's calls. It waits for what it wants to see, not for seconds.</summary>
/// <remarks>Begin with a copy of <see cref="PlayModeTestTemplate"/>.</remarks>
/// <param name="timeScale">How much faster the game's own clock goes.</param>
public abstract class MORVPlayModeTestFixture(float timeScale) : IDisposable
{
    private const int CLEARING_PASSES = 6;

    private GameRig? m_game;

    /// <summary>Decides over the player's luck, if it is set before the game is first used.</summary>
    protected int Seed { get; set; } = 1;

    protected GameRig Game => m_game ??= Start();

    /// <summary>The current phase; a test that isn't on a board fails here.</summary>
    protected static BoardGamePhase BoardPhase => Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);

    /// <summary>What is on its way in a pool isn't among them.</summary>
    public static List<T> GetAllComponentsByType<T>() where T : class => Scene.All<T>();

    public void Dispose()
    {
        if (m_game is null)
            return;
        ResultsCallbacks.RunFinished();
        m_game.Dispose();
    }

    protected void LoadMainSceneAndOpenHomeUI()
    {
        var game = Game;
        if (!UIManager.Instance.IsOpen<HomeUI>())
            game.Enter(new HomePhase());
    }

    /// <summary>Enters a board on which nothing has happened yet.</summary>
    protected void ResetAndLoadBoard(int boardTID)
    {
        LoadMainSceneAndOpenHomeUI();
        ResetBoard(boardTID);
        Game.Settle();
        Game.Enter(new BoardGamePhase(new(boardTID)));
        ClearUIs();
    }

    protected void ResetBoard(int boardTID) =>
        PlayerDataManager.Instance.CSRResetBoard(boardTID, new SilentNetworkErrorHandler { EndPointName = "CSRResetBoard" });

    /// <summary>Until the token has arrived. What its tile brings may open after that.</summary>
    /// <param name="tileCount">Negative: backwards.</param>
    protected void MovePlayerToken(int tileCount)
    {
        var token = Assert.Single(GetAllComponentsByType<BoardTokenAppearanceVisual>());
        MovePlayerToken(BoardPhase, tileCount);
        if (tileCount != 0)
            Game.RunUntil(() => token.IsMoving);
        Game.RunUntil(() => !token.IsMoving);
    }

    protected void MovePlayerToken(BoardGamePhase phase, int tileCount) => PlayerDataManager.Instance.CSRMovePlayerToken(
        phase.BoardGame!, tileCount, forceFail: false, new SilentNetworkErrorHandler { EndPointName = "CSRMovePlayerToken" });

    /// <summary>Takes away what greets the player, and what follows on that.</summary>
    protected void ClearUIs()
    {
        for (var pass = 0; pass < CLEARING_PASSES; pass++)
        {
            UIManager.Instance.ClearUIs(UIManager.MAX_PRIORITY);
            Game.App.Run(1);
        }
    }

    /// <summary>Waits for a screen that takes clicks.</summary>
    protected T Await<T>() where T : class
    {
        Game.RunUntil(() => UIManager.Instance.IsOpen<T>() && !UIManager.Instance.IsInTransition, 20, $"{typeof(T).Name} is open");
        return UIManager.Instance.GetUI<T>()!;
    }

    private GameRig Start()
    {
        var game = new GameRig(seed: Seed);
        Clock.Scale = timeScale;
        return game;
    }
}
