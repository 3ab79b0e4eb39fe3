using Platform.DailyRewards;
using Platform.PeriodicRewards;

namespace MORV.Client;

// Commands that move the player to any day of the daily reward calendars.
public sealed partial class CSRCommands
{
    private const string DAILY_REWARD = "DailyReward";

    /// <summary>How many days a time can lie in the past or the future: about a century.</summary>
    private const int MOST_DAYS = 36500;

    private static MORVDailyRewardsManager? DailyRewards => MORVDailyRewardsManager.Instance;

    [CSRCommand(m_category = DAILY_REWARD, m_description = "Checks a daily rewards is on the server.")]
    private void CheckDailyReward([CSRParameterTID(typeof(RewardScheduleSet))] int scheduleSetTID) =>
        DailyRewards?.CheckReward(scheduleSetTID, (code, _) => GenericHandler(code));

    [CSRCommand(m_category = DAILY_REWARD, m_description = "Claim Rewards")]
    private void ClaimDailyRewards([CSRParameterTID(typeof(RewardScheduleSet))] int scheduleSetTID) =>
        DailyRewards?.ClaimRewards(scheduleSetTID, null);

    [CSRCommand(m_category = DAILY_REWARD, m_description = "Resets Schedule")]
    private void ResetDailyRewardSchedule([CSRParameterTID(typeof(RewardScheduleSet))] int scheduleSetTID) =>
        DailyRewards?.ResetSchedule(scheduleSetTID, GenericHandler);

    [CSRCommand(m_category = DAILY_REWARD, m_description = "sets current player schedule Index")]
    private void SetDailyRewardScheduleLocation(
        [CSRParameterTID(typeof(RewardScheduleSet))] int scheduleSetTID, int scheduleIndex, int rewardIndex) =>
        DailyRewards?.CSRSetScheduleLocation(scheduleSetTID, scheduleIndex, rewardIndex, GenericHandler);

    [CSRCommand(m_category = DAILY_REWARD, m_description = "Sets current player last reward time")]
    private void SetDailyRewardScheduleLastRewardTime([CSRParameterTID(typeof(RewardScheduleSet))] int scheduleSetTID, DateTime time) =>
        DailyRewards?.CSRSetScheduleLastRewardTime(scheduleSetTID, time, GenericHandler);

    [CSRCommand(m_category = DAILY_REWARD, m_description = "Sets current player last reward time")]
    private void SetDailyRewardScheduleLastRewardTimeDaysAgo([CSRParameterTID(typeof(RewardScheduleSet))] int scheduleSetTID, int days) =>
        DailyRewards?.CSRSetScheduleLastRewardTime(scheduleSetTID, Session.UtcNow.AddDays(-Math.Clamp(days, -MOST_DAYS, MOST_DAYS)), GenericHandler);

    /// <summary>If the command succeeded, refreshes the game's calendars.</summary>
    private static void GenericHandler(DailyRewardsErrorCode code)
    {
        if (code == DailyRewardsErrorCode.None)
            DailyRewards?.OnCSRCommandComplete();
    }
}
