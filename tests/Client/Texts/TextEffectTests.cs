namespace MORV.Tests;

public sealed class TextEffectTests
{
    [Fact]
    public void A_letter_a_quarter_of_the_way_around_a_circle_is_turned_by_90_degrees()
    {
        using var rig = new LabelRig("");
        var label = Showing(rig, "abcde");

        // The centre of the last letter is 20 to the right of the pivot.
        LabelRig.With(label.Owner.Add<RichTextCircleModifier>(), ("m_radius", 40 / MathF.PI)).ApplyModifier();

        var up = Vector2.Normalize(label.Glyphs[4].UpperLeft - label.Glyphs[4].LowerLeft);
        Assert.Equal(0, Vector2.Distance(Vector2.UnitX, up), 0.001);
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 0)]
    public void A_curve_also_lifts_the_letters_of_the_next_text(bool hasKeys, float lift)
    {
        using var rig = new LabelRig("");
        var label = Showing(rig, "");
        LabelRig.With(label.Owner.Add<RichTextCurveModifier>(), ("m_curve", hasKeys ? new Curve((0, 10), (1, 10)) : new Curve()));

        label.Text = "abc";
        rig.App.Run(0.1f);

        Assert.Equal(label.Layout.Characters.Select(one => one.Area.Y + lift), label.Glyphs.Select(glyph => glyph.LowerLeft.Y));
    }

    [Theory]
    [InlineData(AnimOrder.LR, new[] { 0, 0.25f, 0.5f, 0.75f, 1 })]
    [InlineData(AnimOrder.RL, new[] { 1, 0.5f, 0 })]
    [InlineData(AnimOrder.IN, new[] { 0, 0.5f, 1, 0.5f, 0 })]
    [InlineData(AnimOrder.OUT, new[] { 1, 0, 1, 1f })]
    [InlineData(AnimOrder.OUT, new[] { 0, 0f })]
    public void Letters_start_their_animation_in_order(AnimOrder order, float[] delays)
    {
        var curve = new PropertyAnim { m_order = order, m_orderTime = 1 };

        Assert.Equal(delays, delays.Select((_, i) => 1 - curve.AdjustTimeForOrder(1, i, delays.Length)));
    }

    [Fact]
    public void An_animation_ends_on_its_last_state_and_is_undone_when_another_is_chosen()
    {
        using var rig = new LabelRig("");
        var label = Showing(rig, "ab");
        var unmoved = label.Glyphs.ToArray();
        var slide = new PropertyAnim { m_property = AnimProperty.POS_X, m_curve = new((0, 0), (0.5f, 30)), m_orderTime = 1 };
        var modifier = LabelRig.With(label.Owner.Add<RichTextAnimationModifier>(), ("m_animations", new List<TextAnimation> { new() { m_curves = [slide] } }));
        IEnumerable<float> Moves() => label.Glyphs.Zip(unmoved, (now, before) => now.LowerLeft.X - before.LowerLeft.X);

        modifier.PlayAnimation = 0.7f;
        rig.App.Run(0.8f);
        Assert.Equal([30, 0], Moves());
        Assert.True(rig.App.RunUntil(() => !modifier.IsPlaying, atMost: 1));
        Assert.Equal([30, 30], Moves());

        modifier.PlayAnimation = 1;
        rig.App.Run(0.1f);
        Assert.Equal([0, 0], Moves());
    }

    private static Label Showing(LabelRig rig, string text)
    {
        var label = rig.Add<Label>();
        label.Align = TextAlign.Center;
        label.Text = text;
        rig.App.Run(0.1f);
        return label;
    }
}
