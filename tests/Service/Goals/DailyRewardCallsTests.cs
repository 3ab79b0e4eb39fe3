using Platform.DailyRewards;
using Platform.PeriodicRewards;

namespace MORV.Tests;

public sealed class DailyRewardCallsTests : Wire
{
    private static readonly int sm_setTID = tid.Of("rewards/daily");

    [Fact]
    public void Over_forty_days_across_the_turn_of_the_year_each_daily_reward_is_paid_once_and_in_order()
    {
        Rig.Clock.Advance(new DateTime(2030, 12, 10, 23, 30, 0, DateTimeKind.Utc) - Rig.Clock.UtcNow);
        List<(int, int)> claimed = [];
        for (var day = 0; day < 40; day++, Rig.Clock.Advance(TimeSpan.FromDays(1)))
        {
            // The player misses two days, and on another day the clock is an hour slow.
            if (day is 11 or 20)
                continue;
            var check = Check();
            Assert.True(check.m_hasRewards, $"nothing on day {day}");
            claimed.Add((check.m_scheduleIndex, check.m_rewardIndex));
            Claim();
            if (day == 25)
                Rig.Clock.Advance(TimeSpan.FromHours(-1));

            Assert.False(Check().m_hasRewards);
            Claim(DailyRewardsErrorCode.AlreadyClaimed);
            if (day == 25)
                Rig.Clock.Advance(TimeSpan.FromHours(1));
        }

        Assert.Equal([.. Days(0, 7), .. Days(1, 30), (1, 0)], claimed);

        static IEnumerable<(int, int)> Days(int schedule, int count) => Enumerable.Range(0, count).Select(day => (schedule, day));
    }

    [Fact]
    public void A_new_day_starts_at_midnight_and_the_answer_contains_the_reward()
    {
        const string throws = AccountingHelpers.DICEROLLS_CURRENCY;
        var before = Session.GetBalance(throws);

        var first = Claim();
        Player.SendAgain();
        Rig.Clock.Advance(Rig.Clock.UtcNow.Date.AddDays(1) - Rig.Clock.UtcNow - TimeSpan.FromSeconds(1));
        Claim(DailyRewardsErrorCode.AlreadyClaimed);
        Rig.Clock.Advance(TimeSpan.FromSeconds(1));
        Claim();

        Assert.Equal((throws, 10), (first.m_rewards[0].ID, first.m_rewards[0].Amount));
        Assert.Equal(10, Rig.Look(Player.ContactID, session => session.GetBalance(throws)) - before);
    }

    [Fact]
    public void Patrons_get_the_bonus_of_their_level()
    {
        Ask<RewardsResponse>(new CSRSetScheduleLocationRequest { m_scheduleSetTID = sm_setTID, m_scheduleIndex = 1, m_rewardIndex = 6 });
        Rig.Arrange(Player, call =>
        {
            call.Session.UserSaveData.VipProgression.SetLevel(3);
            new RewardsPlayerData(call).SetLastRewardTime(sm_setTID, call.UtcNow.AddDays(-1));
        });

        Assert.Equal(2, Claim().m_rewards.Count);
    }

    [Fact]
    public void An_invalid_calendar_is_rejected_and_only_a_developer_can_restart_one()
    {
        Ask<ClaimRewardsResponse>(new ClaimRewardRequest { m_scheduleSetTID = 5 }, DailyRewardsErrorCode.ScheduleNotFound);
        Ask<RewardsResponse>(
            new CSRSetScheduleLocationRequest { m_scheduleSetTID = sm_setTID, m_rewardIndex = 99 }, DailyRewardsErrorCode.InvalidRequest);
        Claim();
        Ask<RewardsResponse>(new ResetScheduleRequest { m_scheduleSetTID = sm_setTID });
        Assert.Equal(0, Check().m_rewardIndex);
        Claim();
        Ask<RewardsResponse>(new CSRSetScheduleLastRewardTimeRequest { m_scheduleSetTID = sm_setTID, m_lastRewardTime = Rig.Clock.UtcNow.AddDays(-1) });
        Assert.True(Check().m_hasRewards);

        using var rig = new ServiceRig(developer: false, content: new(TestContent.Library.Index, Close));
        var other = rig.NewPlayer();
        var reset = new ResetScheduleRequest { m_scheduleSetTID = sm_setTID };
        Assert.Equal(WebResponseCodes.INVALID_SERVICE, (int)other.Send(DAILY_REWARDS_API, "ResetSchedule", reset)["status"]!);
        Assert.Equal(DailyRewardsErrorCode.ScheduleNotFound, ((IRefusable)other.Ask<MORVClaimRewardsResponse>(
            DAILY_REWARDS_API, "ClaimRewards", new ClaimRewardRequest { m_scheduleSetTID = sm_setTID })).RefusedWith);

        static void Close(TemplateObject template) => (template as RewardScheduleSet)?.m_schedules.ForEach(calendar => calendar.m_enabled = false);
    }

    private CheckRewardResponse Check()
    {
        var answer = Player.Poll<CheckRewardResponse>("PollForCheckReward", new CheckRewardRequest { m_scheduleSetTID = sm_setTID });
        Player.AssertInStep();
        return answer;
    }

    private MORVClaimRewardsResponse Claim(DailyRewardsErrorCode expected = DailyRewardsErrorCode.None) =>
        Ask<MORVClaimRewardsResponse>(new ClaimRewardRequest { m_scheduleSetTID = sm_setTID }, expected, "ClaimRewards");
}
