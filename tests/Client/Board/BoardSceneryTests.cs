namespace MORV.Tests;

public sealed class BoardSceneryTests : IDisposable
{
    private readonly App m_app = App.Headless(new() { Content = Repository.Content });

    public BoardSceneryTests() => ClientStart.Prepare(TestContent.Library.Index, Repository.Art);

    public void Dispose() => m_app.Dispose();

    [Theory]
    [InlineData("ooooooo", "o     o", "o     o", "o     o", "ooooooo")]
    [InlineData("  oooo  ", "  o  o  ", "ooo  ooo", "o      o", "oooooooo")]
    [InlineData("ooooo ooooo", "o   o o   o", "ooooo ooooo")] // two islands
    [InlineData("ooooooo", "o     o", "o ooo o", "o o   o", "o ooooo")] // a spiral: nothing is enclosed
    public void Every_theme_fills_all_places_around_a_road_and_hides_none_of_its_tiles(params string[] rows)
    {
        var road = rows.SelectMany((row, y) => row.Index().Where(at => at.Item == 'o').Select(at => new IntVector2(at.Index, -y)))
            .ToHashSet();
        foreach (var theme in TestContent.Library.Index.Paths.Where(path => path.StartsWith("visuals/boards/")))
        {
            var plan = Content.Load<SceneObject>(theme)!.Get<BoardScenery>()!.Plan(road).ToList();

            Assert.Equal((rows[0].Length + 2) * (rows.Length + 2) - road.Count, plan.DistinctBy(plot => plot.Place).Count());
            Assert.All(plan.Where(plot => road.Contains(plot.Place + new IntVector2(0, 1))), plot =>
                Assert.Contains(plot.Plot, Landscape.LOW));
            plan.ForEach(plot => new Landscape().Lay(plot.Plot, Vector3.One));
        }
    }

    [Theory]
    [InlineData(0, 0, "from 0", "level 0")]
    [InlineData(5, 1, "from 3", "level 1")]
    [InlineData(7, 4, "from 7", "level 1")] // beyond its last level
    public void Of_each_kind_of_state_only_the_one_in_force_is_shown(int storyStep, int level, params string[] shown)
    {
        var board = new SceneObject("Board");
        foreach (var from in (int[])[7, 0, 3])
            new SceneObject($"from {from}", board).Add<StoryState>().m_fromStoryStep = from;
        var kiln = new SceneObject("Kiln", board).Add<DynamicState>();
        kiln.m_stateTID = 9;
        SceneObject[] parts = [.. board.Children.SkipLast(1), new("level 0", kiln.Owner), new("level 1", kiln.Owner)];

        StoryState.Apply(board, storyStep);
        DynamicState.Apply(board, [(8, 1), (9, level)], playSounds: false);

        Assert.Equal(shown, parts.Where(part => part.IsActive).Select(part => part.Name));
    }
}
