using Platform.PeriodicRewards;

namespace MORV.Tests;

public sealed class RewardScheduleTests
{
    [Theory]
    [InlineData("2030-03-01 04:59", "2030-03-01 05:00", true)]
    [InlineData("2030-03-01 05:00", "2030-03-02 04:59", false)]
    [InlineData("0001-01-01 00:00", "2030-03-01 04:59", true)] // never collected
    public void A_day_of_rewards_begins_at_its_hour(string last, string now, bool isDue)
    {
        var set = Set(3);
        var player = new Place { Time = At(last) };

        Assert.Equal(isDue, set.Evaluator!.CanReward(set, Ask(player, now)));
    }

    [Theory]
    [InlineData("2030-03-01 23:00", "2030-03-03 00:30", true)]
    [InlineData("2030-12-31 12:00", "2031-01-01 12:00", false)]
    [InlineData("2030-12-30 12:00", "2031-01-01 12:00", true)]
    [InlineData("2030-01-05 12:00", "2031-01-05 12:00", true)] // a whole year
    public void A_missed_day_restarts_the_calendar_only_if_the_settings_say_so(string last, string now, bool isMissed)
    {
        Assert.Equal(isMissed, new ServerDayScheduleEvaluator { m_resetOnMissedDay = true }.CheckReset(At(now), At(last)));
        Assert.False(new ServerDayScheduleEvaluator().CheckReset(At(now), At(last)));
    }

    [Theory]
    [InlineData(1, 1, "1.1")]
    [InlineData(1, 2, "3.0")] // the next one is switched off
    [InlineData(2, 0, "3.0")]
    [InlineData(3, 1, "1.0")] // after the last one comes the one to restart with
    [InlineData(9, 9, "1.0")] // earlier content had more calendars
    public void Calendars_follow_each_other(int schedule, int day, string granted)
    {
        var set = Set(1, 2, 2, 1);
        set.Schedules[2].m_enabled = false;
        List<SKUAmount> rewards = [];

        var player = new Place { Schedule = schedule, Day = day, Time = At("2030-03-01 12:00") };
        set.Evaluator!.GetRewards(set, Ask(player, "2030-03-02 12:00", rewards));

        Assert.Equal(granted, Assert.Single(rewards).ID);
    }

    [Fact]
    public void The_first_reward_is_the_first_of_the_list_and_without_a_list_there_is_none()
    {
        var set = Set(2, 2);
        var player = new Place { Schedule = 1, Day = 1 };
        set.m_restartIndex = 1;

        set.Evaluator!.GetRewards(set, Ask(player, "2030-03-02 12:00", null));
        Assert.Equal((0, 0, DateTime.MinValue), (player.Schedule, player.Day, player.Time));

        List<SKUAmount> rewards = [];
        set.Evaluator.GetRewards(set, Ask(player, "2030-03-02 12:00", rewards));
        Assert.Equal(("0.0", 1), (Assert.Single(rewards).ID, player.Day));
    }

    [Theory]
    [InlineData(-1, 0, 2)]
    [InlineData(5, 4, 1)]
    [InlineData(5, 5, 2)]
    public void A_bonus_is_added_from_its_level_on(int threshold, int level, int count)
    {
        List<SKUAmount> rewards = [];
        new RewardEntry { m_skus = [new("a", 1)], m_bonusSkus = [new("b", 1)], m_bonusThreshold = threshold }.AddReward(rewards, level);
        Assert.Equal(count, rewards.Count);
    }

    [Fact]
    public void Videos_are_counted_until_midnight()
    {
        var ads = new AdsSaveData { m_restoreStats = [null!] }; // an empty record is skipped
        var noon = At("2030-03-01 12:00");
        ads.CurrencyRestored(7, noon);
        ads.CurrencyRestored(7, noon);

        Assert.Equal((2, 0), (ads.GetPlayCount(7, At("2030-03-02 00:00")), ads.GetPlayCount(7, At("2030-03-02 00:01"))));
        Assert.Equal(0, ads.GetPlayCount(7, noon.AddDays(-2))); // the clock was wrong, and has been corrected

        var nextNoon = noon.AddDays(1);
        ads.CheckForReset(nextNoon);
        ads.CurrencyRestored(7, nextNoon);
        Assert.Equal((1, At("2030-03-03 00:00")), (ads.GetPlayCount(7, nextNoon), ads.GetResetTime(7)));
    }

    private static DateTime At(string time) => DateTime.SpecifyKind(DateTime.Parse(time, System.Globalization.CultureInfo.InvariantCulture), DateTimeKind.Utc);

    private static EventParticipant Ask(Place player, string now, List<SKUAmount>? rewards = null) =>
        new(new ServerDayEventData(player, At(now)) { Rewards = rewards, RewardDayResetTime = TimeSpan.FromHours(5) });

    /// <summary>
    /// Creates calendars with these numbers of days. Each day gives a SKU that is named after its position. After the last calendar, the
    /// second one follows again.
    /// </summary>
    private static RewardScheduleSet Set(params int[] days) => new()
    {
        m_schedules = [.. days.Select((count, schedule) => new RewardSchedule
        {
            m_rewardList = [.. Enumerable.Range(0, count).Select(day => new RewardEntry { m_skus = [new($"{schedule}.{day}", 1)] })],
        })],
        m_restartIndex = Math.Min(1, days.Length - 1),
        m_evaluator = new ServerDayScheduleEvaluator(),
    };

    private sealed class Place : IRewardsPlayerData
    {
        public int Schedule { get; set; }
        public int Day { get; set; }
        public DateTime Time { get; set; }

        public int GetLastScheduleIndex(int setTID) => Schedule;

        public void SetLastScheduleIndex(int setTID, int index) => Schedule = index;

        public int GetLastRewardIndex(int setTID) => Day;

        public void SetLastRewardIndex(int setTID, int index) => Day = index;

        public DateTime GetLastRewardTime(int setTID) => Time;

        public void SetLastRewardTime(int setTID, DateTime time) => Time = time;

        public void Reset(int setTID)
        {
            Schedule = 0;
            Day = 0;
            Time = TimeHelpers.EPOCH_START;
        }

        public int GetBonusLevel() => 0;
    }
}
