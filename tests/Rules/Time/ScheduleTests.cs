namespace MORV.Tests;

public sealed class ScheduleTests
{
    private static readonly DateTime sm_first = new(2030, 1, 7, 18, 0, 0, DateTimeKind.Utc); // a Monday

    private readonly Schedule m_daily = new() { m_startDate = sm_first.ToUnixSeconds(), m_startInterval = 86400, m_duration = 3600 };

    [Fact]
    public void A_scheduled_period_is_repeated()
    {
        var now = sm_first.AddDays(2).AddMinutes(10);

        Assert.Equal(sm_first.AddDays(2), m_daily.GetStartTime(now));
        Assert.Equal(sm_first.AddDays(2).AddHours(1), m_daily.GetEndTime(now));
        Assert.Equal(sm_first.AddDays(3), m_daily.GetNextStartTime(now));
        Assert.Equal(sm_first.AddDays(1).AddHours(1), m_daily.GetPreviousEndTime(now));
    }

    [Fact]
    public void Before_the_first_scheduled_period_there_is_none() => Assert.Equal(TimeHelpers.EPOCH_START, m_daily.GetEndTime(sm_first.AddSeconds(-1)));

    [Theory]
    [InlineData(DayOfWeekFlags.Monday, 0)]
    [InlineData(DayOfWeekFlags.Tuesday | DayOfWeekFlags.Friday, 21600)]
    [InlineData(DayOfWeekFlags.Sunday, 21600 + 5 * 86400)]
    [InlineData(DayOfWeekFlags.None, double.MaxValue)]
    public void The_wait_for_a_weekday_ends_at_its_midnight(DayOfWeekFlags days, double seconds) =>
        Assert.Equal(seconds, TimeHelpers.SecondsUntilDayStarts(sm_first, days));

    [Theory]
    [InlineData(1.4996, 1500)]
    [InlineData(double.NaN, 0)]
    [InlineData(1e11 * 3, 0)] // beyond the calendar
    public void Unix_seconds_are_rounded_to_milliseconds(double seconds, long milliseconds) =>
        Assert.Equal(DateTime.UnixEpoch.AddMilliseconds(milliseconds), TimeHelpers.DateTimeForUnixSeconds(seconds));
}
