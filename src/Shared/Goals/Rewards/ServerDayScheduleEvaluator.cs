using MORV.Shared;

namespace Platform.PeriodicRewards;

/// <summary>One reward a day, by the service's clock.</summary>
public sealed class ServerDayScheduleEvaluator : ScheduleEvaluator
{
    /// <summary>Whether a player who misses a day has to continue with the set's restart calendar.</summary>
    public bool m_resetOnMissedDay;

    public bool ResetOnMissedDay => m_resetOnMissedDay;

    public override bool CanReward(RewardScheduleSet? set, EventParticipant? participant)
    {
        if (set is null || participant?.GetDataByType<ServerDayEventData>() is not { } data)
            return false;
        var last = data.PlayerData.GetLastRewardTime(set.TID);
        return data.GetLastRewardDayResetTime(last) < data.GetLastRewardDayResetTime(data.UtcNow);
    }

    public override void GetRewards(RewardScheduleSet? set, EventParticipant? participant)
    {
        if (set is null || participant?.GetDataByType<ServerDayEventData>() is not { } data)
            return;

        var player = data.PlayerData;
        var last = player.GetLastRewardTime(set.TID);
        var isFirst = last <= TimeHelpers.EPOCH_START;
        if (isFirst || CheckReset(data.UtcNow, last))
            Move(player, set, isFirst ? 0 : set.RestartIndex);

        if (GetSchedule(set, data) is not { } schedule || data.Rewards is null)
            return;
        var index = player.GetLastRewardIndex(set.TID);
        schedule.GetReward(index)?.AddReward(data.Rewards, player.GetBonusLevel());
        player.SetLastRewardTime(set.TID, data.UtcNow);
        player.SetLastRewardIndex(set.TID, index + 1);
    }

    /// <summary>Whether a whole day was missed between these times, and the calendar restarts because of that.</summary>
    public bool CheckReset(DateTime utcNow, DateTime lastRewardTime) =>
        m_resetOnMissedDay && (utcNow.Date - lastRewardTime.Date).Days > 1;

    /// <summary>
    /// Returns the player's current calendar if it has days left, otherwise the next one that has any, to which the player is moved.
    /// </summary>
    public RewardSchedule? GetSchedule(RewardScheduleSet? set, ServerDayEventData data)
    {
        if (set?.HasEnabledSchedule() != true)
            return null;

        var player = data.PlayerData;
        var index = player.GetLastScheduleIndex(set.TID);
        if (set.GetSchedule(index) is { Enabled: true } current && player.GetLastRewardIndex(set.TID) < current.Count)
            return current;

        foreach (var next in (ReadOnlySpan<int>)[index + 1, set.RestartIndex, 0])
        {
            Move(player, set, next);
            if (GetNextSchedule(set, data) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Returns the first calendar with rewards, starting with the player's current one, and moves the player there.</summary>
    public RewardSchedule? GetNextSchedule(RewardScheduleSet set, ServerDayEventData data)
    {
        var start = data.PlayerData.GetLastScheduleIndex(set.TID);
        if (start >= set.Count)
            return null;
        var index = start;
        while (index < set.Count && set.GetSchedule(index) is not { Enabled: true, Count: > 0 })
            index++;
        if (index != start)
            data.PlayerData.SetLastScheduleIndex(set.TID, index);
        return set.GetSchedule(index);
    }

    private static void Move(IRewardsPlayerData player, RewardScheduleSet set, int scheduleIndex)
    {
        player.SetLastScheduleIndex(set.TID, scheduleIndex);
        player.SetLastRewardIndex(set.TID, 0);
    }
}
