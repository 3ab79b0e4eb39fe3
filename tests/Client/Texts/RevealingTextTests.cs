namespace MORV.Tests;

public sealed class RevealingTextTests
{
    [Theory]
    [InlineData("</b></i>x", 8, -1)]
    [InlineData("<b><i>x", 3, -1)]
    [InlineData("<b><delay=\"1.5\"/>x", 17, 1.5)]
    [InlineData("<delay=soon>x", 12, 0)]
    [InlineData("<b x", 0, -1)]
    public void A_run_of_tags_ends_before_the_next_opening_one(string text, int end, float delay) =>
        Assert.Equal((end, delay), (HTMLTagsHelper.GetTagClosePosition(text, 0, out var found, out _), found));

    [Fact]
    public void A_growing_text_never_shows_half_a_tag_and_keeps_the_line_breaks_of_the_whole()
    {
        using var rig = new LabelRig("ab<b><i>c</i></b><delay=0.2> defg");
        var label = Paced(rig.Add<RevealingLocalizedText>(width: 60));
        var shown = new List<string>();
        label.OnTextIndexIncrement = (_, _) => shown.Add(label.Text);

        label.RevealText("TEST_A");

        Assert.True(rig.App.RunUntil(() => label.IsFinalTextShown));
        Assert.Equal(["a", "ab", "ab<b><i>c</b></i>", "ab<b><i>c</i></b>", "ab<b><i>c</i></b> ", "ab<b><i>c</i></b> \n"], shown.Take(6));
        Assert.Equal("ab<b><i>c</i></b> \ndefg", label.Text);
    }

    [Fact]
    public void A_delay_tag_pauses_and_the_end_is_reported_once_after_the_last_letter()
    {
        using var rig = new LabelRig("<color=#ff0000>Hello</color><delay=2> you<b></b>");
        var label = Paced(rig.Add<RevealingLocalizedRichText>());
        var steps = 0;
        var ends = 0;
        label.OnTextIndexIncrement = (_, _) => steps++;
        label.OnFinalTextShown = _ => ends++;

        label.RevealText("TEST_A");
        rig.App.Run(2);
        Assert.Equal((5, 0), (label.VisibleCharacters, ends));
        rig.App.Run(1.5f);

        Assert.Equal((10, 1), (steps, ends));
        Assert.DoesNotContain("delay", label.Text);
    }

    [Theory]
    [InlineData(1 / 60f, 15, 20)]
    [InlineData(0.25f, 3, 4)]
    public void A_text_is_revealed_at_its_own_speed_but_at_most_one_letter_in_each_frame(float frame, int least, int most)
    {
        using var rig = new LabelRig("Twenty letters, or so, and then some more.");
        var label = Paced(rig.Add<RevealingLocalizedRichText>());
        label.RevealText("TEST_A");
        rig.App.Run(1, frame);
        Assert.InRange(label.VisibleCharacters, least, most);
    }

    [Fact]
    public void A_change_of_language_continues_at_the_same_place_and_a_click_shows_the_rest()
    {
        using var rig = new LabelRig("Good evening", "G<color=#ff0000>uten</color> Abend");
        var label = Paced(rig.Add<RevealingLocalizedText>());
        label.Owner.Add<Button>();
        var skips = 0;
        label.OnTextSkipped = _ => skips++;
        label.RevealText("TEST_A");
        rig.App.RunUntil(() => label.Text == "Goo");

        Locale.Instance.SetLocale(new("de_DE"));
        Assert.Equal("G", HTMLTagsHelper.RemoveAllTags(label.Text));
        UiDriver.Click("label");
        rig.App.Run(0.05f);

        Assert.Equal(("Guten Abend", true, 1), (HTMLTagsHelper.RemoveAllTags(label.Text), label.IsFinalTextShown, skips));
    }

    private static T Paced<T>(T label) where T : RevealingText => LabelRig.With(label, ("m_textUpdateTimeInSecs", 0.05f));
}
