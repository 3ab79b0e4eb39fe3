using static MORV.Shared.RegeneratingCurrencyTemplate;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class RegenerationTests
{
    private const int DAY = TimeHelpers.SECONDS_PER_DAY;
    private const long MIDNIGHT = 20_000L * DAY;

    /// <summary>Refills come every 30 minutes, or daily at 00:30. Times are in seconds after midnight.</summary>
    [Theory]
    [InlineData(RestoreMethodType.TimeInterval, 0, 1000, 800)]
    [InlineData(RestoreMethodType.TimeInterval, 0, 2000, 0)]
    [InlineData(RestoreMethodType.TimeInterval, -MIDNIGHT, 10, 0)] // never refilled
    [InlineData(RestoreMethodType.TimeOfDay, -DAY / 2, 600, 1200)]
    [InlineData(RestoreMethodType.TimeOfDay, -DAY / 2, 2400, 0)]
    [InlineData(RestoreMethodType.TimeOfDay, 2100, 2400, 85800)]
    [InlineData(RestoreMethodType.None, 0, 10, 0)]
    public void The_time_until_the_next_refill_follows_from_the_last_one(RestoreMethodType method, long last, int now, float remaining) =>
        Assert.Equal(remaining,
        new RegeneratingCurrencyTemplate { m_restoreType = method }.GetTimeRemainingForRestore(new("", MIDNIGHT + last),
            DateTime.UnixEpoch.AddSeconds(MIDNIGHT + now)));

    /// <summary>One unit comes every 6 minutes, or daily at 00:30, up to 50. The last refill was at midnight.</summary>
    [Theory]
    [InlineData(RestoreMethodType.TimeInterval, 40, 1000, 42, 720)] // the remaining 280 seconds count towards the next one
    [InlineData(RestoreMethodType.TimeInterval, 40, 357, 40, 0)]
    [InlineData(RestoreMethodType.TimeInterval, 40, 358, 41, 360)] // the game asks a little early
    [InlineData(RestoreMethodType.TimeInterval, 48, 1000, 50, 1000)]
    [InlineData(RestoreMethodType.TimeInterval, 60, 1000, 60, 1000)]
    [InlineData(RestoreMethodType.TimeInterval, 40, -5000, 40, -5000)] // the clock was set back, so the wait starts again
    [InlineData(RestoreMethodType.TimeOfDay, 40, 1799, 40, 1799)]
    [InlineData(RestoreMethodType.TimeOfDay, 40, 1800, 41, 1800)]
    [InlineData(RestoreMethodType.TimeOfDay, 40, 3 * DAY, 43, 3 * DAY)]
    public void Time_brings_whole_refills_up_to_the_capacity(RestoreMethodType method, int balance, int now, int restored,
        int lastRefill) =>
        Assert.Equal((restored, MIDNIGHT + lastRefill),
            new RegeneratingCurrencyTemplate { m_restoreType = method, m_restoreTimeInterval = 360 }.Restore(new("", MIDNIGHT),
                balance, 50, MIDNIGHT + now));

    [Fact]
    public void A_full_currency_does_not_accumulate_regeneration_time()
    {
        var player = TestPlayer.New();
        player.Clock.Advance(TimeSpan.FromHours(5));

        player.Changes.Charge([new(THROWS, 15)], "test");
        player.Clock.Advance(TimeSpan.FromMinutes(7));
        player.Changes.RefreshRegenerating();

        Assert.Equal(46, player.Session.GetBalance(THROWS));
    }

    [Fact]
    public void Customer_service_can_give_a_player_other_times_but_no_impossible_ones()
    {
        var record = new RegeneratingCurrencySaveData("", MIDNIGHT);
        record.SetCSROverrideRestoreInterval(600);
        record.SetCSROverrideRestoreTimeOfDay(DAY - 1);
        record.SetCSROverrideRestoreTimeOfDay(DAY);

        Assert.Equal(500, new RegeneratingCurrencyTemplate()
            .GetTimeRemainingForRestore(record, DateTime.UnixEpoch.AddSeconds(MIDNIGHT + 100)));
        Assert.Equal(DAY - 1, record.CSROverrideRestoreTimeOfDay);
    }
}
