namespace MORV.Shared;

/// <summary>How far the player has come in each calendar of daily rewards.</summary>
public sealed class DailyRewardSaveDataContainer : CGSSaveData
{
    public List<ScheduleRewardData> m_rewardData = [];

    public override string PersistObjectName => "DailyRewards";
}

/// <summary>The last reward that was collected from one calendar.</summary>
public sealed class ScheduleRewardData(int scheduleSetTID = 0)
{
    public int m_scheduleSetTID = scheduleSetTID;
    public int m_lastScheduleIndex;
    public int m_lastRewardIndex;
    public DateTime m_lastRewardTime = DateTime.MinValue;

    public void Reset() => (m_lastScheduleIndex, m_lastRewardIndex, m_lastRewardTime) = (0, 0, TimeHelpers.EPOCH_START);
}
