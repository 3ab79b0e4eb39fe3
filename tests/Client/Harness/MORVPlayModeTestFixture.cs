using Platform.UnitTestFramework;

namespace MORV.Tests;

/// <summary>
/// The base class of tests that play the whole game. They use the developer's calls as shortcuts, and wait for what they want to see, not
/// for a number of seconds.
/// </summary>
/// <remarks>Begin with a copy of <see cref="PlayModeTestTemplate"/>.</remarks>
/// <param name="timeScale">How much faster the game's own clock runs.</param>
public abstract class MORVPlayModeTestFixture(float timeScale) : IDisposable
{
    private const int CLEARING_PASSES = 6;

    private GameRig? m_game;

    /// <summary>The seed for the player's luck. It must be set before the game is first used.</summary>
    protected int Seed { get; set; } = 1;

    protected GameRig Game => m_game ??= Start();

    /// <summary>The current phase. The test fails if the player isn't on a board.</summary>
    protected static BoardGamePhase BoardPhase => Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);

    /// <summary>Leaves out objects that are waiting in a pool.</summary>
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

    /// <summary>Resets a board, and enters it.</summary>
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

    /// <summary>Moves the token, and waits until it has arrived. Screens for its tile may open only after that.</summary>
    /// <param name="tileCount">A negative number moves backwards.</param>
    protected void MovePlayerToken(int tileCount)
    {
        var phase = GameManager.Instance.CurrentGamePhase as BoardGamePhase;
        Assert.True(phase is not null, "MovePlayerToken() BoardGamePhase was null");
        var token = GetAllComponentsByType<BoardTokenAppearanceVisual>().FirstOrDefault();
        Assert.True(token is not null, "MovePlayerToken() BoardTokenAppearanceVisual was null.");
        MovePlayerToken(phase, tileCount);
        if (tileCount != 0)
            Game.RunUntil(() => token.IsMoving);
        Game.RunUntil(() => !token.IsMoving);
    }

    protected void MovePlayerToken(BoardGamePhase phase, int tileCount) => PlayerDataManager.Instance.CSRMovePlayerToken(
        phase.BoardGame!, tileCount, forceFail: false, new SilentNetworkErrorHandler { EndPointName = "CSRMovePlayerToken" });

    /// <summary>Closes the screens that greet the player, and those that open afterwards.</summary>
    protected void ClearUIs()
    {
        for (var pass = 0; pass < CLEARING_PASSES; pass++)
        {
            UIManager.Instance.ClearUIs(UIManager.MAX_PRIORITY);
            Game.App.Run(1);
        }
    }

    /// <summary>Waits until the screen is open and accepts clicks.</summary>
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
