using Platform.PeriodicRewards;

namespace MORV.Service;

/// <summary>The player's place in the calendars, which the rules read and change. Reading it doesn't create a record.</summary>
internal sealed class RewardsPlayerData(Call call) : IRewardsPlayerData
{
    public int GetLastScheduleIndex(int setTID) => Find(setTID)?.m_lastScheduleIndex ?? 0;

    public void SetLastScheduleIndex(int setTID, int index) => call.Changes.ChangeDailyRewards(setTID, data => data.m_lastScheduleIndex = index);

    public int GetLastRewardIndex(int setTID) => Find(setTID)?.m_lastRewardIndex ?? 0;

    public void SetLastRewardIndex(int setTID, int index) => call.Changes.ChangeDailyRewards(setTID, data => data.m_lastRewardIndex = index);

    /// <summary>Corrects a time in the future, which comes from a wrong clock.</summary>
    public DateTime GetLastRewardTime(int setTID)
    {
        var stored = Find(setTID)?.m_lastRewardTime ?? DateTime.MinValue;
        var time = ClockBounds.ClampPast(stored, call.UtcNow);
        if (time != stored)
            SetLastRewardTime(setTID, time);
        return time;
    }

    public void SetLastRewardTime(int setTID, DateTime time) => call.Changes.ChangeDailyRewards(setTID, data => data.m_lastRewardTime = time);

    public void Reset(int setTID) => call.Changes.ChangeDailyRewards(setTID, data => data.Reset());

    public int GetBonusLevel() => call.Session.UserSaveData.VipProgression.Level;

    private ScheduleRewardData? Find(int setTID) => call.Session.DailyRewardData.m_rewardData.Find(data => data.m_scheduleSetTID == setTID);
}
