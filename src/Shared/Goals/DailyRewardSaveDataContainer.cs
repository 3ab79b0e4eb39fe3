namespace MORV.Shared;

/// <summary>The player's progress in each calendar of daily rewards.</summary>
[PublicAPI]
public sealed class DailyRewardSaveDataContainer : CGSSaveData
{
    public List<ScheduleRewardData> m_rewardData = [];

    public override string PersistObjectName => "DailyRewards";

    public override void EnsureValid() => m_rewardData ??= [];

    /// <summary>Returns the record of a set, and creates it if necessary.</summary>
    public ScheduleRewardData GetRewardData(int scheduleSetTID)
    {
        if (m_rewardData.Find(data => data.m_scheduleSetTID == scheduleSetTID) is { } held)
            return held;
        var added = new ScheduleRewardData(scheduleSetTID);
        m_rewardData.Add(added);
        return added;
    }

    public int GetLastScheduleIndex(int scheduleSetTID) => GetRewardData(scheduleSetTID).m_lastScheduleIndex;

    public int GetLastRewardIndex(int scheduleSetTID) => GetRewardData(scheduleSetTID).m_lastRewardIndex;

    public DateTime GetLastRewardTime(int scheduleSetTID) => GetRewardData(scheduleSetTID).m_lastRewardTime;

    /// <summary>Called after changes. Does nothing, because the service detects changed containers itself.</summary>
    public void SetModified()
    {
    }
}

/// <summary>The last reward that was collected from one set of calendars.</summary>
public sealed class ScheduleRewardData(int scheduleSetTID = 0)
{
    public int m_scheduleSetTID = scheduleSetTID;
    public int m_lastScheduleIndex;

    /// <summary>The index of the next day to be rewarded.</summary>
    public int m_lastRewardIndex;

    public DateTime m_lastRewardTime = DateTime.MinValue;

    public void Reset()
    {
        m_lastScheduleIndex = 0;
        m_lastRewardIndex = 0;
        m_lastRewardTime = TimeHelpers.EPOCH_START;
    }
}
