namespace MORV.Tests;

public sealed class LineLimitTests : IDisposable
{
    private readonly App m_app = App.Headless(new() { Content = Repository.Content });

    public void Dispose() => m_app.Dispose();

    [Theory]
    [InlineData("short", "short")]
    [InlineData("abcdefghijklmnopqrstuvwxyzabcd", "abcdefghijklmnopqrstuvwxy\nzabcd")]
    [InlineData("the lamp is on and the kettle is warm now", "the lamp is on and the kettle is\nwarm now")]
    [InlineData("one\ntwo", "one two")]
    [InlineData("你好世界很大", "你好世界很\n大")]
    public void Lines_break_between_words_and_long_words_are_cut(string text, string expected)
    {
        var label = new SceneObject("label", withBox: true).Add<Label>();
        Assert.Equal(expected, label.Owner.Add<LimitTMPCharactersPerLine>().Process(text));
    }

    [Fact]
    public void No_letter_is_cut_in_two_and_tags_count_for_nothing()
    {
        var label = new SceneObject("label", withBox: true).Add<Label>();
        var limit = label.Owner.Add<LimitTMPCharactersPerLine>();
        foreach (var line in limit.Process(string.Concat(Enumerable.Repeat("🦋", 40)))!.Split('\n'))
            Assert.False(char.IsLowSurrogate(line[0]) || char.IsHighSurrogate(line[^1]));

        label.HasTags = true;
        Assert.Equal("<b>abcdefghijklmnopqrstuvwxy</b>", limit.Process("<b>abcdefghijklmnopqrstuvwxy</b>"));
    }
}
