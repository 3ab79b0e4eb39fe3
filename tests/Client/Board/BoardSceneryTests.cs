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
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    [InlineData(9, 3)] // beyond its last level
    public void One_more_onlooker_stands_there_with_each_oven_that_is_lit(int saved, int onlookers)
    {
        var board = Content.Load<SceneObject>("visuals/boards/kiln-hills")!.Copy();

        board.All<BoardStateManager>()[0].ApplyDynamicStates([(1, 7), (TestContent.Id("descriptors/kiln-onlookers"), saved)], playSounds: false);

        Assert.Equal(onlookers, board.All<PaperFigure>().Count);
    }
}
