using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

[Trait("Category", "Text")]
public sealed class LimitTMPCharactersPerLineTests : IDisposable
{
    private readonly App m_app = App.Headless(new() { Content = Repository.Content });
    private readonly Label m_label = new SceneObject("label", withBox: true).Add<Label>();
    private readonly LimitTMPCharactersPerLine m_limit;

    public LimitTMPCharactersPerLineTests() => m_limit = m_label.Owner.Add<LimitTMPCharactersPerLine>();

    public void Dispose() => m_app.Dispose();

    [Theory]
    [InlineData("short", "short")]
    [InlineData("abcdefghijklmnopqrstuvwxyzabcd", "abcdefghijklmnopqrstuvwxy\nzabcd")]
    [InlineData("the lamp is on and the kettle is warm now", "the lamp is on and the kettle is\nwarm now")]
    [InlineData("one\ntwo", "one two")]
    [InlineData("你好世界很大", "你好世界很\n大")]
    public void Lines_break_between_words_and_long_words_are_cut(string text, string expected) => Assert.Equal(expected, m_limit.Process(text));

    [Theory]
    [InlineData("庭には二羽鶏がいます", 5, "庭には二羽\n鶏がいます")]
    [InlineData("庭には二羽鶏がいます", 2, "庭に\nは二\n羽鶏\nがい\nます")]
    [InlineData("谷歌翻译", 1, "谷\n歌\n翻\n译")]
    [InlineData("谷歌翻译", 3, "谷歌翻\n译")]
    [InlineData("谷<b><i><color = yellow>歌翻</b></i></color>译", 3, "谷<b><i><color = yellow>歌翻</b></i></color>\n译")]
    [InlineData("谷歌翻译", 4, "谷歌翻译")]
    [InlineData("谷歌翻译", 5, "谷歌翻译")]
    [InlineData("나랏말싸미 듕귁에 달아 문자와로 서르 사맛디 아니할쎄", 3, "나랏말\n싸미 \n듕귁에\n 달아\n 문자\n와로 \n서르 \n사맛디\n 아니\n할쎄")]
    [InlineData("나랏말싸미 듕귁에 달아 문자와로 서르 사맛디 아니할쎄", 5, "나랏말싸미\n 듕귁에 \n달아 문자\n와로 서르\n 사맛디 \n아니할쎄")]
    public void TestProcessCJK(string text, int limit, string expected)
    {
        UnitTestHelpers.SetVariable(m_limit, "m_characterLimitToBreakCJK", limit);
        Assert.Equal(expected, UnitTestHelpers.InvokeMethod(m_limit, "ProcessCJK", text, true));
    }

    [Theory]
    [InlineData("Hello there", 9, "Hello\nthere")]
    [InlineData("Hello there", 10, "Hello there")]
    // A line of the chat must fit: a word that is too long for it is cut.
    [InlineData("Hello there", 3, "Hel\nlo\nthe\nre")]
    [InlineData("<color = red><b>Hello there</color></b>", 3, "<color = red><b>Hel\nlo\nthe\nre</color></b>")]
    [InlineData("The quick brown fox jumpeddddddddddddd over the lazy dogggggggggg", 8,
        "The quick\nbrown fox\njumpeddd\ndddddddd\ndd over\nthe lazy\ndogggggg\ngggg")]
    public void TestProcessNonCJK(string text, int limit, string expected)
    {
        UnitTestHelpers.SetVariable(m_limit, "m_characterLimitToBreak", limit);
        Assert.Equal(expected, UnitTestHelpers.InvokeMethod(m_limit, "ProcessNonCJK", text, true));
    }

    [Theory]
    [InlineData("庭には二羽鶏がいます", true)]
    [InlineData("庭には二羽鶏がいます?!!@#$%^&*()1234567890,.", true)]
    [InlineData("庭には二羽鶏がいますsome English text?!!@#$%^&*()1234567890,.", true)]
    [InlineData("谷歌翻译", true)]
    [InlineData("The quick brown fox jumped over the lazy dog!", false)]
    [InlineData("@#$%^&*(", false)]
    [InlineData("Übersetzt mit Google", false)]
    public void TestIsCJK(string text, bool expected)
    {
        m_label.Text = text;
        Assert.Equal(expected, m_limit.IsCJK);
    }

    [Fact]
    public void No_character_is_cut_in_two_and_tags_have_no_length()
    {
        foreach (var line in m_limit.Process(string.Concat(Enumerable.Repeat("🦋", 40)))!.Split('\n'))
            Assert.False(char.IsLowSurrogate(line[0]) || char.IsHighSurrogate(line[^1]));

        m_label.HasTags = true;
        Assert.Equal("<b>abcdefghijklmnopqrstuvwxy</b>", m_limit.Process("<b>abcdefghijklmnopqrstuvwxy</b>"));
    }
}
