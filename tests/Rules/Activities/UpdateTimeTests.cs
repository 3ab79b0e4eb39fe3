namespace MORV.Tests;

public sealed class UpdateTimeTests
{
    // Open for the first 100 seconds of every 1000.
    private static readonly TowerSettings sm_tower =
        new TowerSettings().With("m_schedule", new Schedule { m_startDate = 1000, m_startInterval = 1000, m_duration = 100 });

    [Theory]
    [InlineData(false, 1990.5, true)]
    [InlineData(false, 1989.5, false)]
    [InlineData(false, 2500, true)] // it has opened and closed since
    [InlineData(true, 1099, false)]
    [InlineData(true, 1100, true)]
    [InlineData(true, 2050, true)] // open again, but for a new period
    public void The_tower_is_polled_when_it_opens_or_closes(bool open, double now, bool due) =>
        Assert.Equal(due, new TowerStateSaveData { m_towerOpen = open, m_lastTowerModeReset = 1010 }.IsUpdateDue(sm_tower,
            DateTime.UnixEpoch.AddSeconds(now)));

    [Theory]
    [InlineData(29.9, true)]
    [InlineData(30.2, false)]
    [InlineData(-25, true)]
    [InlineData(-5000, true)]
    public void The_bounties_are_polled_when_new_ones_are_due(double secondsAway, bool due) =>
        Assert.Equal(due,
            new BountyBoardSaveData { m_nextRefreshTime = 9000 }.IsRefreshDue(DateTime.UnixEpoch.AddSeconds(9000 - secondsAway)));
}
