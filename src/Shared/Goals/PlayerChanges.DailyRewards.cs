namespace MORV.Shared;

/// <summary>Changes to the player's place in the calendars of daily rewards.</summary>
public sealed partial class PlayerChanges
{
    /// <summary>Changes the record of a set, and creates it if necessary.</summary>
    public void ChangeDailyRewards(int scheduleSetTID, Action<ScheduleRewardData> change)
    {
        Answer.DailyRewardData = Session.DailyRewardData;
        change(Answer.DailyRewardData.GetRewardData(scheduleSetTID));
    }
}
