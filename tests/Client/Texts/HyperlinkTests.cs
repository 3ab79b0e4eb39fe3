namespace MORV.Tests;

public sealed class HyperlinkTests
{
    [Fact]
    public void A_link_has_a_rectangle_for_each_line_and_a_button_for_each_address()
    {
        using var rig = new LabelRig("Read the <a href=terms:view>terms</a> now, <a href=\"terms:view\">all of the many terms</a></a>");
        var label = rig.Add<LocalizedHyperlinkText>(width: 300);

        label.SetText("TEST_A");

        Assert.Equal("Read the terms now, all of the many terms</a>", label.Text);
        Assert.Equal([(9, 13), (20, 40)], label.Adapter.CharsIdForClass["terms:view"]);
        Assert.Equal([1, 2], label.Adapter.AreaForClass["terms:view"].Select(lines => lines.Count));
        Assert.Single(label.Owner.All<HyperlinkTextButton>());
        label.Text = "No link";
        Assert.Empty(label.Owner.All<HyperlinkTextButton>());
    }

    [Theory]
    [InlineData(false, "ab <a href=Game:x>cd</a> ef", true)]
    [InlineData(false, "<a href=Game:x>ab</a> cd ef", false)]
    [InlineData(true, "ab <link=Game:x>cd</link> ef", true)]
    [InlineData(true, "<link=Game:x>ab</link> cd ef", false)]
    public void A_click_opens_only_the_link_beneath_it(bool isRich, string text, bool opens)
    {
        using var rig = new LabelRig(text);
        var opened = new List<string>();
        HyperlinkController.RegisterURLSchemeHandler("GAME:", opened.Add);
        Label label = isRich ? rig.Add<LocalizedHyperlinkRichText>() : rig.Add<LocalizedHyperlinkText>();
        label.Align = TextAlign.Center;
        label.SetText("TEST_A");
        rig.App.Run(0.1f);

        UiDriver.Click("label");

        Assert.Equal(opens ? ["Game:x"] : [], opened);
    }
}
