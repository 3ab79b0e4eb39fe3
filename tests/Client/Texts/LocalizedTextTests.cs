namespace MORV.Tests;

public sealed class LocalizedTextTests
{
    [Fact]
    public void A_label_keeps_its_values_and_an_inactive_one_catches_up_with_the_language()
    {
        using var rig = new LabelRig("%t$AMT$ coins for $NAME$", "%t$AMT$ Münzen für $NAME$");
        var label = rig.Add<LocalizedText>();
        var block = MadlibBlock.With("NAME", "Maud");
        label.SetText("TEST_A", block);
        label.SetMadlibArgs("AMT", 1200);
        var copy = label.Owner.Copy(label.Owner.Parent).Get<Label>()!;
        copy.Owner.IsActive = false;
        block.AddArg("NAME", "Pip");
        Assert.Equal("1,200 coins for Maud", label.Text);

        Locale.Instance.SetLocale(new("de_DE"));
        copy.Owner.IsActive = true;

        Assert.Equal("1.200 Münzen für Pip", label.Text);
        Assert.Equal("1.200 Münzen für Maud", copy.Text);
    }

    [Theory]
    [InlineData("en-GB", "en_US", "15/12/2026")]
    [InlineData("en-US", "en_US", "12/15/2026")]
    [InlineData("de-DE", "en_US", "15/12/2026")] // in English, but not in the American order
    [InlineData("en-US", "de_DE", "15.12.2026")]
    [InlineData("en", "de_DE", "15.12.2026")]
    public void A_date_is_written_in_the_order_of_the_country_of_the_player(string machine, string game, string date)
    {
        using var rig = new LabelRig("One", "Eins");
        Device.Language = machine;
        Locale.Instance.SetLocale(new(game));

        Assert.Equal(date, Dates.Write(new DateTime(2026, 12, 15), "d"));
    }

    [Fact]
    public void Text_that_is_set_by_code_replaces_the_key()
    {
        using var rig = new LabelRig("One", "Eins");
        var label = rig.Add<LocalizedText>();
        label.SetText("TEST_A");
        label.Text = "–";

        Locale.Instance.SetLocale(new("de_DE"));

        Assert.Equal("–", label.Text);
    }

    [Fact]
    public void Only_labels_that_still_exist_and_take_keys_are_given_a_text()
    {
        using var rig = new LabelRig("One");
        Label[] labels = [rig.Add<Label>(), rig.Add<Label>(), rig.Add<LocalizedText>(), rig.Add<HyperlinkRichText>()];
        labels[1].Owner.Destroy();
        labels[2].Owner.Destroy();

        Array.ForEach(labels, label => label.SetText("TEST_A"));

        Assert.Equal(["One", "", "", ""], labels.Select(label => label.Text));
    }

    [Fact]
    public void A_forced_letter_case_does_not_affect_the_tags()
    {
        using var rig = new LabelRig("<color=#ff0000>red</color> wax");
        var label = rig.Add<LocalizedText>();
        label.HasTags = true;
        label.ForceUpper = true;
        label.ForceLower = true;

        label.SetText("TEST_A");

        Assert.Equal("<color=#ff0000>RED</color> WAX", label.Text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_a_player_wrote_is_shown_as_written(bool readsTags)
    {
        const string WRITTEN = @"<link=x><b>Bo\b{a|b} \n$NAME$</b>[f]";
        using var rig = new LabelRig("$NAME$ {is|is} here");
        var label = rig.Add<LocalizedText>();
        label.HasTags = readsTags;

        label.SetText("TEST_A", new MadlibBlock().AddVerbatim("NAME", WRITTEN));

        Assert.Equal($"{WRITTEN} is here", Verbatim.WithoutGuards(label.Text));
        Assert.Equal(label.Text.Length, label.Layout.Characters.Count);
    }

    [Fact]
    public void A_label_group_fills_as_many_labels_as_it_has_values()
    {
        using var rig = new LabelRig("To $NAME$");
        List<Label> labels = [rig.Add<LocalizedText>(), rig.Add<LocalizedText>(), rig.Add<LocalizedText>()];
        labels.ForEach(label => label.SetText("TEST_A"));

        LabelRig.With(labels[0].Owner.Add<MadlibHelper>(), ("m_textsToFill", labels)).FillMadlibs(["Maud", "Pip"]);

        Assert.Equal(["To Maud", "To Pip", "To $NAME$"], labels.Select(label => label.Text));
    }
}
