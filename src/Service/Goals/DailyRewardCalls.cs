using Platform.DailyRewards;
using Platform.PeriodicRewards;
using static Platform.DailyRewards.DailyRewardsErrorCode;

namespace MORV.Service;

/// <summary>The calendars of daily rewards. Their days begin at midnight UTC.</summary>
[Api(DAILY_REWARDS_API)]
internal sealed class DailyRewardCalls(Call call)
{
    public MORVCheckRewardResponse CheckReward(CheckRewardRequest asked) => new RewardCalendars(call, asked.m_scheduleSetTID).Check();

    /// <summary>Grants the reward that is due, once a day.</summary>
    public MORVClaimRewardsResponse ClaimRewards(ClaimRewardRequest asked) => new RewardCalendars(call, asked.m_scheduleSetTID).Claim();
}

[Polls]
internal sealed class DailyRewardPolls(Call call)
{
    public MORVCheckRewardResponse PollForCheckReward(CheckRewardRequest asked) => new RewardCalendars(call, asked.m_scheduleSetTID).Check();
}

/// <summary>Lets developers go through the calendars. Players must not be able to reset them, because they would be paid again and again.</summary>
[Api(DAILY_REWARDS_API, Developer = true)]
internal sealed class DailyRewardConsoleCalls(Call call)
{
    public MORVRewardsResponse ResetSchedule(ResetScheduleRequest asked)
    {
        new RewardCalendars(call, asked.m_scheduleSetTID).Player.Reset(asked.m_scheduleSetTID);
        return new();
    }

    public MORVRewardsResponse CSRSetScheduleLocation(CSRSetScheduleLocationRequest asked)
    {
        var calendars = new RewardCalendars(call, asked.m_scheduleSetTID);
        Refusal.Unless(calendars.Set.GetSchedule(asked.m_scheduleIndex)?.GetReward(asked.m_rewardIndex) is not null, InvalidRequest);
        calendars.Player.SetLastScheduleIndex(asked.m_scheduleSetTID, asked.m_scheduleIndex);
        calendars.Player.SetLastRewardIndex(asked.m_scheduleSetTID, asked.m_rewardIndex);
        return new();
    }

    public MORVRewardsResponse CSRSetScheduleLastRewardTime(CSRSetScheduleLastRewardTimeRequest asked)
    {
        new RewardCalendars(call, asked.m_scheduleSetTID).Player.SetLastRewardTime(asked.m_scheduleSetTID, asked.m_lastRewardTime.ToUniversalTime());
        return new();
    }
}

/// <summary>One set of calendars and the player's place in it.</summary>
internal sealed class RewardCalendars
{
    private readonly Call m_call;

    public RewardCalendars(Call call, int setTID)
    {
        Set = call.Session.Loader.LoadAsset<RewardScheduleSet>(setTID) ?? throw new Refusal(ScheduleNotFound);
        m_call = call;
        Player = new(call);
    }

    public RewardScheduleSet Set { get; }

    public RewardsPlayerData Player { get; }

    private bool IsDue => Set.Evaluator?.CanReward(Set, Participant([])) == true;

    public MORVCheckRewardResponse Check()
    {
        // This moves the player to the day whose rewards are due, without granting them yet.
        var isDue = IsDue;
        if (isDue)
            Set.Evaluator!.GetRewards(Set, Participant(null));
        var scheduleIndex = Player.GetLastScheduleIndex(Set.TID);
        var exists = Set.GetSchedule(scheduleIndex) is { Enabled: true };
        return new()
        {
            m_hasRewards = isDue && exists,
            m_scheduleIndex = exists ? scheduleIndex : -1,
            m_rewardIndex = Player.GetLastRewardIndex(Set.TID),
            m_lastRewardTime = Player.GetLastRewardTime(Set.TID),
        };
    }

    public MORVClaimRewardsResponse Claim()
    {
        Refusal.Unless(IsDue, AlreadyClaimed);
        List<SKUAmount> rewards = [];
        Set.Evaluator!.GetRewards(Set, Participant(rewards));
        Refusal.Unless(rewards.Count > 0, ScheduleNotFound);
        m_call.Changes.Grant(rewards, AccountingHelpers.DAILY_REWARD);
        return new()
        {
            m_scheduleSetTID = Set.TID,
            m_scheduleIndex = Player.GetLastScheduleIndex(Set.TID),
            m_rewardIndex = Player.GetLastRewardIndex(Set.TID),
            m_lastRewardTime = Player.GetLastRewardTime(Set.TID),
            m_rewards = rewards,
        };
    }

    private EventParticipant Participant(List<SKUAmount>? rewards) =>
        new(m_call.Session, new ServerDayEventData(Player, m_call.UtcNow) { Rewards = rewards });
}
