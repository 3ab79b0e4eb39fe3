using static MORV.Shared.GoalSettings;

namespace MORV.Client;

// Everything that depends on time: new rounds of goals, and the time that the player has spent playing.
public sealed partial class MORVGoalManager
{
    private const int GOAL_POLL_INTERVAL = 5;

    /// <summary>After how many seconds of playing time a poll is due in any case.</summary>
    private const int GOALS_UPDATE_POLL_MAX_INTERVAL = 30;

    private const double CHECK_FOR_GOAL_RESET_UPDATES_TIME = 10;
    private const double CHECK_FOR_PLAYTIME_UPDATES_TIME = 60;
    private const int GOALS_TIMER_UPDATE_SECS = 1;

    private TimerAbsolute? m_goalsTimer;

    /// <summary>The time up to which the playing time has been counted.</summary>
    private double m_countedUntil;

    // Seconds of playing time since each poll was last sent.
    private int m_playtimePollAccumulator, m_goalPollAccumulator;
    private bool m_isInForefront = true;

    /// <summary>The callback receives the playing time in seconds.</summary>
    public void RegisterPlaytimeUpdateEvent(Action<int>? callback) => GoalState?.OnPlaytimeUpdated += callback;

    public void UnregisterPlaytimeUpdateEvent(Action<int>? callback) => GoalState?.OnPlaytimeUpdated -= callback;

    /// <param name="next">The playing time at which the next reward is due; the current one if all have been reached.</param>
    public bool AllPlaytimeGoalsComplete(int current, out int next)
    {
        var ahead = GetGoalsByType(GoalType.Playtime).Find(goal => goal.Target > current);
        next = ahead?.Target ?? current;
        return ahead is null;
    }

    /// <summary>Shows either the time until the next reward, or that all rewards have been reached.</summary>
    /// <param name="allCompleteText">Null to show nothing if all have been reached.</param>
    /// <param name="madlibMarker">The placeholder for the remaining time.</param>
    public void UpdatePlaytimeText(Label nextRewardText, Label? allCompleteText, string madlibMarker)
    {
        var current = Container.PlaytimeSecs;
        var isComplete = AllPlaytimeGoalsComplete(current, out var next);
        allCompleteText?.Owner.IsActive = isComplete;
        nextRewardText.Owner.IsActive = !isComplete;
        nextRewardText.SetMadlibArgs(madlibMarker, () => Session.LocSettings.GenerateHighestUnitTimeText(next - current));
    }

    public bool CanSendGoalUpdate() => m_goalPollAccumulator >= GOALS_UPDATE_POLL_MAX_INTERVAL
        || (m_goalPollAccumulator > 0
            && GetResetTimeRemaining(GoalType.Daily, GoalType.Weekly, GoalType.Monthly, GoalType.Guild) < CHECK_FOR_GOAL_RESET_UPDATES_TIME);

    public bool CanSendPlaytimeUpdate()
    {
        if (m_playtimePollAccumulator is 0 or >= GOALS_UPDATE_POLL_MAX_INTERVAL)
            return m_playtimePollAccumulator > 0;
        AllPlaytimeGoalsComplete(Container.PlaytimeSecs, out var next);
        return next - Container.PlaytimeSecs < CHECK_FOR_PLAYTIME_UPDATES_TIME
            || GetResetTimeRemaining(GoalType.Playtime) < CHECK_FOR_PLAYTIME_UPDATES_TIME;
    }

    public static bool GoalsUpdatePollingResponseHandler(object? request, object? response)
    {
        if (response is GoalsModifyingResponseMessage { Status: PlayerDataResponseStatus.None } answer)
        {
            Session.UpdateGoals(answer.GoalMods);
            return true;
        }
        ServiceManager.LogError(
            (response as PlayerDataResponseMessage)?.Status ?? PlayerDataResponseStatus.ServerResponseCorrupt, "Returned error", "via PollingAPI");
        return false;
    }

    public object GoalsUpdateRequestData()
    {
        m_goalPollAccumulator = 0;
        return MakeGoalsUpdateMessage();
    }

    public object PlaytimeUpdateRequestData()
    {
        var played = m_playtimePollAccumulator;
        m_playtimePollAccumulator = 0;
        return new PlaytimeAdjustmentRequestMessage { PlaytimeAdjustment = played, SecondsSinceDayStart = SecondsSinceDayStart() };
    }

    protected override void OnAppPause(bool paused) => UpdateGoalsTimer(paused);

    private static CheckForGoalsUpdateRequestMessage MakeGoalsUpdateMessage()
    {
        var times = Container.NextResetTimes.Where(entry => entry.Key is GoalType.Daily or GoalType.Guild or GoalType.Playtime).ToDictionary();
        return new()
        {
            SecondsSinceDayStart = SecondsSinceDayStart(),
            NextResetTimes = times.Count > 0 ? times : null,
            ActiveGuidingGoalID = Container.ActiveGuidingGoalID,
        };
    }

    /// <summary>In the player's local time.</summary>
    private static double SecondsSinceDayStart() => TimeHelpers.SecondsSinceDayStart(TimeProvider.System.GetLocalNow().DateTime);

    private void StartPolls()
    {
        StartPoll("PollForGoalsUpdate", CanSendGoalUpdate, GoalsUpdateRequestData, triggerImmediately: true);
        StartPoll("PollForUpdateGoalsPlaytime", CanSendPlaytimeUpdate, PlaytimeUpdateRequestData, triggerImmediately: false);
    }

    private static void StartPoll(string function, Func<bool> check, Func<object> data, bool triggerImmediately) =>
        PlayerDataManager.Instance.StartPoll(
            new ServicePollingItem(GOAL_POLL_INTERVAL, function, GoalsUpdatePollingResponseHandler, check, triggerImmediately)
            {
                RequestDataProvider = data,
            });

    private void RestartGoalsTimer()
    {
        StopGoalsTimer();
        UpdateGoalsTimer(paused: !m_isInForefront);
    }

    /// <summary>Counts the playing time only while the game is visible.</summary>
    private void UpdateGoalsTimer(bool paused)
    {
        m_isInForefront = !paused;
        if (paused)
            StopGoalsTimer();
        else if (m_goalsTimer is null && SaveDataManager.HasInstance && SaveDataManager.Instance.IsReady)
        {
            m_countedUntil = Clock.RealNow;
            m_goalsTimer = new(recurring: true, _ => CountSeconds(), GOALS_TIMER_UPDATE_SECS);
        }
    }

    private void StopGoalsTimer()
    {
        m_goalsTimer?.RemoveFromProcessing();
        m_goalsTimer = null;
    }

    /// <summary>Counts real seconds, because the game's own clock falls behind if frames take long to draw.</summary>
    private void CountSeconds()
    {
        var seconds = (int)(Clock.RealNow - m_countedUntil);
        m_countedUntil += seconds;
        m_playtimePollAccumulator += seconds;
        m_goalPollAccumulator += seconds;
    }
}
