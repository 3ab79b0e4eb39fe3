namespace MORV.Shared;

/// <summary>Changes of the player's place in the calendars of daily rewards.</summary>
public sealed partial class PlayerChanges
{
    /// <summary>A set without a record gets one.</summary>
    public void ChangeDailyRewards(int scheduleSetTID, Action<ScheduleRewardData> change)
    {
        Answer.DailyRewardData = Session.DailyRewardData;
        change(Answer.DailyRewardData.GetRewardData(scheduleSetTID));
    }
}
