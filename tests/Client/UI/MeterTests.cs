namespace MORV.Tests;

public sealed class MeterTests : BareScreens
{
    [Fact]
    public void A_fill_starts_at_the_current_value_and_waits_in_a_pause_and_ends_after_its_celebration()
    {
        var meter = Place<Meter>("screens/UI/Meter");
        meter.OnFillStart += Say("start");
        meter.OnFillStop += Say("stop");
        meter.OnFull += Say("full");
        meter.RunWhenMeterFull = () => Smooth.Over(1, _ => { });
        meter.SetMeter(5, 10);

        meter.Increment(99);
        App.Run(0.2f);
        var midway = meter.FillAmount;
        TimeManager.Instance.IsPaused = true;
        App.Run(2);
        Assert.InRange(midway, 0.51f, 0.99f);
        Assert.Equal(midway, meter.FillAmount);

        TimeManager.Instance.IsPaused = false;
        App.Run(0.6f);
        Assert.Equal((1f, 10, true), (meter.FillAmount, meter.MeterCount, meter.IsAnimating));
        App.Run(1);
        meter.Increment(1);
        Assert.False(meter.IsAnimating);
        Assert.Equal(["start", "stop", "full"], Said);
    }

    [Fact]
    public void A_fill_without_a_duration_ends_at_once_and_a_hidden_meter_drops_its_fill()
    {
        var meter = new SceneObject("Meter").Add<Meter>();
        meter.SetMeter(1, 4);
        meter.Increment(2);
        Assert.Equal((0.75f, false), (meter.FillAmount, meter.IsAnimating));

        meter.Owner.IsActive = false;
        meter.Owner.IsActive = true;
        Assert.Equal((0, 1, 0f), (meter.MeterCount, meter.MeterMax, meter.FillAmount));
    }

    [Fact]
    public void A_long_count_rolls_up_to_its_last_digit()
    {
        var meter = Place<LongMeter>("screens/Battle/StatBar");
        var text = meter.Owner.GetBelow<Label>()!;
        meter.SetMeter(0, 9_000_000_000);
        meter.Increment(5_000_000_001);
        App.Run(0.2f);
        Assert.InRange(long.Parse(text.Text.Replace(",", "")), 1, 4_000_000_000);
        App.Run(0.5f);
        Assert.Equal("5,000,000,001", text.Text);
    }
}
