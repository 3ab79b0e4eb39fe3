namespace MORV.Tests;

public sealed class BoardSceneryTests : IDisposable
{
    private readonly App m_app = App.Headless(new() { Content = Repository.Content });

    public BoardSceneryTests() => ClientStart.Prepare(TestContent.Library.Index, Repository.Art);

    public void Dispose() => m_app.Dispose();

    [Fact]
    public void Every_board_has_a_landscape_that_leaves_room_for_its_road()
    {
        foreach (var board in TestContent.Library.All<BoardTemplate>())
        {
            var land = Content.Load<SceneObject>(TestContent.Library.Index.PathOf(board.Appearance!.VisualTID)!)!.Copy();
            var scenery = land.Get<BoardScenery>()!;

            scenery.Lay(new("Land", land), board.Tiles, Vector2.One);

            Assert.True(scenery.Follows([.. board.Tiles.Select(tile => tile.TileCoord)]), $"the road on the map of {board.name} doesn't follow its tiles");
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    [InlineData(9, 3)] // beyond the last level
    public void Each_lit_oven_adds_an_onlooker(int saved, int onlookers)
    {
        var board = Content.Load<SceneObject>("visuals/boards/the-kiln-hills")!.Copy();

        board.All<BoardStateManager>()[0].ApplyDynamicStates([(1, 7), (TestContent.Id("descriptors/kiln-onlookers"), saved)], playSounds: false);

        Assert.Equal(onlookers, board.All<PaperFigure>().Count);
    }

    [Theory]
    [InlineData(0, -1, 1)]
    [InlineData(3, -1, 4)]
    [InlineData(9, -1, 6)] // the story is over
    [InlineData(4, 1, 2)] // a teleport sets the state itself
    public void Only_the_current_story_state_of_the_scenery_is_shown(int storyStep, int state, int lamps)
    {
        var board = Content.Load<SceneObject>("visuals/boards/candle-row")!.Copy();

        board.All<BoardStateManager>()[0].ShowStoryState(storyStep, state);

        Assert.Equal(lamps, board.All<LandscapeObject>().Count);
    }

    [Fact]
    public void A_developer_sees_any_step_of_a_board_without_a_service()
    {
        var viewer = BoardEnvironmentViewer.Open("the-last-drawer", storyStep: 3);
        m_app.Run(0.1f);
        Assert.Equal(39, Scene.All<TileAppearanceVisual>().Count);

        UiDriver.Press(Key.Home);

        Assert.Equal(29, Scene.All<TileAppearanceVisual>().Count);
        Assert.NotNull(viewer.Visual);
    }
}
