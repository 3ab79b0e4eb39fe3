namespace MORV.Tests;

public sealed class ProgressionVisualTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static int Mapping => TestContent.Id("progression/hero-common");

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(120, 1, 0, "20 / 150", new int[0])]
    [InlineData(120, 1, 400, "270 / 200", new[] { 2, 3 })] // the last level shows the XP that led to it
    [InlineData(260, 2, -230, "30 / 100", new[] { 1, 0 })]
    public void Experience_fills_one_level_after_the_other(int xp, int level, int reward, string shown, int[] passed)
    {
        var host = Place<XPProgressionVisual>();
        var text = host.Owner.GetBelow<Label>()!;
        var levels = new PlayerProgressionCostTemplate();
        levels.m_progressionCosts.AddRange(new[] { 0, 100, 250, 450 }.Select(from => new PlayerProgressionCost { m_xpRequired = from }));
        var told = new List<int>();
        var done = 0;

        XPAnimationHelper.DoXPAnimation(
            host, new(xp, level, itemRank: 0, heroRank: 0), reward, 0.5f, text, progressText: null, xpFillImage: null, refreshMaxProgress: null,
            () => done++, told.Add, ProgressionType.Level, levels);
        m_game.App.Run(1);

        Assert.Equal((shown, 1), (text.Text, done));
        Assert.Equal(passed, told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_burst_of_changes_ends_at_the_newest_value_even_if_hidden_midway(bool hidden)
    {
        var visual = Place<XPProgressionVisual>();
        visual.Initialize(new(), Mapping);
        foreach (var xp in new[] { 1, 2, 3 })
            visual.AnimateTo(new() { m_xp = xp });
        visual.Owner.IsActive = !hidden;
        visual.Owner.IsActive = true;
        m_game.App.Run(2.2f);
        Assert.Equal(3, visual.CurrentState!.m_xp);

        visual.AnimateTo(new() { m_xp = 4 });
        m_game.App.Run(1.2f);
        Assert.StartsWith("4 / ", visual.Owner.GetBelow<Label>()!.Text);
    }

    [Fact]
    public void A_level_is_shown_again_in_a_reused_row_that_had_none()
    {
        var visual = Place<TextProgressionVisual>();
        visual.Initialize(null, Mapping);
        visual.Initialize(new() { m_level = 2 }, Mapping);

        Assert.Equal("Level 3", visual.Owner.GetBelow<Label>()!.Text);
    }

    [Theory]
    [InlineData(2, null, 3, 0, false)]
    [InlineData(2, 4, 3, 5, false)]
    [InlineData(200, null, 5, 0, true)] // beyond the last level
    public void A_level_is_shown_as_a_number_of_marks(int level, int? next, int marks, int nextMarks, bool isHighest)
    {
        var visual = Place<ObjectsProgressionVisual>();
        visual.Initialize(new() { m_level = level }, Mapping, next is null ? null : new() { m_level = next.Value });

        Assert.Equal((marks, nextMarks, isHighest ? 1 : 0),
            (Shown("m_currProgressionAnchor"), Shown("m_nextProgressionAnchor"), Shown("m_currMaxProgressionAnchor")));

        static int Shown(string name) => Scene.All<Image>().Count(mark => mark.Owner.Name == name);
    }

    private static T Place<T>() where T : class => UiDriver.Open<T>($"screens/UI/{typeof(T).Name}");
}
