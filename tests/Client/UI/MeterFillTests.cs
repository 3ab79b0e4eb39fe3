namespace MORV.Tests;

public sealed class MeterFillTests : SceneFixture
{
    [Theory]
    [InlineData(Meter.InterpolationMode.Linear, 0.5f)]
    [InlineData(Meter.InterpolationMode.SmoothInOut, 0.5f)]
    [InlineData(Meter.InterpolationMode.Accelerate, 0.425f)]
    [InlineData(Meter.InterpolationMode.Decelerate, 0.575f)]
    public void Every_easing_moves_the_bar_steadily_from_its_old_value_to_the_new_one(Meter.InterpolationMode mode, float halfway)
    {
        var meter = new SceneObject("Meter").Add<Meter>();
        Author(meter, "m_meterFillTime", new Curve((0, 1)));
        Author(meter, "m_meterFillMode", mode);
        List<float> fills = [];
        meter.OnFillStep += () => fills.Add(meter.FillAmount);
        meter.SetMeter(3, 10);

        meter.Increment(4);
        m_app.Run(1.2f);

        Assert.Equal(fills.Order(), fills);
        Assert.InRange(fills[0], 0.299f, 0.33f);
        Assert.Equal(halfway, fills[fills.Count / 2], 0.02f);
        Assert.Equal(0.7f, fills[^1], 0.02f);
        Assert.Equal(0.7f, meter.FillAmount);
    }

    [Fact]
    public void The_text_for_a_full_meter_is_shown_only_while_the_meter_is_full()
    {
        var meter = new SceneObject("Meter").Add<Meter>();
        var text = NewLabel();
        var fullText = NewLabel();
        Author(meter, "m_meterText", text);
        Author(meter, "m_meterFullText", fullText);

        meter.SetMeter(15, 10);
        Assert.Equal((false, true), (text.Owner.IsActive, fullText.Owner.IsActive));
        meter.Increment(-1);
        Assert.Equal((true, false), (text.Owner.IsActive, fullText.Owner.IsActive));

        Label NewLabel() => new SceneObject("Text", meter.Owner, withBox: true).Add<Label>();
    }
}
