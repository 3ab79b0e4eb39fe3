namespace MORV.Client;

/// <summary>
/// Shows developers a board at any step of its story, without an account or the service. The arrow keys move the camera, Page Up and Page
/// Down change the story step, and Home and End change the campaign board.
/// </summary>
public sealed class BoardEnvironmentViewer : Component
{
    /// <summary>The camera's speed in tiles per second.</summary>
    private const float SPEED = 6;

    private readonly GameSession m_session = new(new AssetLoader(AssetCacher.Instance), TimeProvider.System);
    private BoardGameInstance? m_game;
    private BoardAppearanceVisual? m_visual;

    public BoardAppearanceVisual? Visual => m_visual;

    /// <param name="board">The name of a file in <c>content/boards</c>.</param>
    public static BoardEnvironmentViewer Open(string board, int storyStep = 0)
    {
        var viewer = new SceneObject(nameof(BoardEnvironmentViewer)).Add<BoardEnvironmentViewer>();
        viewer.Show(AssetFactory.Instance.FindID($"boards/{board}"), storyStep);
        return viewer;
    }

    /// <summary>Shows a board. Does nothing if there is no such board or step.</summary>
    public void Show(int boardTID, int storyStep)
    {
        var state = new GameBoardStateSaveData { m_boardTID = boardTID, m_storyStepIndex = storyStep };
        if (BoardGameInstance.CreateLaidOut(new(state, isSimulated: true), m_session) is not { } game)
            return;

        m_visual?.Deinit();
        m_game = game;
        m_visual = GameObjectPool.GetFromPool<BoardAppearanceVisual>(game.CurrentBoardInstance.Template.Appearance?.VisualTID ?? tid.NULL);
        m_visual?.Initialize(game);
        foreach (var tile in game.CurrentBoardInstance.Tiles)
            m_visual?.AddTile(tile);
        game.CurrentBoardInstance.FinalizeBoard(game.PlayerToken, null);
    }

    protected override void OnUpdate()
    {
        if (m_game is not { } game)
            return;
        if (Turned(Key.PageDown, Key.PageUp) is not 0 and var steps)
            Show(game.BoardTID, game.SaveData.StoryStepIndex + steps);
        var boards = m_session.BoardSettings.CampaignBoardTIDs;
        if (Turned(Key.End, Key.Home) is not 0 and var way && boards.IndexOf(game.BoardTID) + way is var next && next >= 0 && next < boards.Count)
            Show(boards[next], 0);

        var pan = new Vector3(Held(Key.Right, Key.Left), 0, Held(Key.Up, Key.Down));
        if (m_visual is not { Camera: var camera } || pan == Vector3.Zero)
            return;
        var place = camera.GetCameraMoveAnchorPosition() + pan * (SPEED * Clock.Delta);
        camera.ClampToMaxBoundaries(ref place);
        camera.SetCameraMoveAnchorPosition(place, resetPan: false);

        static int Turned(Key on, Key back) => (Input.WentDown(on) ? 1 : 0) - (Input.WentDown(back) ? 1 : 0);

        static int Held(Key on, Key back) => (Input.IsDown(on) ? 1 : 0) - (Input.IsDown(back) ? 1 : 0);
    }

    protected override void OnDestroyed()
    {
        if (m_visual.Alive())
            m_visual.Deinit();
    }
}
