using static MORV.Shared.GoalSettings;

namespace MORV.Client;

// Calls for developers.
public sealed partial class MORVGoalManager
{
    public void CSRAdvanceTimeToGoalReset(int hours, int minutes) => Send(
        nameof(CSRAdvanceTimeToGoalReset), new CSRAdvanceGoalTimeRequestMessage
        {
            Seconds = minutes * TimeHelpers.SECONDS_PER_MINUTE + hours * TimeHelpers.SECONDS_PER_HOUR,
        });

    public void CSRResetDailyGoals() => Send(nameof(CSRResetDailyGoals), null);

    public void CSRCompleteGoalsOfType(GoalType goalType) =>
        Send(nameof(CSRCompleteGoalsOfType), new GoalTypeRequestMessage { GoalType = goalType });

    public void CSRResetPlaytimeGoals() => Send(nameof(CSRResetPlaytimeGoals), null);

    public void CSRSetPlaytime(int playtimeMinutes) =>
        Send(nameof(CSRSetPlaytime), new SetPlaytimeRequestMessage { PlaytimeMins = playtimeMinutes });

    public void CSRResetGuidingGoals()
    {
        // This makes the next poll due at once.
        m_goalPollAccumulator = GOALS_UPDATE_POLL_MAX_INTERVAL;
        Send(nameof(CSRResetGuidingGoals), null);
    }

    public void CSRForceGoalProgress(string goalID, int progress) => PlayerDataManager.Instance.RequestAndApply<CSRForceGoalProgressResponseMessage>(
        GOALS_API, nameof(CSRForceGoalProgress), new CSRForceGoalProgressRequestMessage { GoalID = goalID, Progress = progress },
        new ReportingErrorHandler());

    public void CSRCompleteAllGuidingGoals(NetworkErrorHandler errorHandler) =>
        PlayerDataManager.Instance.RequestAndApply(GOALS_API, nameof(CSRCompleteAllGuidingGoals), null, errorHandler);
}
